namespace Swoonly.Engine;

/// <summary>The numbers are those that content files use. One of the first six joined with one of the others.</summary>
[Flags]
public enum TextAlign
{
    Left = 1,
    Centre = 2,
    Right = 4,

    /// <summary>Both edges are straight, but for the last line of a paragraph.</summary>
    Justified = 8,

    /// <summary>Both edges are straight, in the last line too.</summary>
    Flush = 16,

    GlyphCentre = 32,
    Top = 256,
    Middle = 512,
    Bottom = 1024,

    /// <summary>The first line stands on the rectangle's middle.</summary>
    Baseline = 2048,

    /// <summary>The first line's small letters have their middle there.</summary>
    Midline = 4096,

    /// <summary>The first line's capitals have their middle there.</summary>
    CapLine = 8192,
}
