namespace Swoonly.Engine;

/// <summary>How much of somebody a still picture shows.</summary>
public enum PersonFrame
{
    /// <summary>Down to her thighs, 1080 × 1500 like a living figure.</summary>
    Full,

    /// <summary>The same for a place in the dark: she glows less.</summary>
    Night,

    /// <summary>A talking head, 620 × 720.</summary>
    Portrait,

    /// <summary>Her picture in lists, a square on a ground of her own colour.</summary>
    Icon,

    /// <summary>The same for a card that is wider than high: her hat fits, too.</summary>
    Card,

    /// <summary>From farther off, so that one sees what she wears.</summary>
    Dress,

    /// <summary>Her icon before she is unlocked: she can be guessed, not seen.</summary>
    Locked,
}
