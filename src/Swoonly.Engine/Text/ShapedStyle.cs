using SkiaSharp;
using Topten.RichTextKit;

namespace Swoonly.Engine;

/// <summary>What the shaper needs to know of one stretch. It comes back with every run of glyphs.</summary>
sealed class ShapedStyle(Stretch stretch, in TextSpec spec) : IStyle
{
    public Stretch Stretch { get; } = stretch;
    public Font Font { get; } = spec.Font;
    public FontCut Cut { get; } = new(stretch.Bold ? Math.Max(spec.Weight + 200, (int)Engine.FontWeight.Bold) : spec.Weight, spec.Narrow, stretch.Italic);

    public string FontFamily => Font.Name;
    public float FontSize { get; } = stretch.Size ?? spec.Size;
    public int FontWeight => Cut.Weight;
    public SKFontStyleWidth FontWidth => Cut.Narrow ? SKFontStyleWidth.SemiCondensed : SKFontStyleWidth.Normal;
    public bool FontItalic => Cut.Italic;
    public float LineHeight { get; } = spec.LineHeight;

    /// <summary>An icon is a blank that is as wide as its picture.</summary>
    public float LetterSpacing => Stretch.Icon < 0 ? 0 : FontSize * (TextLayout.IconSide - Blank);

    // Colours, lines and shadows are drawn by us.
    public UnderlineStyle Underline => UnderlineStyle.None;
    public StrikeThroughStyle StrikeThrough => StrikeThroughStyle.None;
    public SKColor TextColor => SKColors.Black;
    public SKColor BackgroundColor => SKColor.Empty;
    public SKColor HaloColor => SKColor.Empty;
    public float HaloWidth => 0;
    public float HaloBlur => 0;
    public FontVariant FontVariant => FontVariant.Normal;
    public TextDirection TextDirection => TextDirection.Auto;
    public char ReplacementCharacter => '\0';

    const float Blank = 0.26f;
}
