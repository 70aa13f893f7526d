namespace Swoonly.Game;

/// <summary>How a popup comes: it grows a little. In low windows it is smaller, so that its buttons stay in view, and it follows a window that changes.</summary>
public sealed class PopupMotion : Component
{
    const float Duration = 0.28f;
    const float FirstSize = 0.86f;

    float time = Duration;

    /// <summary>Not where something else moves the whole popup.</summary>
    public bool Grows { get; set; } = true;

    /// <summary>Its scale when it rests.</summary>
    public static float FullSize => LowWindow.IsLow ? 0.8f : 1;

    protected override void OnEnabled()
    {
        time = 0;
        Grow();
    }

    protected override void OnFrame()
    {
        if (time >= Duration && (!Grows || Object.RestingScale == FullSize)) return;
        time += Time.RealDelta;
        Grow();
    }

    void Grow()
    {
        if (!Grows) return;
        Object.RestingScale = FullSize;
        var share = ZestroEasings.Back.Out(Math.Min(1, time / Duration));
        Object.Scale = new(FullSize * (FirstSize + (1 - FirstSize) * share));
    }
}
