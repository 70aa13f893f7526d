namespace Swoonly.Engine;

/// <summary>Short movements of widgets. Who rests is not in the list, so a screen of a hundred buttons costs nothing.</summary>
sealed class Animated
{
    readonly List<(Component Owner, Func<bool> Step)> moving = [];

    /// <summary>Calls the step in every frame until it answers false.</summary>
    public static void Start(Component owner, Func<bool> step)
    {
        var list = Host.Current.Animated.moving;
        if (!list.Exists(m => m.Owner == owner)) list.Add((owner, step));
    }

    public void Frame()
    {
        for (var i = moving.Count - 1; i >= 0; i--)
            if (!moving[i].Owner.IsRunning || !moving[i].Step()) moving.RemoveAt(i);
    }
}
