namespace Swoonly.Game;

/// <summary>Finds a place at the edge of the screen where nothing is read or pressed.</summary>
public static class FreeEdge
{
    const float Step = 40;

    /// <summary>Bars with words of their own lie above and below.</summary>
    const float Above = 200;
    const float Below = 190;

    /// <summary>From the middle of that edge upwards and downwards, then the other edge.</summary>
    /// <param name="size">What wants to stand there.</param>
    /// <param name="right">The edge that it would like best.</param>
    /// <param name="besideButtons">Words may be hidden, and rows that can be pressed beside it: it only must not be taken for a button.</param>
    /// <returns>The middle of the place on the canvas; null when there is none.</returns>
    public static Vector2? Find(Vector2 size, bool right, bool besideButtons = false)
    {
        var taken = besideButtons ? [.. Buttons().Where(static button => button.Width < Screen.Canvas.X / 2).Select(Box.Of)] : Taken();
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

    /// <summary>Whether something that can be read or pressed lies there.</summary>
    public static bool IsFree(Vector2 at, Vector2 size) => !Taken().Exists(thing => thing.Meets(at, size));

    static List<Box> Taken() =>
    [
        .. (GameState.currentState?.Object.AllBelow<Text>() ?? []).Where(static text => text is { IsRunning: true, Value.Length: > 0 } && text.Object.GetAbove<ToastPlace>() == null).Select(static text => Box.Of(text.Object)),
        .. Buttons().Select(Box.Of),
    ];

    static IEnumerable<SceneObject> Buttons() => (GameState.currentState?.Object.AllBelow<Button>() ?? [])
        .Where(static button => button.IsRunning && button.Object.Get<VEzaraAnimator>() == null && button.Object.Height < Screen.Canvas.Y / 3).Select(static button => button.Object);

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
