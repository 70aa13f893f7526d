namespace Swoonly.Game;

/// <summary>A bar that glides to how far a requirement is.</summary>
public sealed class RequirementFill : Component
{
    const float Tension = 125;
    const float Mass = 0.3f;
    const float Friction = 10;

    Image? _fill;
    float _target;
    float _velocity;

    Image? Fill => _fill ??= Object.Find<Image>("Fill");

    public void SetTarget(float target) => _target = target;

    public void ResetFill(float current)
    {
        _target = current;
        Fill?.Fill = current;
    }

    protected override void OnFixedStep()
    {
        if (Fill is not { } fill || fill.Fill == _target) return;
        fill.Fill = ZestroEasings.SpringFixed(fill.Fill, _target, ref _velocity, Tension, Mass, Friction);
    }
}
