namespace Swoonly.Game;

/// <summary>A hint that there is more below. It fades for good once somebody has scrolled there.</summary>
public sealed class HideOnScroll : Component
{
    const float SeenBelow = 0.3f;

    bool _visible = true;

    public ScrollView? TargetScrollRect { get; set; }

    protected override void OnFrame()
    {
        if (!_visible || TargetScrollRect == null || TargetScrollRect.Scrolled.Y >= SeenBelow) return;
        _visible = false;
        Object.Get<SpringCanvasGroupAlpha>()?.SetGoal(0, resetVelocity: false);
    }
}
