namespace Swoonly.Engine;

/// <summary>The numbers are those that content files use. One of the first six joined with one of the others.</summary>
[Flags]
public enum TextAlign
{
    Left = 1,
    Centre = 2,
    Right = 4,
    Justified = 8,
    Flush = 16,
    GlyphCentre = 32,
    Top = 256,
    Middle = 512,
    Bottom = 1024,
    Baseline = 2048,
    Midline = 4096,
    CapLine = 8192,
}

public enum FontWeight { Light = 300, Regular = 400, Medium = 500, SemiBold = 600, Bold = 700, ExtraBold = 800 }

/// <summary>What happens to a text that does not fit.</summary>
public enum TextOverflow
{
    /// <summary>It runs over its rectangle.</summary>
    Show,

    /// <summary>It shrinks to four fifths and then ends in "…".</summary>
    Shrink,
}
