namespace Swoonly.Game;

/// <summary>A small pulse under the first finger.</summary>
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
        if (Pointer.Touches.Count == 0 || Settings.ParticlesDisabled || _particleGO == null || pulse == null) return;
        var touch = Pointer.Touches[0];
        if (touch.Phase == TouchPhase.Began)
        {
            _particleGO.WorldPosition = touch.Position;
            pulse.Restart();
        }
        else if (touch.Phase == TouchPhase.Moved && pulse.IsPlaying) _particleGO.WorldPosition = touch.Position;
    }
}
