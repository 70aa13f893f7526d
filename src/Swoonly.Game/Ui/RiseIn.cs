namespace Swoonly.Game;

/// <summary>Comes up from below whenever it is shown.</summary>
public sealed class RiseIn : Component
{
    const float Duration = 0.22f;

    float time = Duration;
    Vector2 rest;

    /// <summary>How far it comes, in canvas units.</summary>
    public float Way { get; set; } = 90;

    protected override void OnEnabled()
    {
        if (time >= Duration) rest = Object.At;
        time = 0;
        Move();
    }

    protected override void OnFrame()
    {
        if (time >= Duration) return;
        time = Math.Min(Duration, time + Time.RealDelta);
        Move();
    }

    protected override void OnDisabled()
    {
        Object.At = rest;
        time = Duration;
    }

    void Move() => Object.At = rest - new Vector2(0, Way * (1 - ZestroEasings.Cubic.Out(time / Duration)));
}
