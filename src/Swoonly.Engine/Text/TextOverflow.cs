namespace Swoonly.Engine;

/// <summary>What happens to a text that does not fit.</summary>
public enum TextOverflow
{
    /// <summary>It runs over its rectangle.</summary>
    Show,

    /// <summary>It shrinks to four fifths, then wraps (if it may), then ends in "…".</summary>
    Shrink,
}
