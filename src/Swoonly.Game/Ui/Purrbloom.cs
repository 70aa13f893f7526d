namespace Swoonly.Game.Purrbloom;

/// <summary>How a dialog comes: it slides or grows, and the screen behind it darkens.</summary>
public sealed class AnimatedEnable : Component
{
    const int Slide = 0;
    const int GrowDialog = 1;
    const int GrowAll = 2;
    const float Duration = 0.33f;
    const float Finished = 100;

    static readonly Color Background = Color.Bytes(103, 21, 74, 128);

    float currentTime;
    float x;
    float TargetY;

    /// <summary>Where a sliding dialog comes from.</summary>
    public float StartY { get; set; }
    public bool AnimateBackground { get; set; }

    /// <summary>0: the dialog slides. 1: it grows. 2: everything grows.</summary>
    public int AnimationType { get; set; }

    protected override void OnEnabled()
    {
        currentTime = 0;
        (x, TargetY) = (Object.Position.X, Object.Position.Y);
        Show(0, 0);
    }

    protected override void OnFrame()
    {
        if (currentTime >= Finished) return;
        if (currentTime >= Duration)
        {
            currentTime = Finished;
            Show(1, Background.A);
            return;
        }
        Show(ZestroEasings.Back.Out(3 * currentTime), Math.Min(Background.A, currentTime * Background.A * 5));
        currentTime += Time.Delta;
    }

    void Show(float share, float darkness)
    {
        if (AnimateBackground) Object.Get<Image>()?.Tint = Background.WithAlpha(darkness);
        if (AnimationType == GrowAll) Object.Scale = new(share);
        if (Object.Find("Dialog") is not { } dialog) return;
        if (AnimationType == GrowDialog) dialog.Scale = new(share);
        if (AnimationType == Slide) dialog.Position = new(x, StartY + share * (TargetY - StartY));
    }
}

/// <summary>Wiggles in bursts, to be noticed.</summary>
public sealed class Wiggle : Component
{
    const float Burst = MathF.PI * 0.75f;

    float currentTime;
    bool enabled;

    public bool AlwaysOn { get; set; }

    public void Enable()
    {
        currentTime = 0;
        enabled = true;
        Object.Scale = new(1.1f);
    }

    public void Disable()
    {
        enabled = false;
        Object.Scale = Vector2.One;
        Object.Rotation = 0;
    }

    protected override void OnFrame()
    {
        if (!enabled && !AlwaysOn)
        {
            Object.Rotation = 0;
            return;
        }
        currentTime += Time.Delta;
        Object.Rotation = currentTime % (2 * Burst) < Burst ? 10 * MathF.Sin(32 * currentTime) : 0;
    }
}
