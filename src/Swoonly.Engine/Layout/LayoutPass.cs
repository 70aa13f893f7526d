namespace Swoonly.Engine;

/// <summary>Settles everything that is shown, once per frame and only after a change.</summary>
sealed class LayoutPass
{
    int seen = -1;

    public void Run()
    {
        // Placing children is a change of places itself, so the count is taken again until it stands still.
        for (var round = 0; round < 3 && seen != Changes.OfPlaces + Changes.OfTrees; round++)
        {
            seen = Changes.OfPlaces + Changes.OfTrees;
            foreach (var scene in Host.Current.Scenes.Open.ToArray()) Settle(scene);
            Settle(Host.Current.Scenes.LastingScene);
        }
    }

    static void Settle(Scene scene)
    {
        foreach (var root in scene.RootArray) SettleShown(root);
    }

    static void SettleShown(SceneObject o)
    {
        if (!o.IsShown) return;
        o.SettleOwn();
        foreach (var child in o.ChildArray) SettleShown(child);
    }

    public static void SettleTree(SceneObject o)
    {
        o.Settle();
        foreach (var child in o.ChildArray) SettleTree(child);
    }
}
