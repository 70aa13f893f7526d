namespace Swoonly.Engine;

/// <summary>A scene on its way. With <see cref="Hold"/> it is built to 0.9 and waits there; none of its callbacks has run yet.</summary>
public sealed class SceneLoad : IWait
{
    const float Built = 0.9f;

    // A title screen goes on moving while the main scene is built behind it.
    readonly WorkSlice slice = new(TimeSpan.FromMilliseconds(4));
    readonly string name;
    SceneBuilder? builder;
    int quarters;
    bool begun;

    internal SceneLoad(string name, bool replaces)
    {
        this.name = name;
        Replaces = replaces;
    }

    public bool Hold { get; set; }
    public float Progress { get; private set; }
    public bool Done { get; private set; }

    /// <summary>All of it is there. A load that is done without that has failed.</summary>
    public bool IsBuilt => builder is { IsFinished: true };

    /// <summary>The loaded scene; stays null when the load failed.</summary>
    public Scene? Scene { get; private set; }

    internal bool Replaces { get; }
    internal bool IsReady => !Done && !Hold && IsBuilt;

    internal void Advance()
    {
        if (!begun)
        {
            begun = true;
            var assets = Host.Current.Assets;
            Host.Current.Work.Run(() => Hold ? SceneFiles.Read(name).Prepare(assets) : SceneFiles.Read(name), plan => builder = new SceneBuilder(plan, name), Fail);
        }
        if (Done || builder is not { IsFinished: false } || TidiedUp()) return;
        try
        {
            slice.Begin();
            // Without a title to keep moving there is nothing to wait for.
            while (!builder.IsFinished && !(Hold && slice.IsOver)) builder.Step();
            Progress = Built * builder.Progress;
        }
        catch (Exception e)
        {
            Fail(e);
        }
    }

    /// <summary>
    /// Left alone, the garbage collector comes once in the middle of it all and stops the title for 10 ms. After every quarter of
    /// the scene it needs 2, in a frame that builds nothing.
    /// </summary>
    bool TidiedUp()
    {
        if (!Hold || (int)(builder!.Progress * 4) == quarters) return false;
        quarters++;
        GC.Collect(0);
        return true;
    }

    internal Scene Take() => builder!.Scene;

    internal void Finished(Scene scene)
    {
        Scene = scene;
        Progress = 1;
        Done = true;
    }

    void Fail(Exception e)
    {
        Done = true;
        if (e is SceneFileException mistake) SceneFiles.Report(mistake);
        else Log.Exception(e, $"loading scene {name}");
    }
}
