namespace Swoonly.Game;

/// <summary>Lets a panel's elements pop in. Panels that are shown together take turns, the lowest order first.</summary>
public sealed class OnEnableEffect : Component
{
    const float Duration = 1;
    const float Finished = 10;

    /// <summary>Those that wait or have only just begun.</summary>
    static readonly List<OnEnableEffect> _allActiveScales = [];

    float _currentTime = Finished;
    bool _started;

    /// <summary>Off: panels are simply there.</summary>
    public static new bool Enabled { get; set; } = true;

    public float Order { get; set; }

    /// <summary>Seconds before the next panel may begin.</summary>
    public float Delay { get; set; } = 0.05f;
    public OnEnableEffectChild[] MyEffects { get; set; } = [];

    internal static void StartRun()
    {
        _allActiveScales.Clear();
        Enabled = true;
    }

    protected override void OnEnabled()
    {
        if (!Enabled) return;
        _started = false;
        _currentTime = 0;
        var place = _allActiveScales.FindIndex(other => other.Order > Order);
        _allActiveScales.Insert(place < 0 ? _allActiveScales.Count : place, this);
        foreach (var element in MyEffects) element.Begin();
    }

    protected override void OnDisabled() => _allActiveScales.Remove(this);

    protected override void OnFixedStep()
    {
        if (_currentTime >= Finished) return;
        if (!_started && _allActiveScales.Count > 0 && _allActiveScales[0] != this) return;
        _started = true;
        if (_currentTime > Delay) _allActiveScales.Remove(this);
        if (_currentTime < Duration)
        {
            _currentTime += Time.FixedStep;
            foreach (var element in MyEffects) element.Animate(_currentTime);
            return;
        }
        _currentTime = Finished;
        foreach (var element in MyEffects) element.Finish();
    }
}
