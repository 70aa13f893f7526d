namespace Swoonly.Game;

/// <summary>Who speaks to the player without having been asked, the most urgent first.</summary>
public enum Speaker
{
    /// <summary>The game can't go on as it is.</summary>
    Warning,

    /// <summary>What the time away has brought.</summary>
    Report,

    /// <summary>What a season leaves behind: last words, and prizes that nobody has claimed.</summary>
    Farewell,
    Lesson,

    // From here on they wait until the player has played for a while.
    Question,

    // What else there is. One of these is enough for a visit, and what ends soon goes before what can always be had.
    Vote,
    Season,
    Event,
    Offer,
}

/// <summary>
/// One speaks at a time: <c>yield return Turn.Of(Speaker.Offer)</c> before opening anything that the player didn't ask for. What the
/// player has opened comes first, nothing interrupts a story, and of all who wait the most urgent goes next.
/// </summary>
public static class Turn
{
    // In seconds.
    const int PlayBeforeQuestion = 60;
    const int LongestLook = 30;
    const float HandsOff = 1.5f;
    const int NewVisitAfter = 600;
    const float LongestWatch = 20;

    /// <summary>The most urgent of those who ask in this frame, and of those who asked in the one before: only that one is complete.</summary>
    static (int Frame, Speaker First) asking, before;

    static DateTime lastTouch;
    static double played;
    static bool hasInvited;
    static bool wasFree;

    /// <summary>The player does something in this frame.</summary>
    public static bool IsTouched => Pointer.Touch != null || Pointer.IsTurned || Keys.AnyHeld;

    /// <summary>What moves for its own sake rests after a while without a touch: by then it was seen, or nobody is there.</summary>
    /// <param name="untouched">In seconds. Whoever moves keeps it, begins with 0 and asks in every frame.</param>
    public static bool IsWatched(ref float untouched)
    {
        untouched = IsTouched ? 0 : untouched + Time.Delta;
        return untouched < LongestWatch;
    }

    /// <summary>Nothing lies over the game, and nobody is talking.</summary>
    public static bool IsFree => GameState.UniverseReady.Value && !StoryTime.IsOn && !Popup.IsGameCovered;

    /// <summary>Nobody is greeted by a question or an offer: the first lessons are over, and the game was played for a while. The hand rests, so that nobody taps on what has just come.</summary>
    static bool IsSettled => IntroScreen.TutorialState >= IntroScreen.State.HobbiesActive && played >= PlayBeforeQuestion && (Time.UtcNow - lastTouch).TotalSeconds is >= HandsOff and <= LongestLook;

    /// <summary>He reads what somebody writes, or chooses in the store. Only what can't wait calls him away.</summary>
    static bool IsBusy => GameState.GetCellphone() is { Object.IsShown: true } || GameState.GetStore() is { Object.IsShown: true };

    internal static void StartRun() => (asking, before, lastTouch, played, hasInvited, wasFree) = (default, default, default, 0, false, false);

    /// <param name="speaker">Who asks.</param>
    /// <param name="calm">Seconds without anything over the game before he begins.</param>
    public static IWait Of(Speaker speaker, float calm = 0)
    {
        var since = Time.SinceStart;
        return Wait.Until(() =>
        {
            if (!IsFree) since = Time.SinceStart;
            return Time.SinceStart - since >= calm && IsUp(speaker);
        });
    }

    /// <summary>Measures the visit, frame by frame. To answer popups is not to play.</summary>
    internal static void FollowPlayer()
    {
        var pause = (Time.UtcNow - lastTouch).TotalSeconds;
        if (!IsTouched) return;
        lastTouch = Time.UtcNow;
        if (pause is < 0 or > NewVisitAfter) (played, hasInvited) = (0, false);
        else if (IsFree) played += Math.Min(pause, LongestLook);
    }

    /// <summary>Belongs at the end of a frame: whatever it opens lies there by then, and a tap may come while it is still being drawn.</summary>
    internal static void FollowNews()
    {
        var isFree = IsFree;
        // Something lies over the game now, and no touch has brought it there.
        if (wasFree && !isFree && (Time.UtcNow - lastTouch).TotalSeconds > Pointer.Reaction) Pointer.Ignore();
        wasFree = isFree;
    }

    /// <summary>The minute of play begins anew: after a purchase, a lesson or an arrival nobody is asked for more.</summary>
    internal static void PlayFirst() => played = 0;

    /// <summary>Everybody asks again in each frame, so that nobody waits for somebody who has left.</summary>
    static bool IsUp(Speaker speaker)
    {
        if (asking.Frame != Time.Frame) (before, asking) = (asking, (Time.Frame, speaker));
        else if (speaker < asking.First) asking.First = speaker;
        if (before != (Time.Frame - 1, speaker) || !IsFree || (speaker > Speaker.Farewell && IsBusy)) return false;
        if (speaker < Speaker.Question) return true;
        var isInvitation = speaker > Speaker.Question;
        // Who tests the game has no time to play first.
        if ((!IsSettled || (isInvitation && hasInvited)) && !KorvaneIntegration.IsTestDevice) return false;
        hasInvited |= isInvitation;
        played = 0;
        return true;
    }
}
