namespace Swoonly.Game;

/// <summary>
/// What the save keeps of a chat, and how it is shown again from there. It is stored after every step with the time that is left, so
/// that it goes on whether or not anybody looks.
/// </summary>
public sealed partial class Cellphone
{
    /// <summary>All of the chat anew, in the player's language, and on from there if she can go on.</summary>
    void LoadState(PhoneModel girl)
    {
        ClearBubbles();
        InitGallery();
        currentGirlSeenAd = AdSkipsSeen() > 0;
        lastFrame = Time.UtcNow;
        var wasWaiting = girl.DatePref.GetLong(0) == Waiting;
        if (wasWaiting)
        {
            girl.DatePref.SetLong(Time.UtcNow.ToBinary());
            GameState.currentState?.QueueSave();
        }
        ReplayConversation(girl.WhenStored(), girl.PathPref.GetString(""));
        if (wasWaiting) HideTime();
        ShowProgress();
        ShowAdButton(fromNewMessage: false);
    }

    /// <summary>In another language every bubble has another size.</summary>
    void SayAgain(int language)
    {
        if (CurrentGirl is not { } girl || !IsOpen(Messenger) || inCall) return;
        KeepWait();
        CloseReplies();
        LoadState(girl);
    }

    /// <summary>Shows what was said before, and goes on from there.</summary>
    void ReplayConversation(DateTime lastOpened, string path)
    {
        choices.Clear();
        var next = CurrentGirl!.FirstMessage;
        var remaining = 0;
        var tokens = path.Split('`');
        for (var i = 0; i < tokens.Length && next != null && int.TryParse(tokens[i], out var token) && token != Paused; i++)
        {
            if (token > 0)
            {
                remaining = token;
                break;
            }
            if (next is PhoneModel.PhoneResponse reply)
            {
                if (token is not (FirstReply or SecondReply)) break;
                Answer(reply, token);
            }
            else
            {
                // A call that nobody took rings again.
                if (i == tokens.Length - 1 && (IsHeldBack(next) || IsCall(next))) break;
                ShowEntry(next);
            }
            next = next.NextMessage;
        }
        if (next == null)
        {
            ShowTime(lastOpened);
            EndChat();
            return;
        }
        YieldReply(next);
        if (remaining > 0) Resume(next, remaining, lastOpened);
        // What was due has been shown: from here the next one counts.
        else if (path.Length > 0 && next is not PhoneModel.PhoneResponse) StoreState(IsHeldBack(next));
        ShowTime(remaining > 0 ? Time.UtcNow.AddSeconds(currentTime - next.Time) : lastOpened);
    }

    void Resume(PhoneModel.PhoneMessage next, int remaining, DateTime lastOpened)
    {
        // The script may have become faster since then.
        var wait = Math.Min(remaining, (int)next.Time);
        if (wait > 0) currentTime = Math.Clamp(wait - (Time.UtcNow - lastOpened).TotalSeconds, Soon, next.Time);
    }

    /// <summary>A reply waits without a clock, and the chat keeps the date of the last message. What passes meanwhile counts with the next frame.</summary>
    void KeepWait()
    {
        if (message is not (null or PhoneModel.PhoneResponse)) StoreState(IsHeldBack(message));
    }

    /// <summary>Writes the open chat into the save.</summary>
    /// <param name="endOfFling">It has ended, or the next conversation can't take place yet.</param>
    void StoreState(bool endOfFling)
    {
        if (CurrentGirl is not { } girl) return;
        girl.DatePref.SetLong(Time.UtcNow.ToBinary());
        girl.PathPref.Set(PhoneModel.PhonePrefs.Of([.. choices, endOfFling ? Paused : (int)Math.Ceiling(Math.Max(0, currentTime))]));
        GameState.currentState?.QueueSave();
        GameState.currentState?.CheckCellphoneUnlock();
        if (girl.Id == PhoneModel.Vedova) GameState.GetGirlScreen()?.UnlockGirls();
    }

    /// <summary>A bought skip lets every chat count faster. The open one follows when it is opened again.</summary>
    public static void TimeSkip(int seconds)
    {
        foreach (var contact in Universe.CellphoneGirls.Values)
            if (contact.DatePref.GetLong(0) is not (0 or Waiting) and var date) contact.DatePref.SetLong(SavedDate.FromBinary(date).AddSeconds(-seconds).ToBinary());
    }

    /// <summary>Lets the player read a finished chat from the start.</summary>
    public void ResetCurrentGirl()
    {
        if (CurrentGirl is not { } girl) return;
        choices.Clear();
        currentTime = 0;
        StoreState(endOfFling: false);
        Object.Show(Messenger + "/Reset Fling", false);
        Open(girl);
    }
}
