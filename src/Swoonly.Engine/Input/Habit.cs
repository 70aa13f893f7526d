using System.Numerics;

namespace Swoonly.Engine;

/// <summary>
/// Clicks that are no answer to what lies under the pointer now. Who clicks twice means what the first click hit, and not what that one
/// has brought there. And whoever clicks on one thing again and again, such as the next line of a story, clicks once too often: the
/// thing is gone, and the last click would press what lay below it.
/// </summary>
sealed class Habit
{
    /// <summary>In seconds: by then the player has seen that it is gone, and means what lies there now.</summary>
    const double Lasts = 1.5;

    /// <summary>The same in frames, where a slow computer needs longer to let it fade.</summary>
    const int Fades = 6;

    /// <summary>In seconds: so long a double click takes, and a third click by an impatient hand.</summary>
    const double Double = 0.5;

    /// <summary>How far a hand slips meanwhile, in canvas units.</summary>
    const float Slip = 60;

    /// <summary>Weak: it must not keep a scene that is gone.</summary>
    WeakReference<SceneObject>? clicked;

    bool isHabit;
    Vector2 place;
    double since = double.NegativeInfinity;

    /// <summary>Whose picture is the first to show what the last click has done.</summary>
    int shownIn;

    public void Follow(SceneObject next, Vector2 at)
    {
        isHabit = IsClicked(next);
        if (!isHabit) clicked = new(next);
        (place, since, shownIn) = (at, Time.RealSinceStart, Time.Frame);
    }

    /// <summary>A press at this place is still meant for what is gone.</summary>
    public bool Misses(Vector2 at) => isHabit && (Time.RealSinceStart - since < Lasts || Time.Frame < shownIn + Fades) && IsNear(at) && !(clicked!.TryGetTarget(out var before) && before.IsShown);

    /// <summary>A click that the system takes for the second half of another one doesn't mean this.</summary>
    public bool IsDouble(SceneObject? next) => Time.RealSinceStart - since < Double && !MayRepeat(next);

    /// <summary>A click that came while the last picture was being drawn doesn't mean this, since nobody could see it. A slow computer may draw for longer than the player waits.</summary>
    public bool IsBlind(Vector2 at, SceneObject? next) => next?.Get<Button>() is { IsUnseen: true } || (Time.Frame <= shownIn + 1 && IsNear(at) && !MayRepeat(next));

    bool MayRepeat(SceneObject? next) => IsClicked(next) && next!.Get<Button>() is not { IsSwitch: true };
    bool IsClicked(SceneObject? next) => next != null && clicked != null && clicked.TryGetTarget(out var before) && before == next;
    bool IsNear(Vector2 at) => Vector2.Distance(at, place) < Slip;
}
