using System.Collections.Concurrent;
using SkiaSharp;
using Topten.RichTextKit;

namespace Swoonly.Engine;

/// <summary>A text with a place for every letter. Made once for a text and a width, then only drawn.</summary>
sealed class TextLayout
{
    /// <summary>What is drawn in an icon fills three quarters of its side: a little more than capitals, which are 0.714 of the letter size.</summary>
    public const float IconSide = 1.12f;
    const float IconDrop = 0.2f;

    /// <summary>Japanese dots stand in the middle of the line. Ours come from a font that has them at its foot.</summary>
    const float DotsRise = 0.32f;

    /// <summary>The shaper's memory is used again for the next text; what is needed of this one is copied.</summary>
    [ThreadStatic] static TextBlock? shaper;

    /// <summary>From one line to the next, for letters of size one.</summary>
    static readonly ConcurrentDictionary<(Font, int Weight, bool Narrow, float LineHeight), float> Steps = new();

    readonly List<GlyphRun> runs = [];
    readonly List<InlineIcon> icons = [];

    /// <summary>Ends of line that the text itself doesn't have.</summary>
    readonly List<int> addedEnds = [];

    readonly bool raisesDots;

    static TextLayout() => ShaperFonts.Register();

    public TextLayout(in TextSpec spec)
    {
        Spec = spec;
        var usual = StepOf(spec);
        var block = Shaped(spec, out var letters);
        if (spec.Width != null) addedEnds = JapaneseLines.Mend(block);
        raisesDots = JapaneseLines.AreIn(block);
        LetterCount = letters;
        Width = block.MeasuredWidth;
        Lines = Math.Max(1, block.LineCount);
        IsCut = block.Truncated;
        if (block.LineCount == 0)
        {
            Height = EmptyLine(spec);
            return;
        }
        FirstBaseline = block.Lines[0].BaseLine;
        var letterSize = spec.Size;
        var isEven = block.FontRuns.All(r => r.Style.FontSize == letterSize);
        for (var i = 0; i < block.LineCount; i++)
        {
            var line = block.Lines[i];
            Take(line, spec, isEven ? FirstBaseline + i * usual : Baseline(line));
        }
        Height = block.MeasuredHeight + (isEven ? FirstBaseline + (block.LineCount - 1) * usual - Baseline(block.Lines[^1]) : 0);
    }

    public TextSpec Spec { get; }
    public float Width { get; }
    public float Height { get; }
    public int Lines { get; }

    /// <summary>As a reader counts them: no tags, an icon is one.</summary>
    public int LetterCount { get; }

    /// <summary>It ends in "…".</summary>
    public bool IsCut { get; }

    /// <summary>A word was too long for the width and had to be taken apart.</summary>
    public bool BreaksWords { get; private set; }

    /// <summary>Where the first line stands, from the top.</summary>
    public float FirstBaseline { get; }

    /// <summary>How far letters were moved up or down from their lines.</summary>
    public float Lift { get; private set; }

    public IReadOnlyList<GlyphRun> Runs => runs;
    public IReadOnlyList<InlineIcon> Icons => icons;

    /// <summary>Where the caret stands before a letter of this text.</summary>
    public static float CaretAt(in TextSpec spec, int letter)
    {
        var block = Shaped(spec, out var letters);
        return block.LineCount == 0 ? 0 : block.GetCaretInfo(new CaretPosition(Math.Clamp(letter, 0, letters))).CaretXCoord;
    }

    /// <summary>Makes the first text as quick as the others.</summary>
    public static void Prepare(Font font) => _ = new TextLayout(new TextSpec("Swoonly", false, font, 32, (int)FontWeight.SemiBold, false, 1, null, TextAlign.Left, null));

    static TextBlock Shaped(in TextSpec spec, out int letters)
    {
        var block = shaper ??= new TextBlock();
        block.Clear();
        block.MaxWidth = spec.Width;
        block.MaxLines = spec.MostLines;
        block.Alignment = (spec.Align & (TextAlign.Centre | TextAlign.GlyphCentre)) != 0 ? TextAlignment.Center
            : (spec.Align & TextAlign.Right) != 0 ? TextAlignment.Right : TextAlignment.Left;
        letters = 0;
        foreach (var stretch in spec.Tags ? Markup.Read(spec.Text) : Markup.Plain(spec.Text))
        {
            var text = Letters.Printable(stretch.Text);
            if (text.Length == 0) continue;
            block.AddText(text, new ShapedStyle(stretch, spec));
            letters += Letters.Count(text);
        }
        block.Layout();
        return block;
    }

