namespace Swoonly.Game;

/// <summary>Pulses, with its badges, until somebody has seen it. Goes on while the game's own time stands still.</summary>
public sealed class UIPulseNotification : Component
{
    const float ResetTime = 0.15f;

    Vector2 _originalScale = Vector2.One;
    Routine? pulse;
    bool _isPulsing;

    public float PulseScale { get; set; } = 1.2f;

    /// <summary>Seconds of one pulse.</summary>
    public float PulseDuration { get; set; } = 1;
    public float StartDelay { get; set; }

    /// <summary>Off: pulses once.</summary>
    public bool Loop { get; set; } = true;
    public List<SceneObject> NotificationObjects { get; set; } = [];

    protected override void OnCreated()
    {
        _originalScale = Object.Scale;
        ShowBadges(false);
    }

    protected override void OnDisabled() => DisablePulse();

    public void EnablePulse()
    {
        if (_isPulsing) return;
        _isPulsing = true;
        ShowBadges(true);
        pulse = Run(Pulse());
    }

    public void DisablePulse()
    {
        if (!_isPulsing) return;
        _isPulsing = false;
        pulse?.Stop();
        pulse = null;
        if (IsRunning) Run(Reset());
        else Object.Scale = _originalScale;
        ShowBadges(false);
    }

    IEnumerator Pulse()
    {
        if (StartDelay > 0) yield return Wait.Seconds(StartDelay);
        var large = _originalScale * PulseScale;
        do
        {
            yield return Change(_originalScale, large, PulseDuration / 2, ZestroEasings.Back.Out);
            yield return Change(large, _originalScale, PulseDuration / 2, ZestroEasings.Back.In);
        }
        while (Loop);
    }

    IEnumerator Reset() => Change(Object.Scale, _originalScale, ResetTime, ZestroEasings.Linear);

    IEnumerator Change(Vector2 from, Vector2 to, float duration, Func<float, float> easing)
    {
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += Time.RealDelta;
            Object.Scale = Vector2.Lerp(from, to, Math.Clamp(easing(Math.Clamp(elapsed / duration, 0, 1)), 0, 1));
            yield return null;
        }
    }

    void ShowBadges(bool shown)
    {
        foreach (var badge in NotificationObjects) badge.Active = shown;
    }
}
