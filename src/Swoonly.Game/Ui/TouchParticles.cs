namespace Swoonly.Game;

/// <summary>A small pulse under the finger.</summary>
public sealed class TouchParticles : Component
{
    SceneObject? _particleGO;
    Particles? pulse;

    protected override void OnStart()
    {
        _particleGO = Object.Find("FingerPulseParticle");
        pulse = _particleGO?.GetBelow<Particles>();
    }

    protected override void OnFrame()
    {
        if (Pointer.Touch is not { } touch || Settings.ParticlesDisabled || _particleGO == null || pulse == null) return;
        if (touch.Phase == TouchPhase.Began)
        {
            _particleGO.WorldPosition = touch.Position;
            pulse.Restart();
        }
        else if (touch.Phase == TouchPhase.Moved && pulse.IsPlaying) _particleGO.WorldPosition = touch.Position;
    }
}