    // An empty field is as high as its first letter will make it.
    static float EmptyLine(in TextSpec spec) => spec.Text.Length == 0 ? new TextLayout(spec with { Text = "x", Tags = false }).Height : 0;

    static float StepOf(in TextSpec spec)
    {
        const float size = 100;
        var key = (spec.Font, spec.Weight, spec.Narrow, spec.LineHeight);
        if (Steps.TryGetValue(key, out var step)) return step * spec.Size;
        var lines = Shaped(spec with { Text = "x\nx", Tags = false, Size = size, Width = null, MostLines = null }, out _).Lines;
        return (Steps[key] = (Baseline(lines[1]) - Baseline(lines[0])) / size) * spec.Size;
    }

    static float Baseline(TextLine line) => line.YCoord + line.BaseLine;

    /// <param name="baseline">Where it stands. Letters from another font would push their line away from its neighbours; in a text of one size all keep the same distance.</param>
    void Take(TextLine line, in TextSpec spec, float baseline)
    {
        var next = line.NextLine;
        BreaksWords |= next != null && (Letters.IsInsideWord(Last(line), next.Runs[0].CodePoints[0]) || JapaneseLines.BreaksWord(line));
        var widen = (spec.Align & (TextAlign.Justified | TextAlign.Flush)) != 0 && spec.Width is { } width ? Widening(line, width, spec.Align) : 0;
        var shift = 0f;
        foreach (var run in line.Runs)
        {
            if (run.RunKind == FontRunKind.TrailingWhitespace || run.Glyphs.Length == 0) continue;
            var style = (ShapedStyle)run.Style;
            var up = style.Stretch.Lift * style.FontSize;
            Lift = Math.Max(Lift, Math.Abs(up));
            if (style.Stretch.Icon >= 0 && run.RunKind == FontRunKind.Normal) TakeIcon(run, style, baseline - up, shift);
            else TakeGlyphs(run, style, baseline - Baseline(line) - up, widen, ref shift);
        }
    }

    void TakeIcon(FontRun run, ShapedStyle style, float baseline, float shift)
    {
        var side = style.FontSize * IconSide;
        icons.Add(new InlineIcon(style.Stretch.Icon, SKRect.Create(run.XCoord + shift, baseline - side + style.FontSize * IconDrop, side, side), LetterAt(run.Start)));
    }

    void TakeGlyphs(FontRun run, ShapedStyle style, float down, float widen, ref float shift)
    {
        var count = run.Glyphs.Length;
        var (glyphs, places, letters) = (new ushort[count], new SKPoint[count], new int[count]);
        for (var i = 0; i < count; i++)
        {
            glyphs[i] = run.Glyphs[i];
            letters[i] = LetterAt(run.Clusters[i]);
            var place = run.GlyphPositions[i];
            places[i] = new SKPoint(place.X + shift, place.Y + down - (raisesDots && IsLowDots(run, i) ? DotsRise * style.FontSize : 0));
            if (widen != 0 && run.RunKind == FontRunKind.Normal && run.CodePoints[run.Clusters[i] - run.Start] == ' ') shift += widen;
        }
        runs.Add(new GlyphRun(glyphs, places, letters, run.Typeface, style.FontSize, style.Cut, style.Stretch.Color));
    }

    static bool IsLowDots(FontRun run, int glyph) => (run.RunKind == FontRunKind.Ellipsis || run.CodePoints[run.Clusters[glyph] - run.Start] == '…') && !run.Typeface.ContainsGlyph('あ');

    int LetterAt(int shaped)
    {
        var letter = shaped;
        foreach (var end in addedEnds)
            if (end < shaped) letter--;
        return letter;
    }

    /// <summary>By how much every blank of a line grows until both edges are straight. The last line of a paragraph stays as it is unless it is flush.</summary>
    static float Widening(TextLine line, float width, TextAlign align)
    {
        var isLast = line.NextLine == null || Last(line) == '\n';
        if (isLast && (align & TextAlign.Flush) == 0) return 0;
        var blanks = 0;
        foreach (var run in line.Runs)
            for (var i = 0; run.RunKind == FontRunKind.Normal && i < run.CodePoints.Length; i++)
                if (run.CodePoints[i] == ' ') blanks++;
        return blanks == 0 ? 0 : (width - line.Width) / blanks;
    }

    static int Last(TextLine line)
    {
        var letters = line.Runs[^1].CodePoints;
        return letters.Length == 0 ? 0 : letters[letters.Length - 1];
    }
}
