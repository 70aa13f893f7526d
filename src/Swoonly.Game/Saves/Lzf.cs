using System.Runtime.InteropServices;

namespace Swoonly.Game;

/// <summary>The compression of exported saves: raw data without header or length. liblzf does it where there is one.</summary>
static partial class Lzf
{
    const string Library = "liblzf.so.1";
    const int LargestText = 16 << 20;
    const int TooSmall = 7;

    static readonly Lazy<bool> isThere = new(static () => NativeLibrary.TryLoad(Library, typeof(Lzf).Assembly, null, out _));

    public static byte[] Compress(byte[] plain)
    {
        if (!isThere.Value) return ManagedLzf.Write(plain);
        for (var size = plain.Length * 2; ; size *= 2)
        {
            var packed = new byte[size];
            var length = Compress(plain, (uint)plain.Length, packed, (uint)packed.Length);
            if (length > 0) return packed[..(int)length];
            if (size > LargestText * 4) throw new InvalidDataException("the text can't be compressed");
        }
    }

    /// <exception cref="InvalidDataException">The data is damaged, or larger than any save.</exception>
    public static byte[] Decompress(byte[] packed)
    {
        if (!isThere.Value) return ManagedLzf.Read(packed, LargestText);
        // A damaged or hostile text must not take all the memory.
        for (var size = packed.Length * 2; ; size *= 2)
        {
            var plain = new byte[Math.Min(size, LargestText)];
            var length = Decompress(packed, (uint)packed.Length, plain, (uint)plain.Length);
            if (length > 0) return plain[..(int)length];
            if (Marshal.GetLastPInvokeError() != TooSmall || size >= LargestText) throw new InvalidDataException("the text is damaged");
        }
    }

    [LibraryImport(Library, EntryPoint = "lzf_compress")]
    private static partial uint Compress(byte[] from, uint fromLength, byte[] to, uint toLength);

    [LibraryImport(Library, EntryPoint = "lzf_decompress", SetLastError = true)]
    private static partial uint Decompress(byte[] from, uint fromLength, byte[] to, uint toLength);
}
