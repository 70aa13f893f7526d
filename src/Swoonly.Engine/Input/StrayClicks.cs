using System.Numerics;

namespace Swoonly.Engine;

/// <summary>
/// Clicks that are no answer to what lies under the pointer now. What came unasked is not what a hand on its way means. Who clicks twice
/// means what the first click hit, and not what that one has brought there. And whoever clicks on one thing again and again, such as the
/// next line of a story, clicks once too often: the thing is gone, and the last click would press what lay below it. A slow computer
/// shows all that later than the hand expects, so a click also answers nothing that was still being drawn.
/// </summary>
sealed class StrayClicks
{
    /// <summary>In seconds: by then the player has seen that it is gone, and means what lies there now.</summary>
    const double Lasts = 1.5;

    /// <summary>The same in frames, where a slow computer needs longer to let it fade.</summary>
    const int Fades = 6;

    /// <summary>In seconds: so long a double click takes, and a third click by an impatient hand.</summary>
    const double Double = 0.5;

    /// <summary>How far a hand slips meanwhile, in canvas units.</summary>
    const float Slip = 60;

    /// <summary>Something has come unasked, and the picture that shows it was not seen yet.</summary>
    bool isUnseen;

    double ignoresUntil = double.NegativeInfinity;

    /// <summary>Weak: it must not keep a scene that is gone.</summary>
    WeakReference<SceneObject>? clicked;

    bool isHabit;
    Vector2 place;
    double since = double.NegativeInfinity;

    /// <summary>Whose picture is the first to show what the last click has done.</summary>
    int shownIn;

    /// <summary>Whatever is pressed now, it's no answer.</summary>
    public bool IsIgnoring => isUnseen || Time.RealSinceStart < ignoresUntil;

    public void Ignore() => isUnseen = true;

    /// <summary>The last picture is seen, and only now can a hand react: a slow computer may need longer for it than the player for a tap.</summary>
    public void Frame()
    {
        if (isUnseen) (isUnseen, ignoresUntil) = (false, Time.RealSinceStart + Pointer.Reaction);
    }

    public void Follow(SceneObject next, Vector2 at)
    {
        isHabit = IsClicked(next);
        if (!isHabit) clicked = new(next);
        (place, since, shownIn) = (at, Time.RealSinceStart, Time.Frame);
    }

    /// <summary>Whether a press at this place means nothing that lies there now.</summary>
    public bool Misses(Vector2 at) =>
        IsIgnoring || (isHabit && (Time.RealSinceStart - since < Lasts || Time.Frame < shownIn + Fades) && IsNear(at) && !(clicked!.TryGetTarget(out var before) && before.IsShown));

    /// <summary>Whether a click there doesn't mean this.</summary>
    /// <param name="at">Where.</param>
    /// <param name="next">What it would click.</param>
    /// <param name="isRepeated">The system takes it for the second half of a double click.</param>
    /// <param name="isEarly">It came while the last picture was being drawn.</param>
    public bool Misses(Vector2 at, SceneObject? next, bool isRepeated, bool isEarly) =>
        (isEarly && next?.Get<Button>() is { IsUnseen: true })
        || (((isRepeated && Time.RealSinceStart - since < Patience(next)) || (isEarly && Time.Frame <= shownIn + 1)) && IsNear(at) && !MayFollow(next));

    /// <summary>So long a hand that goes on clicking means what it has hit first. What is final waits until it must have seen the question.</summary>
    static double Patience(SceneObject? next) => next?.Get<Button>() is { IsFinal: true } ? Lasts : Double;

    /// <summary>While the clicked thing still lies in its place, a quick hand that presses the one beside it means that.</summary>
    bool MayFollow(SceneObject? next) => IsClicked(next) ? next!.Get<Button>() is not { IsSwitch: true } : IsClicked(Host.Current.Input.ClickableAt(place));
    bool IsClicked(SceneObject? next) => next != null && clicked != null && clicked.TryGetTarget(out var before) && before == next;
    bool IsNear(Vector2 at) => Vector2.Distance(at, place) < Slip;
}
