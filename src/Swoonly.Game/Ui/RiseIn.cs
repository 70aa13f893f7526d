namespace Swoonly.Game;

/// <summary>Comes up from below whenever it is shown.</summary>
public sealed class RiseIn : Component
{
    const float Duration = 0.22f;

    float time = Duration;

    /// <summary>So far it still lies below its place. Others may move it meanwhile.</summary>
    float below;

    /// <summary>How far it comes, in canvas units.</summary>
    public float Way { get; set; } = 90;

    protected override void OnEnabled() => MoveTo(0);

    protected override void OnFrame()
    {
        if (time < Duration) MoveTo(time + Time.RealDelta);
    }

    protected override void OnDisabled() => MoveTo(Duration);

    void MoveTo(float moment)
    {
        time = Math.Min(Duration, moment);
        var before = below;
        below = Way * (1 - ZestroEasings.Cubic.Out(time / Duration));
        Object.At += new Vector2(0, before - below);
    }
}
