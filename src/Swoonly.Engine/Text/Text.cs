using System.Numerics;

namespace Swoonly.Engine;

[Flags]
public enum TextAlign { Left = 1, Centre = 2, Right = 4, Justified = 8, Flush = 16, GlyphCentre = 32, Top = 256, Middle = 512, Bottom = 1024, Baseline = 2048, Midline = 4096, CapLine = 8192 }

public sealed class Text : Graphic
{
    public string Value { get; set; } = "";
    public string? Key { get; set; }
    public bool Tags { get; set; } = true;
    public bool Wrap { get; set; } = true;
    public Font Font { get; set; } = Font.Main;
    public float Size { get; set; } = 32;
    public bool Bold { get; set; }
    public TextAlign Align { get; set; } = TextAlign.Centre | TextAlign.Middle;
    public TextStyle? Style { get; set; }
    public bool AutoSize { get; set; }
    public float MinSize { get; set; }
    public float MaxSize { get; set; }
    public float ShownSize => Size;
    public int VisibleLetters { get; set; } = int.MaxValue;
    public int LetterCount => Value.Length;
    public int LineCount => 1;
    public Vector2 TextSize => default;
    public float HeightAt(float width, string? value = null) => 0;
    internal float CaretAt(int letter) => 0;
    public static string Escape(string plain) => plain;
    public static Func<string, string, string> Translate { get; set; } = static (_, english) => english;
    public static void TranslateAll() { }
    private protected override void Draw(SkiaSharp.SKCanvas canvas, in Pen pen) { }
}
public sealed class TextStyle { public Color? Outline { get; set; } public float OutlineWidth { get; set; } public Color? Underlay { get; set; } public Vector2 UnderlayOffset { get; set; } public float UnderlayBlur { get; set; } }
public sealed class Font { public string Name { get; init; } = ""; public List<Font> Fallbacks { get; } = []; public static Font Main { get; set; } = new(); }
public sealed class TextIcons { public static TextIcons? Current { get; set; } public Texture Sheet { get; init; } = null!; public int Columns { get; init; } public int Rows { get; init; } }
