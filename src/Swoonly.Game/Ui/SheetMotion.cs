namespace Swoonly.Game;

/// <summary>How a sheet comes: it slides up over the counter. In a low window all of it is smaller.</summary>
public sealed class SheetMotion : Component
{
    const float Duration = 0.22f;

    // Canvas units.
    const float Rise = 90;
    const float Foot = 184;

    float time = Duration;

    protected override void OnEnabled()
    {
        time = 0;
        Slide();
    }

    protected override void OnFrame()
    {
        if (time >= Duration && Object.RestingScale == PopupMotion.FullSize) return;
        time += Time.RealDelta;
        Slide();
    }

    void Slide()
    {
        var share = ZestroEasings.Cubic.Out(Math.Min(1, time / Duration));
        Object.RestingScale = PopupMotion.FullSize;
        Object.Scale = new(PopupMotion.FullSize);
        // Its foot stays where it is, just above the bottom bar.
        Object.At = new(0, Foot * (1 - PopupMotion.FullSize) - Rise * (1 - share));
    }
}
