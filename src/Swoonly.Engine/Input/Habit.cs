using System.Numerics;

namespace Swoonly.Engine;

/// <summary>
/// Whoever clicks on one thing again and again, such as the next line of a story, clicks once too often: the thing is gone, and the
/// last click would press what lay below it.
/// </summary>
sealed class Habit
{
    /// <summary>In seconds: by then the player has seen that it is gone, and means what lies there now.</summary>
    const double Lasts = 1.5;

    /// <summary>How far a hand slips meanwhile, in canvas units.</summary>
    const float Slip = 60;

    /// <summary>Weak: it must not keep a scene that is gone.</summary>
    WeakReference<SceneObject>? clicked;

    bool isHabit;
    Vector2 place;
    double since;

    public void Follow(SceneObject next, Vector2 at)
    {
        isHabit = clicked != null && clicked.TryGetTarget(out var before) && before == next;
        if (!isHabit) clicked = new(next);
        (place, since) = (at, Time.RealSinceStart);
    }

    /// <summary>A press at this place is still meant for what is gone.</summary>
    public bool Misses(Vector2 at) => isHabit && Time.RealSinceStart - since < Lasts && Vector2.Distance(at, place) < Slip && !(clicked!.TryGetTarget(out var before) && before.IsShown);
}
