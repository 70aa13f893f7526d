namespace Swoonly.Engine;

/// <summary>Objects that are destroyed after a while.</summary>
sealed class LaterList
{
    readonly List<(SceneObject Object, double Due)> waiting = [];

    public void Add(SceneObject o, float seconds) => waiting.Add((o, Time.SinceStart + seconds));

    public void Frame()
    {
        for (var i = waiting.Count - 1; i >= 0; i--)
        {
            var (o, due) = waiting[i];
            if (due > Time.SinceStart) continue;
            waiting.RemoveAt(i);
            o.Destroy();
        }
    }
}
