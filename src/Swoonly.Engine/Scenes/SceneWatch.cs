namespace Swoonly.Engine;

/// <summary>Shows the open scene anew whenever one of its files is saved, for people who edit them beside the running game.</summary>
public sealed class SceneWatch : IDisposable
{
    // Editors write a file in several steps.
    static readonly TimeSpan Settle = TimeSpan.FromMilliseconds(200);

    readonly FileSystemWatcher watcher;
    readonly Timer reload;

    public SceneWatch(string folder)
    {
        reload = new Timer(_ => App.Post(Reload));
        watcher = new FileSystemWatcher(folder, "*.xml") { IncludeSubdirectories = true, EnableRaisingEvents = true };
        watcher.Changed += (_, _) => reload.Change(Settle, Timeout.InfiniteTimeSpan);
        watcher.Renamed += (_, _) => reload.Change(Settle, Timeout.InfiniteTimeSpan);
    }

    static void Reload()
    {
        Host.Current.Assets.Templates.ReadAgain();
        Scenes.Load(Scenes.Current.Name);
    }

    public void Dispose()
    {
        watcher.Dispose();
        reload.Dispose();
    }
}
