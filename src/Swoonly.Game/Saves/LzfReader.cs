namespace Swoonly.Game;

/// <summary>
/// Reads what liblzf has packed, on systems that don't have it. The data is a row of steps, each with a first byte that tells its kind:
/// below 32 so many bytes and one more follow as they are; above it, something that was there before is repeated.
/// </summary>
static class LzfReader
{
    const int Plain = 1 << 5;
    const int LongRepeat = 7;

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
