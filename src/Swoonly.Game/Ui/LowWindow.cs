namespace Swoonly.Game;

/// <summary>Where the window is low, pictures give up height, so that lists keep theirs.</summary>
public sealed class LowWindow : Component
{
    // Canvas units.
    const float LowFrom = 1700;

    bool isLow;

    public static bool IsLow => Screen.Canvas.Y < LowFrom;

    /// <summary>How far the object's upper edge goes up.</summary>
    public float Top { get; set; }

    /// <summary>How far the object's lower edge goes up.</summary>
    public float Bottom { get; set; }

    public float Scale { get; set; } = 1;

    /// <summary>What is scaled down is as wide as before: its content has more room.</summary>
    public bool KeepsWidth { get; set; }

    protected override void OnEnabled() => Follow();
    protected override void OnFrame() => Follow();

    void Follow()
    {
        if (IsLow == isLow) return;
        isLow = !isLow;
        var way = isLow ? 1 : -1;
        var (lower, upper) = (Object.OffsetMin, Object.OffsetMax);
        Object.OffsetMin = lower with { Y = lower.Y + way * Bottom };
        Object.OffsetMax = upper with { Y = upper.Y + way * Top };
        if (KeepsWidth) Object.Width *= isLow ? 1 / Scale : Scale;
        Object.Scale *= isLow ? Scale : 1 / Scale;
        if (Scale != 1) Object.RestingScale = isLow ? Scale : 1;
    }
}
