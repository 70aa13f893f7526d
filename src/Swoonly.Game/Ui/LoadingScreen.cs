namespace Swoonly.Game;

/// <summary>One bar for any number of loads. It leaves when all of them are done.</summary>
public sealed class LoadingScreen : Component
{
    public struct LoadProgress
    {
        public float Current;

        /// <summary>0: does not count any more.</summary>
        public float Max;
        public bool Done;
    }

    readonly List<LoadProgress> _load = [];
    float _maxLoad;
    bool _dirty;

    public Text? ProgressText { get; set; }
    public ValueSlider? ProgressSlider { get; set; }
    public Signal OnComplete { get; } = new();

    /// <returns>The id of the load, until the screen is hidden.</returns>
    public int AddLoad(float max)
    {
        if (max <= 0) throw new ArgumentException("Max load must be greater than zero");
        _load.Add(new() { Max = max });
        _maxLoad += max;
        _dirty = true;
        return _load.Count - 1;
    }

    public void UpdateLoad(int id, float current) => Change(id, (ref load) =>
    {
        if (load.Max != 0 && current <= load.Max) load.Current = current;
    });

    public void CompleteLoad(int id) => Change(id, static (ref load) => load.Done = true);
    public void RemoveLoad(int id) => Change(id, static (ref load) => load.Max = 0);

    protected override void OnFrame()
    {
        if (!_dirty) return;
        _dirty = false;
        var counted = _load.Where(static l => l.Max != 0);
        var share = _maxLoad == 0 ? 1 : counted.Sum(static l => l.Current) / _maxLoad;
        ProgressSlider?.SetQuietly(share);
        ProgressText?.Value = string.Format(Translations.CultureContext, "{0:P1}", share);
        if (!counted.All(static l => l.Done)) return;
        OnComplete.Raise();
        Object.Active = false;
    }

    protected override void OnDisabled()
    {
        _load.Clear();
        _maxLoad = 0;
        _dirty = false;
    }

    delegate void Changing(ref LoadProgress load);

    // A load may end after the screen was hidden and has forgotten it.
    void Change(int id, Changing change)
    {
        if (id < 0 || id >= _load.Count) return;
        var load = _load[id];
        change(ref load);
        _load[id] = load;
        _dirty = true;
    }
}
