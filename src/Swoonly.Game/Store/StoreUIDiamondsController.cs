namespace Swoonly.Game;

/// <summary>Now and then the diamonds of one shelf stir.</summary>
public sealed class StoreUIDiamondsController : Component
{
    /// <summary>Seconds that a shelf keeps its stars at least.</summary>
    const float LeastTime = 4;
    const float Pause = 0.5f;

    /// <summary>Degrees. Turning a picture is slow to draw, and less can't be seen on this soft light.</summary>
    const float LeastTurn = 0.4f;

    int _currentPanel;
    float _delayBetweenAnimations;
    float _minDelay;
    float turn;
    float untouched;
    bool isWatched;
    IReadOnlyList<Wiggle2> _wiggleComponents = [];
    Particles? _sparkleSystem;
    SceneObject[] order = [];

    public float _speed { get; set; } = 24;
    public float _burstSpeed { get; set; } = 5;
    public Vector2 _minMaxDurationPerDiamond { get; set; } = new(1, 3);
    public Vector2 _minMaxDurationBetweenDiamonds { get; set; } = new(0.2f, 0.5f);
    public Vector2 _minMaxDelayBetweenAnimations { get; set; } = new(2, 5);
    public SceneObject[] _diamondPanels { get; set; } = [];
    public SceneObject? _burst1 { get; set; }
    public SceneObject? _burst2 { get; set; }

    protected override void OnEnabled()
    {
        untouched = 0;
        order = [.. _diamondPanels];
        if (order.Length > 1) Utilities.Shuffle(order);
        DoDelay(init: true);
    }

    protected override void OnFrame()
    {
        if (order.Length == 0) return;
        isWatched = Turn.IsWatched(ref untouched);
        if (isWatched) turn += Time.Delta * _burstSpeed;
        if (MathF.Abs(turn) >= LeastTurn)
        {
            _burst1?.Rotation += turn;
            _burst2?.Rotation -= turn;
            turn = 0;
        }
        if (_delayBetweenAnimations > 0) DoDelay(init: false);
        else CheckCompletion();
    }

    protected override void OnDisabled() => HideSparkles();

    void DoDelay(bool init)
    {
        if (order.Length == 0) return;
        if (init)
        {
            _delayBetweenAnimations = Chance.Range(_minMaxDelayBetweenAnimations.X, _minMaxDelayBetweenAnimations.Y) + Pause;
            PickPanel();
        }
        _delayBetweenAnimations -= Time.Delta;
        if (_delayBetweenAnimations <= 0) StartDiamonds();
    }

    void PickPanel()
    {
        _currentPanel = (_currentPanel + 1) % order.Length;
        var panel = order[_currentPanel];
        _wiggleComponents = panel.AllBelow<Wiggle2>();
        _minDelay = LeastTime;
        HideSparkles();
        _sparkleSystem = Settings.ParticlesDisabled ? null : panel.Parent?.Find<Particles>("Sparkle System");
        if (_sparkleSystem == null) return;
        _sparkleSystem.Object.Active = true;
        _sparkleSystem.Play();
    }

    void StartDiamonds()
    {
        if (_wiggleComponents.Count == 0 || _speed == 0) return;
        Wiggle2[] diamonds = [.. _wiggleComponents];
        if (diamonds.Length > 1) Utilities.Shuffle(diamonds);
        var start = 0f;
        foreach (var diamond in diamonds)
        {
            var duration = Chance.Range(_minMaxDurationPerDiamond.X, _minMaxDurationPerDiamond.Y);
            diamond.Init(start, duration, _speed);
            start += duration;
            // Some begin before the last one rests.
            start = Chance.Range(0f, 1f) > 0.25f ? start + Chance.Range(_minMaxDurationBetweenDiamonds.X, _minMaxDurationBetweenDiamonds.Y) : start * 0.75f;
        }
    }

    void CheckCompletion()
    {
        _minDelay -= Time.Delta;
        if (_minDelay > 0 || _wiggleComponents.Any(static w => !w.IsDone)) return;
        _sparkleSystem?.Stop();
        if (isWatched) DoDelay(init: true);
    }

    void HideSparkles()
    {
        _sparkleSystem?.Object.Active = false;
        _sparkleSystem = null;
    }
}
