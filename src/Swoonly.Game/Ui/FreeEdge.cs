namespace Swoonly.Game;

/// <summary>Finds a place at the edge of the screen where nothing is read or pressed, and no card lies.</summary>
public static class FreeEdge
{
    const float Step = 40;

    /// <summary>Bars with words of their own lie above and below.</summary>
    const float Above = 200;
    const float Below = 190;

    /// <summary>From the middle of that edge upwards and downwards, then the other edge.</summary>
    /// <param name="size">What wants to stand there.</param>
    /// <param name="scales">How large it may be, the best first.</param>
    /// <param name="right">The edge that it would like best.</param>
    /// <returns>The middle of the place on the canvas; null when there is none.</returns>
    public static (Vector2 At, float Scale)? Find(Vector2 size, IEnumerable<float> scales, bool right)
    {
        var taken = Taken(cardsToo: true);
        foreach (var scale in scales)
            if (Find(taken, size * scale, right) is { } at) return (at, scale);
        return null;
    }

    static Vector2? Find(List<Box> taken, Vector2 size, bool right)
    {
        var room = Screen.Canvas / 2;
        var (low, high) = (-room.Y + Below + size.Y / 2, room.Y - Above - size.Y / 2);
        foreach (var side in right ? [1f, -1f] : new[] { -1f, 1f })
            for (var away = 0f; away <= room.Y; away += Step)
                foreach (var y in new[] { away, -away })
                {
                    var at = new Vector2(side * (room.X - size.X / 2), y);
                    if (y >= low && y <= high && !taken.Exists(thing => thing.Meets(at, size))) return at;
                }
        return null;
    }

    /// <summary>Whether nothing that can be read or pressed lies there.</summary>
    /// <param name="at">The middle.</param>
    /// <param name="size">Of the place.</param>
    /// <param name="cardsToo">Nor a card with pictures of its own.</param>
    public static bool IsFree(Vector2 at, Vector2 size, bool cardsToo = false) => !Taken(cardsToo).Exists(thing => thing.Meets(at, size));

    static List<Box> Taken(bool cardsToo) =>
    [
        .. (GameState.currentState?.Object.AllBelow<Component>(hiddenToo: false) ?? [])
            .Where(thing => thing.IsRunning && (IsRead(thing) || (cardsToo && thing is Image { IsFrame: true })) && thing.Object.GetAbove<ToastPlace>() == null).Select(static thing => Box.Of(thing.Object)),
    ];

    /// <summary>Or pressed. What catches every click beside something else is as large as the screen.</summary>
    static bool IsRead(Component thing) =>
        thing is Text { Value.Length: > 0 } || (thing is Button && thing.Object.Height < Screen.Canvas.Y / 3 && thing.Object.Get<VEzaraAnimator>() == null);

    readonly record struct Box(Vector2 Low, Vector2 High)
    {
        public static Box Of(SceneObject o)
        {
            var corners = o.WorldCorners;
            return new(corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max));
        }

        public bool Meets(Vector2 at, Vector2 size) =>
            at.X - size.X / 2 < High.X && at.X + size.X / 2 > Low.X && at.Y - size.Y / 2 < High.Y && at.Y + size.Y / 2 > Low.Y;
    }
}
