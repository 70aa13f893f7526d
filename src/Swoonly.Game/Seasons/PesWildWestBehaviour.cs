namespace Swoonly.Game;

/// <summary>Tumbleweeds cross the street whenever somebody is called on, and now and then by themselves.</summary>
public sealed class PesWildWestBehaviour : Component
{
    const float BehindTheEdge = 150;

    /// <summary>The ground where neither the girls' list nor the bottom bar is seen.</summary>
    const float NoGround = -200;

    Girls? _girls;
    SceneObject? _last;
    Routine? _periodicRoutine;

    public SceneObject? _tumbleWeedPrefab { get; set; }

    // How many come together, and the seconds between them.
    public int _minTumbleweeds { get; set; } = 1;
    public int _maxTumbleweeds { get; set; } = 4;
    public float _minSpawnDelay { get; set; } = 0.15f;
    public float _maxSpawnDelay { get; set; } = 0.6f;

    // Seconds until the first ones come by themselves, and from then on.
    public bool _enablePeriodicSpawning { get; set; } = true;
    public float _initialPeriodicDelayMin { get; set; } = 30;
    public float _initialPeriodicDelayMax { get; set; } = 60;
    public float _minPeriodicInterval { get; set; } = 45;
    public float _maxPeriodicInterval { get; set; } = 180;

    public bool _triggerOnGirlSelected { get; set; } = true;
    public float _girlSelectedSpawnChance { get; set; } = 1;

    /// <summary>Its upper edge is the ground.</summary>
    public SceneObject? _targetGroundRect { get; set; }

    /// <summary>Holds those that roll; the street that passes every panel, when nobody names another place.</summary>
    public SceneObject? _spawnParent { get; set; }

    public void SpawnTumbleweed()
    {
        if (_tumbleWeedPrefab == null)
        {
            Log.Warning("[PesWildWestBehaviour] Cannot spawn tumbleweed: _tumbleWeedPrefab is not assigned.");
            return;
        }
        if (!Settings.ParticlesDisabled) Run(SpawnBurst(Chance.Range(_minTumbleweeds, _maxTumbleweeds + 1)));
    }

    public void HandleGirlSelected(Girl girl)
    {
        if (_triggerOnGirlSelected && Chance.Range(0f, 1f) <= _girlSelectedSpawnChance) SpawnTumbleweed();
    }

    protected override void OnStart() => Run(Begin());

    IEnumerator Begin()
    {
        while ((_girls = GameState.GetGirlScreen()) == null) yield return null;
        if (_triggerOnGirlSelected) _girls.OnGirlSelected.Add(HandleGirlSelected);
        if (_enablePeriodicSpawning) _periodicRoutine = Run(SpawnNowAndThen());
    }

    protected override void OnDestroyed()
    {
        _girls?.OnGirlSelected.Remove(HandleGirlSelected);
        _periodicRoutine?.Stop();
    }

    IEnumerator SpawnNowAndThen()
    {
        yield return Wait.Seconds(Chance.Range(_initialPeriodicDelayMin, _initialPeriodicDelayMax));
        while (true)
        {
            SpawnTumbleweed();
            yield return Wait.Seconds(Chance.Range(_minPeriodicInterval, _maxPeriodicInterval));
        }
    }

    /// <summary>One is a joke, four of them hide what somebody says.</summary>
    bool IsTooMuch => _last is { Exists: true } && _girls?.InteractionBox is { Object.IsShown: true };

    IEnumerator SpawnBurst(int count)
    {
        for (; count > 0; count--)
        {
            if (!IsTooMuch) SpawnOne();
            if (count > 1) yield return Wait.Seconds(Chance.Range(_minSpawnDelay, _maxSpawnDelay));
        }
    }

    void SpawnOne()
    {
        if (_tumbleWeedPrefab == null || (_spawnParent ??= GameState.FindChild("Street") ?? GameState.currentState?.Object) is not { } parent) return;
        var ground = _targetGroundRect ?? Scenes.Find("Girl List", shownOnly: true) ?? Scenes.Find("Bottom UI", shownOnly: true);
        var y = ground == null ? NoGround : parent.ToLocal(ground.WorldCorners[1]).Y;
        var weed = _last = _tumbleWeedPrefab.CopyTo(parent);
        (weed.Get<Tumbleweed>() ?? weed.Add<Tumbleweed>()).Initialize(new(parent.Width / 2 + BehindTheEdge, y));
    }
}
