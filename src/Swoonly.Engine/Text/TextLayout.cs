using SkiaSharp;
using Topten.RichTextKit;

namespace Swoonly.Engine;

/// <summary>A text with a place for every letter. Made once for a text and a width, then only drawn.</summary>
sealed class TextLayout
{
    /// <summary>Icons are a little higher than capitals, which are 0.714 of the letter size.</summary>
    const float IconHeight = 0.98f;
    const float IconDrop = 0.13f;

    readonly TextBlock block = new();
    readonly List<Run> runs = [];
    readonly List<Icon> icons = [];

    public TextLayout(TextSpec spec)
    {
        var stretches = spec.Tags ? Markup.Read(spec.Text) : Markup.Plain(spec.Text);
        block.MaxWidth = spec.Width;
        block.MaxLines = spec.MostLines;
        block.Alignment = (spec.Align & (TextAlign.Centre | TextAlign.GlyphCentre)) != 0 ? TextAlignment.Center
            : (spec.Align & TextAlign.Right) != 0 ? TextAlignment.Right : TextAlignment.Left;
        var looks = new Dictionary<IStyle, Stretch>(ReferenceEqualityComparer.Instance);
        foreach (var stretch in stretches)
        {
            var style = StyleOf(stretch, spec);
            looks[style] = stretch;
            block.AddText(stretch.Text, style);
            LetterCount += stretch.Text.EnumerateRunes().Count();
        }
        block.Layout();
        Spread(spec);
        foreach (var run in block.FontRuns) Take(run, looks);
    }

    public float Width => block.MeasuredWidth;
    public float Height => block.MeasuredHeight;
    public int Lines => Math.Max(1, block.LineCount);
    public int LetterCount { get; }
    public bool IsCut => block.Truncated;

    /// <summary>Where the first line stands.</summary>
    public float FirstBaseline => block.Lines.Count == 0 ? 0 : block.Lines[0].YCoord + block.Lines[0].BaseLine;

    public float CaretAt(int letter) => block.GetCaretInfo(new CaretPosition(letter)).CaretXCoord;

    public IReadOnlyList<Run> Runs => runs;
    public IReadOnlyList<Icon> Icons => icons;

    static Style StyleOf(Stretch stretch, TextSpec spec)
    {
        var size = stretch.Size ?? spec.Size;
        return new Style
        {
            FontFamily = spec.Font.Name,
            FontSize = size,
            FontWeight = stretch.Bold ? Math.Max(spec.Weight + 200, 700) : spec.Weight,
            FontWidth = spec.Narrow ? SKFontStyleWidth.SemiCondensed : SKFontStyleWidth.Normal,
            FontItalic = stretch.Italic,
            LineHeight = spec.LineHeight,
            // An icon is a blank that is as wide as its picture.
            LetterSpacing = stretch.Icon < 0 ? 0 : size * (IconHeight - 0.26f),
        };
    }

    void Take(FontRun run, Dictionary<IStyle, Stretch> looks)
    {
        if (run.Glyphs.Length == 0 || !looks.TryGetValue(run.Style, out var look)) return;
        var size = run.Style.FontSize;
        var lift = look.Lift * size;
        if (look.Icon >= 0)
        {
            var side = size * IconHeight;
            var baseline = run.Line.YCoord + run.Line.BaseLine - lift;
            icons.Add(new Icon(look.Icon, SKRect.Create(run.XCoord, baseline - side + size * IconDrop, side, side), run.Start));
            return;
        }
        var glyphs = new ushort[run.Glyphs.Length];
        var places = new SKPoint[glyphs.Length];
        var letters = new int[glyphs.Length];
        for (var i = 0; i < glyphs.Length; i++)
        {
            glyphs[i] = run.Glyphs[i];
            places[i] = run.GlyphPositions[i] + new SKPoint(0, -lift);
            letters[i] = run.Clusters[i];
        }
        runs.Add(new Run(glyphs, places, letters, new SKFont(run.Typeface, size) { Edging = SKFontEdging.Antialias, Subpixel = true, Hinting = SKFontHinting.None }, look.Color));
    }

    /// <summary>Widens the blanks of full lines until both edges are straight.</summary>
    void Spread(TextSpec spec)
    {
        if ((spec.Align & (TextAlign.Justified | TextAlign.Flush)) == 0 || spec.Width is not { } width) return;
        foreach (var line in block.Lines)
        {
            var isLast = line.NextLine == null || line.Runs.Any(static r => r.RunKind == FontRunKind.TrailingWhitespace && r.CodePoints.Length > 0 && r.CodePoints[r.CodePoints.Length - 1] is '\n' or '\u2029');
            var words = line.Runs.Where(static r => r.RunKind == FontRunKind.Normal).ToArray();
            var blanks = words.Sum(static r => Enumerable.Range(0, r.CodePoints.Length).Count(i => r.CodePoints[i] == ' '));
            if (blanks == 0 || (isLast && (spec.Align & TextAlign.Flush) == 0)) continue;
            var more = (width - line.Width) / blanks;
            var shift = 0f;
            foreach (var run in words)
                for (var g = 0; g < run.Glyphs.Length; g++)
                {
                    run.GlyphPositions[g] += new SKPoint(shift, 0);
                    if (run.CodePoints[run.Clusters[g] - run.Start] == ' ') shift += more;
                }
        }
    }

    /// <summary>Letters of one typeface and colour.</summary>
    /// <param name="Letters">Which letter of the text each glyph belongs to.</param>
    internal sealed record Run(ushort[] Glyphs, SKPoint[] Places, int[] Letters, SKFont Font, Color? Color)
    {
        SKTextBlob? blob;
        int drawnLetters = -1;

        /// <summary>The glyphs of the first letters of the text; null when there are none yet.</summary>
        public SKTextBlob? Blob(int visible)
        {
            var wanted = Letters.Length == 0 || visible > Letters.Max() ? int.MaxValue : visible;
            if (drawnLetters == wanted) return blob;
            drawnLetters = wanted;
            using var builder = new SKTextBlobBuilder();
            var shown = Enumerable.Range(0, Glyphs.Length).Where(i => Letters[i] < wanted).ToArray();
            if (shown.Length > 0) builder.AddPositionedRun([.. shown.Select(i => Glyphs[i])], Font, [.. shown.Select(i => Places[i])]);
            return blob = builder.Build();
        }
    }

    internal readonly record struct Icon(int Index, SKRect Box, int Letter);
}
