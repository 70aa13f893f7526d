namespace Swoonly.Engine;

/// <summary>
/// How many frames a second are needed at this moment. What answers the player's hand is as smooth as the display can be: a list that
/// is thrown, a page that comes. What moves by itself needs less, and somebody who only breathes next to nothing.
/// </summary>
sealed class Pace(Host host, Shake shake)
{
    const int Calm = 10;

    /// <summary>The most for what moves by itself.</summary>
    const int Smooth = 100;

    const double AnswerTime = 1;
    const double CalmAfter = 0.5;

    /// <summary>A clock that counts a second is no movement: only what changes again so soon wants more frames.</summary>
    const double Moves = 0.15;

    double moved = double.NegativeInfinity;
    double changed = double.NegativeInfinity;
    int livelyChanges;

    static double Now => Time.RealSinceStart;

    public bool IsCalm => Rate <= Calm;

    public int Rate
    {
        get
        {
            if (host.App.IsPaused) return 1;
            var most = Screen.TargetRate;
            if (host.Screen.IsMeasured || host.Input.IsHeld || Now - host.Input.LastUse < AnswerTime) return most;
            if (Now - moved > CalmAfter && !shake.HasMoved && !host.Input.HasNews && !host.Work.HasNews) return Math.Min(Calm, most);
            // Every second or third frame of the display: any other number would come unevenly.
            return most / (int)Math.Ceiling((double)most / Smooth);
        }
    }

    /// <summary>Belongs after every frame that looks different from the one before.</summary>
    public void NoteChange()
    {
        var lively = Changes.All - Changes.OfBreath;
        if (lively == livelyChanges) return;
        livelyChanges = lively;
        if (Now - changed < Moves) moved = Now;
        changed = Now;
    }
}
