namespace Swoonly.Engine;

/// <summary>The open scenes of a host, and the loads under way.</summary>
sealed class SceneSet
{
    readonly List<Scene> open = [];
    readonly List<SceneLoad> loads = [];

    public SceneSet() => LastingScene.Activate();

    /// <summary>Objects that outlive every scene change. They are drawn above all scenes.</summary>
    public Scene LastingScene { get; } = new("lasting");

    /// <summary>Oldest first: a scene that was added lies below those that were already there.</summary>
    public IReadOnlyList<Scene> Open => open;

    /// <summary>The newest first, which is also the order in which objects are looked up.</summary>
    public IEnumerable<Scene> Newest => Enumerable.Reverse(open.ToArray());

    public Scene Current => open.Count > 0 ? open[^1] : LastingScene;

    /// <summary>What is open is about to be replaced. Nobody can operate it any more: a second click would do everything twice.</summary>
    public bool IsLeaving => loads.Exists(static l => l is { Replaces: true, Hold: false, Done: false });

    public SceneLoad Start(string name, bool replace, bool hold)
    {
        var load = new SceneLoad(name, replace) { Hold = hold };
        loads.Add(load);
        return load;
    }

    public void BeginFrame()
    {
        foreach (var load in loads.ToArray())
        {
            load.Advance();
            if (load.IsReady) Activate(load);
            if (load.Done) loads.Remove(load);
            // A window with nothing in it can't even say why.
            if (load is { Done: true, Scene: null } && open.Count + loads.Count == 0) App.Quit();
        }
    }

    void Activate(SceneLoad load)
    {
        var scene = load.Take();
        if (load.Replaces)
        {
            foreach (var old in Newest) Remove(old);
            Time.Scale = 1;
            Host.Current.Mixer.SceneReplaced();
        }
        open.Add(scene);
        Host.Current.Clock.SceneActivated();
        scene.Activate();
        load.Finished(scene);
    }

    public void Remove(Scene scene)
    {
        if (!open.Remove(scene)) return;
        scene.Destroy();
        Changes.Tree();
    }
}
