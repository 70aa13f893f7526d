namespace Swoonly.Game;

/// <summary>Flags that grow as needed and are saved as one Base64 text. Bit 0 is the lowest bit of the first byte: the backend reads the same text.</summary>
public sealed class AutoResizeBitArray
{
    byte[] _array;

    public AutoResizeBitArray(int capacity) => _array = new byte[(capacity + 7) / 8];

    public AutoResizeBitArray(byte[] array) => _array = array;

    public IReadOnlyList<byte> Inner => _array;

    /// <summary>Always a multiple of 8.</summary>
    public int Length => _array.Length * 8;

    public bool this[int index]
    {
        get => index >= 0 && index < Length && (_array[index / 8] & 1 << index % 8) != 0;
        set
        {
            if (index < 0) return;
            if (index >= Length) Array.Resize(ref _array, index / 8 + 1);
            var bit = (byte)(1 << index % 8);
            if (value) _array[index / 8] |= bit;
            else _array[index / 8] &= (byte)~bit;
        }
    }

    public void Resize(int newSizeBits)
    {
        Array.Resize(ref _array, (newSizeBits + 7) / 8);
        if (newSizeBits % 8 != 0) _array[^1] &= (byte)((1 << newSizeBits % 8) - 1);
    }

    public void SetAll(bool value) => Array.Fill(_array, value ? (byte)0xFF : (byte)0);

    /// <summary>Drops zero bytes at the end, which mean nothing.</summary>
    public void Shrink() => Array.Resize(ref _array, Array.FindLastIndex(_array, static b => b != 0) + 1);

    public string ToBase64() => Convert.ToBase64String(_array);

    /// <returns>Null for a text that is no Base64; the caller keeps its default.</returns>
    public static AutoResizeBitArray? FromBase64(string s)
    {
        try
        {
            return new AutoResizeBitArray(Convert.FromBase64String(s));
        }
        catch (FormatException e)
        {
            Log.Error($"[AutoResizeBitArray] {e.Message}");
            return null;
        }
    }

    public static AutoResizeBitArray operator |(AutoResizeBitArray b1, AutoResizeBitArray b2)
    {
        var (longer, shorter) = b1._array.Length >= b2._array.Length ? (b1._array, b2._array) : (b2._array, b1._array);
        var both = (byte[])longer.Clone();
        for (var i = 0; i < shorter.Length; i++) both[i] |= shorter[i];
        return new AutoResizeBitArray(both);
    }
}
