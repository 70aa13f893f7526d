namespace Swoonly.Game;

/// <summary>Springs and tweens at work: everything goes there and back again, named after what moves it.</summary>
public sealed class GalleryMotion : Component
{
    const float Way = 70;
    const float Pause = 1.6f;
    const float Duration = 0.7f;

    static readonly Color Gold = Color.Bytes(245, 182, 58, 255);

    bool there;

    protected override void OnEnabled() => Run(ToAndFro());

    IEnumerator ToAndFro()
    {
        while (true)
        {
            there = !there;
            Spring();
            Tween();
            Again();
            yield return Wait.Seconds(Pause);
        }
    }

    void Spring()
    {
        Thing("SpringPosition").Get<SpringPosition>()!.SetGoal(new Vector2(there ? Way : -Way, 0), SpringPosition.Target.Anchor, resetVelocity: false);
        Thing("SpringScale").Get<SpringScale>()!.SetGoal(new Vector2(there ? 1.3f : 0.6f), resetVelocity: false);
        Thing("SpringRotation").Get<SpringRotation>()!.SetGoal(there ? 120 : -60, SpringRotation.Axis.Z, resetVelocity: false);
        Thing("SpringCanvasGroupAlpha").Get<SpringCanvasGroupAlpha>()!.SetGoal(there ? 1 : 0.1f, resetVelocity: false);
        var number = Thing("SpringFloat");
        var spring = number.Get<SpringFloat>()!;
        spring.OnUpdate = _ => number.Get<Image>()!.Fill = spring.Value;
        spring.SetGoal(there ? 0.9f : 0.2f, resetVelocity: false);
    }

    void Tween()
    {
        var (from, to) = there ? (0f, 1f) : (1f, 0f);
        var left = new Vector2(-Way, 0);
        var right = new Vector2(Way, 0);
        var middle = Thing("TweenPosition").Parent!.WorldPosition;
        Run(ZestroTween.TweenPosition(Thing("TweenPosition"), Duration, middle + Vector2.Lerp(left, right, from), middle + Vector2.Lerp(left, right, to), ZestroEasings.Bounce.Out));
        Run(ZestroTween.TweenAnchorPosition(Thing("TweenAnchorPosition"), Duration, Vector2.Lerp(left, right, from), Vector2.Lerp(left, right, to), ZestroEasings.Cubic.InOut));
        Run(ZestroTween.TweenScale(Thing("TweenScale"), Duration, new(0.6f + from * 0.6f), new(0.6f + to * 0.6f), ZestroEasings.Back.Out));
        Run(ZestroTween.TweenSizeDelta(Thing("TweenSizeDelta"), Duration, new(70 + from * 90, 70), new(70 + to * 90, 70), ZestroEasings.Elastic.Out));
        Run(ZestroTween.TweenAlpha(Thing("TweenAlpha").Get<Image>()!, Duration, from, to, ZestroEasings.Linear));
        Run(ZestroTween.TweenColor(Thing("TweenColor").Get<Image>()!, Duration, there ? Color.White : Gold, there ? Gold : Color.White, ZestroEasings.Linear));
        Run(new RectTransformTween(Thing("RectTransformTween"), Duration)
        {
            Scale = [new(1 + from * 0.4f), new(1 + to * 0.4f)],
            SizeDelta = [new(60 + from * 60), new(60 + to * 60)],
            Easing = ZestroEasings.Quadratic.InOut,
        });
    }

    /// <summary>What appears once appears again, and what shows one of two things shows the other.</summary>
    void Again()
    {
        Thing("FadeOnLoad").Get<Image>()!.Alpha = 0;
        Thing("ScaleOnLoad").Scale = Vector2.Zero;
        Thing("ButtonToggle").Get<ButtonToggle>()!.SetImage(there);
        foreach (var name in new[] { "AnimatedEnable slides", "AnimatedEnable grows" })
        {
            Thing(name).Active = false;
            Thing(name).Active = true;
        }
        if (there) Thing("Wiggle").Get<Purrbloom.Wiggle>()!.Enable();
        else Thing("Wiggle").Get<Purrbloom.Wiggle>()!.Disable();
    }

    static SceneObject Thing(string name) => Scenes.Find(name) ?? throw new InvalidOperationException("The gallery has no " + name);
}
