namespace Swoonly.Game;

/// <summary>Wiggles for a while and turns back to where it was.</summary>
public sealed class Wiggle2 : Component
{
    const float ReturnTime = 0.2f;

    /// <summary>Degrees a second at its fastest: as far on a fast screen as on a slow one.</summary>
    const float Swing = 600;

    float _originalRotation;
    float _fromRotation;
    float _targetTime = 5;
    float _currentTime;
    float _speed = 50;
    float _delay;
    bool _enabled;

    public bool IsDone { get; private set; }

    protected override void OnCreated() => _fromRotation = _originalRotation = Object.WorldRotation;

    public void Init(float delay, float duration, float speed)
    {
        (_speed, _delay, _targetTime) = (speed, delay, duration);
        Enable();
        Object.Active = true;
    }

    public void Enable()
    {
        _enabled = true;
        IsDone = false;
        _currentTime = _targetTime;
    }

    public void Disable()
    {
        _enabled = false;
        Object.WorldRotation = _originalRotation;
    }

    protected override void OnFrame()
    {
        if (!_enabled) return;
        if (_delay > 0)
        {
            _delay -= Time.Delta;
            return;
        }
        _currentTime -= Time.Delta;
        if (_currentTime >= 0)
        {
            Object.Rotation += Swing * Time.Delta * MathF.Sin(_currentTime * _speed);
            _fromRotation = Object.WorldRotation;
            return;
        }
        Object.WorldRotation = Angle.Mix(_fromRotation, _originalRotation, Math.Min(1, _currentTime / -ReturnTime));
        if (_currentTime > -ReturnTime) return;
        _enabled = false;
        IsDone = true;
    }
}
