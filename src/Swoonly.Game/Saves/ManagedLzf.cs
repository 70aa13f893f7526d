namespace Swoonly.Game;

/// <summary>
/// Does what liblzf does, on systems that don't have it. The data is a row of steps, each with a first byte that tells its kind:
/// below 32 so many bytes and one more follow as they are; above it, something that was there before is repeated.
/// </summary>
static class ManagedLzf
{
    const int Plain = 1 << 5;
    const int LongRepeat = 7;
    const int LongestRepeat = LongRepeat + byte.MaxValue + 2;
    const int Farthest = 1 << 13;

    public static byte[] Write(ReadOnlySpan<byte> text)
    {
        var packed = new List<byte>(text.Length);
        // Where the same three bytes began last.
        var seen = new Dictionary<int, int>();
        var (at, written) = (0, 0);
        while (at + 2 < text.Length)
        {
            var three = text[at] << 16 | text[at + 1] << 8 | text[at + 2];
            var isRepeat = seen.TryGetValue(three, out var from) && at - from <= Farthest;
            seen[three] = at;
            if (!isRepeat)
            {
                at++;
                continue;
            }
            AddPlain(packed, text[written..at]);
            var length = text[from..].CommonPrefixLength(text[at..Math.Min(at + LongestRepeat, text.Length)]) - 2;
            var distance = at - from - 1;
            packed.Add((byte)(Math.Min(length, LongRepeat) << 5 | distance >> 8));
            if (length >= LongRepeat) packed.Add((byte)(length - LongRepeat));
            packed.Add((byte)distance);
            written = at += length + 2;
        }
        AddPlain(packed, text[written..]);
        return [.. packed];
    }

    static void AddPlain(List<byte> packed, ReadOnlySpan<byte> text)
    {
        foreach (var step in text.ToArray().Chunk(Plain)) packed.AddRange([(byte)(step.Length - 1), .. step]);
    }

    /// <exception cref="InvalidDataException">The data is damaged, or larger than allowed.</exception>
    public static byte[] Read(ReadOnlySpan<byte> packed, int largest)
    {
        var text = new List<byte>(packed.Length * 2);
        for (var at = 0; at < packed.Length;)
        {
            int step = packed[at++];
            if (step < Plain)
            {
                if (at + step >= packed.Length) throw Damaged();
                text.AddRange(packed.Slice(at, step + 1));
                at += step + 1;
            }
            else
            {
                // Three bits of the length, the upper five of the distance; more bytes follow for the rest of both.
                var length = step >> 5;
                if (length == LongRepeat) length += Next(packed, ref at);
                var from = text.Count - ((step & 0x1f) << 8) - Next(packed, ref at) - 1;
                if (from < 0) throw Damaged();
                // Byte by byte: what is repeated may reach into itself.
                for (var i = 0; i < length + 2; i++) text.Add(text[from + i]);
            }
            if (text.Count > largest) throw Damaged();
        }
        return [.. text];
    }

    static int Next(ReadOnlySpan<byte> packed, ref int at) => at < packed.Length ? packed[at++] : throw Damaged();

    static InvalidDataException Damaged() => new("the text is damaged");
}
