namespace Swoonly.Game.Tests;

/// <summary>What is on the screen, and names under which the same things are found again in another run.</summary>
static class Places
{
    public static IEnumerable<SceneObject> Shown() => Scenes.All.SelectMany(static s => s.Roots).SelectMany(Below);

    static IEnumerable<SceneObject> Below(SceneObject o) => o.IsShown ? o.Children.SelectMany(Below).Prepend(o) : [];

    /// <summary>A path that tells equal names apart.</summary>
    public static string IdOf(SceneObject o) => $"{(o.Parent == null ? "" : IdOf(o.Parent) + "/")}{(o.Parent?.Children ?? o.Scene.Roots).Index().First(c => c.Item == o).Index}:{o.Name.Replace('/', ' ')}";

    public static SceneObject? Find(string id)
    {
        IEnumerable<SceneObject> among = Scenes.All.SelectMany(static s => s.Roots);
        SceneObject? at = null;
        foreach (var step in id.Split('/'))
        {
            var name = step[(step.IndexOf(':', StringComparison.Ordinal) + 1)..];
            var same = among.Where(c => c.Name.Replace('/', ' ') == name).ToList();
            at = same.Count < 2 ? same.FirstOrDefault() : among.ElementAtOrDefault(int.Parse(step[..step.IndexOf(':', StringComparison.Ordinal)], CultureInfo.InvariantCulture));
            if (at == null) return null;
            among = at.Children;
        }
        return at;
    }
}
