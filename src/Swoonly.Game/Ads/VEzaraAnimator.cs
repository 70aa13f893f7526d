namespace Swoonly.Game;

/// <summary>The little fairy who brings a surprise offer: she flies about the screen and waits at its edge until she is tapped.</summary>
public sealed class VEzaraAnimator : Component
{
    const float Arrived = 0.95f;
    const float LookAround = 0.5f;

    /// <summary>She makes herself small where the whole of her finds no room.</summary>
    static readonly float[] Sizes = [1, 0.62f, 0.45f];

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

    /// <summary>Stories, questions and sheets do without her: she would lie on their cross until she has found another place.</summary>
    public bool IsSeen => hasSetOff && Turn.IsFree && Object.IsInView;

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
        // Not through a question, not across a date, and not to a page that has no room for her.
        while (!Turn.IsFree || Place(right: true) == null) yield return Wait.Seconds(LookAround);
        hasSetOff = true;
        var path = MovementPaths[Chance.Range(0, MovementPaths.Length)];
        _futureStartingPoint = path[^1];
        foreach (var point in path)
        {
            // She may fly past every point but the last.
            spring.Clamp = point == path[^1];
            if (spring.Clamp) Settle(point.X > 0);
            else spring.SetGoal(OnScreen(point), SpringPosition.Target.Local, resetVelocity: false);
            do yield return null;
            while (spring.Progress <= Arrived);
        }
        hasArrived = true;
        while (true)
        {
            if (!Object.IsInView || !FreeEdge.IsFree(Object.Position, Object.Size * Object.Scale, cardsToo: true)) Settle(Object.Position.X > 0);
            var (page, next) = (PanelScript.Page, Time.SinceStart + LookAround);
            yield return Wait.Until(() => PanelScript.Page != page || Time.SinceStart >= next);
        }
    }

    /// <summary>Where she hides neither a word nor a button; out of sight until there is such a place.</summary>
    void Settle(bool right)
    {
        var (at, size) = Place(right) ?? (new((right ? 1 : -1) * (Screen.Canvas.X + Object.Width) / 2, Object.Position.Y), Object.Scale.X);
        Object.Get<SpringPosition>()?.SetGoal(at, SpringPosition.Target.Local, resetVelocity: false);
        Object.Get<SpringScale>()?.SetGoal(new(size), resetVelocity: false);
    }

    (Vector2 At, float Size)? Place(bool right) => FreeEdge.Find(Object.Size, Sizes, right);

    protected override void OnFrame() => Appear();

    /// <summary>On her way she must not catch what was meant for something below her.</summary>
    void Appear()
    {
        if (Object.Get<Group>() is not { } group) return;
        group.Alpha = IsSeen ? 1 : 0;
        group.TakesPointer = hasArrived && IsSeen && Object.Get<SpringPosition>() is { Complete: true };
    }

    protected override void OnDisabled()
    {
        if (Object.Get<SpringPosition>() is not { } spring) return;
        spring.SetGoal(OnScreen(_futureStartingPoint), SpringPosition.Target.Local, resetVelocity: false);
        spring.ForceComplete();
    }

    static Vector2 OnScreen(Vector2 point) => point * (Screen.Canvas.X / 2 / Room) + AboveButtons;
}
