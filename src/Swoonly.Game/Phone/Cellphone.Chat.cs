namespace Swoonly.Game;

/// <summary>The open chat. Every entry arrives its own time after the one before it.</summary>
public sealed partial class Cellphone
{
    const int Paused = PhoneModel.PhonePrefs.Paused;
    const int FirstReply = PhoneModel.PhonePrefs.FirstReply;
    const int SecondReply = PhoneModel.PhonePrefs.SecondReply;

    /// <summary>Nothing counts: there is no chat, it has ended, or it waits for a reply.</summary>
    const double Still = -1;

    /// <summary>Somebody calls.</summary>
    const int Ringing = -3;

    /// <summary>What was due while nobody looked comes with the next frame.</summary>
    const double Soon = 0.01;

    /// <summary>She is seen typing in the last seconds.</summary>
    const double TypingTime = 4;

    /// <summary>A pause in talking, not a wait: nobody needs a clock for it.</summary>
    const double ShortestWait = 10;

    /// <summary>Nobody should pay for a minute.</summary>
    const double ShortestSold = 60;

    readonly List<int> choices = [];
    PhoneModel.PhoneMessage? message;
    double currentTime = Still;
    DateTime lastFrame;

    /// <summary>What the player waits for in the open chat.</summary>
    public static PhoneModel.PhoneMessage? NextQueuedMessage { get; private set; }

    /// <summary>Seconds until the next message; 0 when none is on its way.</summary>
    public double TimeLeft => message is null or PhoneModel.PhoneResponse ? 0 : Math.Max(0, currentTime);

    public void Open(PhoneModel girl)
    {
        StopRoutines();
        DisposeGirl();
        CurrentGirl = girl;
        Utilities.PlaySound(Audio.AudioFile.Select);
        UpdateIcons();
        Object.Write(Messenger + "/Top/Name", () => Translations.GetCellphoneName(girl));
        Run(Opening(girl));
    }

    IEnumerator Opening(PhoneModel girl)
    {
        yield return LoadAssetBundle();
        // The player may not want to download her pictures now. The chat waits as it is.
        if (currentBundle == null)
        {
            DisposeGirl();
            yield break;
        }
        LoadState(girl);
        EnableMessenger();
    }

    protected override void OnFrame()
    {
        // Frames are short even after a night in which the computer slept; the clock is not.
        var passed = (Time.UtcNow - lastFrame).TotalSeconds;
        lastFrame = Time.UtcNow;
        if (CurrentGirl == null) RefreshList();
        else if (message == null) LookWhetherSheCanGoOn(CurrentGirl);
        if (message == null) return;
        if (IsHeldBack(message))
        {
            WaitForConversation();
            return;
        }
        UpdateCall();
        if (currentTime < 0 || message is PhoneModel.PhoneResponse) return;
        // A call waits while nobody can hear it.
        currentTime = Math.Max(0, currentTime - (passed >= 0 && !inCall ? passed : Time.Delta));
        if (currentTime == 0) Deliver(message);
        else
        {
            ShowWait(message);
            ShowAdButton(fromNewMessage: false);
        }
    }

    protected override void OnPause(bool paused)
    {
        if (paused) KeepWait();
    }

    /// <summary>Whether something else has to happen before the two can talk about this.</summary>
    static bool IsHeldBack(PhoneModel.PhoneMessage next) => next.NewConversation && !HasConversation(next.Girl.Id, next.ConversationId);

    void WaitForConversation()
    {
        if (CurrentGirl!.DatePref.GetLong(0) != Waiting)
        {
            CurrentGirl.DatePref.SetLong(Waiting);
            GameState.currentState?.QueueSave();
        }
        message = null;
        currentTime = Still;
        HideWait();
        ShowProgress();
        AddRequirement();
        AddVoteBlock();
    }

    /// <summary>It may happen while the player is reading that it has to.</summary>
    void LookWhetherSheCanGoOn(PhoneModel girl)
    {
        if (currentBundle == null || girl.DatePref.GetLong(0) != Waiting) return;
        if (girl.NextStored is not { } next || !HasConversation(girl.Id, next.ConversationId)) return;
        LoadState(girl);
    }

    void Deliver(PhoneModel.PhoneMessage entry)
    {
        HideWait();
        var room = typing?.Height ?? 0;
        RemoveTyping();
        ShowEntry(entry)?.Get<BubbleArrival>()?.Begin(Vector2.Zero, room);
        if (CurrentGirl is not { } girl) return;
        entry.PlayAudio(girl, UsesAlternate(entry) ? "K" : "D", TextOf(entry));
        GoOn(entry);
        if (message?.IsPhoneCall(girl) != true) Utilities.PlaySound(Audio.AudioFile.PhoneBubble);
        ShowAdButton(fromNewMessage: true);
        if (entry is PhoneModel.PhoneImage) UpdateIcons();
    }

    /// <summary>From an entry that was shown or answered to the next one. Nothing is lost from here on.</summary>
    void GoOn(PhoneModel.PhoneMessage entry)
    {
        AnalyticsManager.OnPhoneFlingUpdate(CurrentGirl!.Id, entry.Id);
        ShowTime(Time.UtcNow);
        if (entry.NextMessage is { } next) YieldReply(next);
        else
        {
            message = null;
            currentTime = Still;
        }
        StoreState(entry.NextMessage == null || IsHeldBack(entry.NextMessage));
        if (entry.NextMessage == null) EndChat();
        // At once: a frame later the whole chat would jump up and down again.
        if (message is { } held && IsHeldBack(held)) WaitForConversation();
        else ShowProgress();
    }

    /// <summary>Prepares what comes next: a wait, a call, or a choice.</summary>
    void YieldReply(PhoneModel.PhoneMessage next)
    {
        message = next;
        NextQueuedMessage = next;
        currentTime = next is PhoneModel.PhoneResponse ? 0 : next.Time;
        OfferReply(next as PhoneModel.PhoneResponse);
        if (IsCall(next)) ShowIncomingCall();
    }

    void EndChat()
    {
        message = null;
        currentTime = Still;
        HideWait();
        Object.Show(Messenger + "/Call", false);
        AddResetBlock();
        AddVoteBlock();
    }

    public void Debug_SkipMessage()
    {
        if (currentTime > 0) currentTime = 0;
    }

    /// <summary>Closes the chat. It was stored with its last step.</summary>
    void DisposeGirl()
    {
        CurrentGirl = null;
        message = null;
        NextQueuedMessage = null;
        currentTime = Still;
        imageIndex = 0;
        inCall = false;
        ReleaseBundle();
        choices.Clear();
        ClearBubbles();
        CloseReplies();
        HideWait();
        Object.Show(Messenger + "/Incoming Call", false);
        Object.Show(Messenger + "/Call", false);
        Object.Show(Messenger + "/Status Bar/Skip Wait Ad", false);
    }
}
