namespace Swoonly.Game;

/// <summary>The little fairy who brings a surprise offer: she flies about the screen and waits at its edge until she is tapped.</summary>
public sealed class VEzaraAnimator : Component
{
    const float Arrived = 0.95f;
    const float LookAround = 0.5f;

    /// <summary>How much of her is seen where words are everywhere.</summary>
    const float Peek = 0.4f;

    /// <summary>Half the width of the room in which the ways are drawn.</summary>
    const float Room = 1080;

    /// <summary>What is said and pressed lies in the lower half of the screen.</summary>
    static readonly Vector2 AboveButtons = new(0, 280);

    static readonly Vector2[][] MovementPaths =
    [
        [new(0, 465), new(319, 639), new(0, 0), new(-821, 147)],
        [new(0, 465), new(319, 639), new(-248, -327), new(834, 169)],
        [new(-279, -379), new(0, 465), new(279, -458), new(806, -533)],
        [new(0, 465), new(-148, -597), new(0, 0), new(-815, -472)],
    ];

    Vector2 _futureStartingPoint;
    bool hasSetOff;
    bool hasArrived;

    /// <summary>Who is to be tapped.</summary>
    public SceneObject VEzaraChibi => Object;

    public void InitVEzaraChibiAnimation()
    {
        Object.Active = true;
        Run(MoveVEzaraAround());
    }

    IEnumerator MoveVEzaraAround()
    {
        if (Object.Get<SpringPosition>() is not { } spring) yield break;
        hasSetOff = hasArrived = false;
        Appear();
        // Not through a question, and not across a date.
        while (!Turn.IsFree) yield return null;
        hasSetOff = true;
        spring.Clamp = false;
        var path = MovementPaths[Chance.Range(0, MovementPaths.Length)];
        _futureStartingPoint = path[^1];
        foreach (var point in path)
        {
            // She may fly past every point but the last.
            var isLast = point == path[^1];
            if (isLast) spring.Clamp = true;
            spring.SetGoal(isLast ? Place(point.X > 0) : OnScreen(point), SpringPosition.Target.Local, resetVelocity: false);
            do yield return null;
            while (spring.Progress <= Arrived);
        }
        hasArrived = true;
        while (true)
        {
            var at = spring.Object.Position;
            if (!FreeEdge.IsFree(at, Object.Size)) spring.SetGoal(Place(at.X > 0), SpringPosition.Target.Local, resetVelocity: false);
            yield return Wait.Seconds(LookAround);
        }
    }

    /// <summary>She waits where she hides no word; else she only peeks in.</summary>
    Vector2 Place(bool right)
    {
        if (FreeEdge.Find(Object.Size, right) is { } free) return free;
        var seen = Object.Size with { X = Peek * Object.Width };
        var peeks = FreeEdge.Find(seen, right, besideButtons: true) ?? new(right ? 1 : -1, AboveButtons.Y);
        return peeks with { X = Math.Sign(peeks.X) * (Screen.Canvas.X / 2 + (0.5f - Peek) * Object.Width) };
    }

    protected override void OnFrame() => Appear();

    /// <summary>A story is told without her, and on her way she must not catch what was meant for something below her.</summary>
    void Appear()
    {
        if (Object.Get<Group>() is not { } group) return;
        var isSeen = hasSetOff && !StoryTime.IsOn;
        group.Alpha = isSeen ? 1 : 0;
        group.TakesPointer = hasArrived && isSeen && Object.Get<SpringPosition>() is { Complete: true };
    }

    protected override void OnDisabled()
    {
        if (Object.Get<SpringPosition>() is not { } spring) return;
        spring.SetGoal(OnScreen(_futureStartingPoint), SpringPosition.Target.Local, resetVelocity: false);
        spring.ForceComplete();
    }

    static Vector2 OnScreen(Vector2 point) => point * (Screen.Canvas.X / 2 / Room) + AboveButtons;
}
