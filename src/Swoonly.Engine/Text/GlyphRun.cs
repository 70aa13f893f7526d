using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>Glyphs of one typeface and colour, each in its place.</summary>
/// <param name="Letters">Which letter of the text each glyph belongs to.</param>
/// <param name="Color">Null: the text's own.</param>
sealed record GlyphRun(ushort[] Glyphs, SKPoint[] Places, int[] Letters, SKTypeface Face, float Size, FontCut Cut, Color? Color)
{
    // Fonts from bundles and from the system often have only one weight.
    const int MissingWeight = 200;
    const float Slant = -0.2f;

    readonly int last = Letters.Max();
    SKTextBlob? blob;
    int drawn = -1;

    /// <summary>The glyphs of the first letters of the text; null when there are none yet.</summary>
    public SKTextBlob? Blob(int visible)
    {
        if (visible > last) visible = int.MaxValue;
        if (drawn == visible) return blob;
        drawn = visible;
        blob?.Dispose();
        return blob = visible == int.MaxValue ? Built(Glyphs, Places) : Built(Seen(Glyphs, visible), Seen(Places, visible));
    }

    T[] Seen<T>(T[] all, int visible) => [.. all.Where((_, i) => Letters[i] < visible)];

    SKTextBlob? Built(ushort[] glyphs, SKPoint[] places)
    {
        if (glyphs.Length == 0) return null;
        using var font = new SKFont(Face, Size)
        {
            Edging = SKFontEdging.Antialias,
            Subpixel = true,
            Hinting = SKFontHinting.None,
            Embolden = Cut.Weight - Face.FontWeight >= MissingWeight,
            SkewX = Cut.Italic && !Face.IsItalic ? Slant : 0,
        };
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(glyphs, font, places);
        return builder.Build();
    }
}
