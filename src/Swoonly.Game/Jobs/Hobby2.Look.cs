namespace Swoonly.Game;

/// <summary>How the row shows all that.</summary>
public sealed partial class Hobby2
{
    const float SmallestStep = 0.005f;

    Image? progressBar;
    Text? remainingText;
    Text? levelText;
    Image? icon;
    long lastRemaining = -1;

    protected override void OnStart()
    {
        Join();
        FindChildren();
        ShowLevel(Level.Value);
        Translations.CurrentLanguage.Follow(UpdateText);
        ShowGilded();
        ShowState();
    }

    protected override void OnFrame()
    {
        if (isActive)
        {
            var done = (float)(currentTime / BaseTime);
            if (progressBar != null && MathF.Abs(done - progressBar.Fill) > SmallestStep) progressBar.Fill = done;
            reminderTime = 0;
        }
        if (IsNew && Object.Get<RowLook>() is { IsSeen: true }) CelebrateUnlock();
        if (reminderTime > 0)
        {
            reminderTime = Math.Max(0, reminderTime - Time.Delta);
            if (reminderTime == 0) ClearRemaining();
        }
        else if (!locked && Level.Value < MaxLevel) ShowRemaining();
    }

    /// <summary>A stopped hobby shows what its next level would take.</summary>
    void ShowRemaining()
    {
        var speed = (Gilded ? GildedSpeed : 1) * GameState.Speed;
        var remaining = (long)((BaseTime - currentTime) / speed);
        if (remaining == lastRemaining || remainingText == null) return;
        lastRemaining = remaining;
        remainingText.Value = GetTime(remaining);
    }

    public static string GetTime(long seconds) => Translations.TimerOf(seconds switch
    {
        < 0 => "",
        < 60 => $"{seconds}s",
        < 3600 => $"{seconds / 60}m {seconds % 60}s",
        < 90000 => $"{seconds / 3600}h {seconds / 60 % 60}m {seconds % 60}s",
        _ => $"{seconds / 86400}d {seconds / 3600 % 24}h {seconds / 60 % 60}m",
    });

    public void UpdateText() => UpdateText(0);

    void UpdateText(int _)
    {
        lastRemaining = -1;
        if (Data == null) return;
        Object.Write("Hobby Title Text", Translations.GetHobbyTitle(Data.Id));
        Object.Write("Stat Payout Text", "+ " + Translations.InSentence(Translations.TranslateSkill(Data.Id)));
        Object.Write("Stat Payout Text/Time/Text", $"x{Data.TimeBlocks}");
    }

    void FindChildren()
    {
        remainingText ??= Object.Find<Text>("Remaining Time Text");
        levelText ??= Object.Find<Text>("Level Text");
        progressBar ??= Object.Find<Image>("Progress Bar");
        icon ??= Object.Find<Image>("Icon");
    }

    void ShowLevel(int level) => levelText?.Value = level.ToString(CultureInfo.InvariantCulture);

    /// <summary>A hobby that nobody ever tried invites; one that was stopped rests.</summary>
    public bool HasBegun => isActive || Level.Value > 0 || currentTime > 0;

    /// <summary>It has opened, and nobody has seen it since.</summary>
    internal bool IsNew => !locked && !playedUnlockParticles;

    void ShowState()
    {
        FindChildren();
        var isLearned = Level.Value >= MaxLevel;
        Object.Get<RowLook>()?.Show(locked ? RowLook.State.Locked : isLearned ? RowLook.State.Learned : !isActive && HasBegun ? RowLook.State.Stopped : Gilded ? RowLook.State.Gilded : RowLook.State.Working);
        icon?.Sprite = isLearned ? Checkbox : isActive ? PlayIcon : HasBegun ? PauseIcon : BeginIcon;
        remainingText?.Object.Active = !isLearned && !locked;
        Object.Show("Stat Payout Text/Time", !isLearned && !locked);
        Object.Show("Opens", locked);
        Object.Show("Progress Background", !locked);
        progressBar?.Fill = isLearned ? 1 : (float)(currentTime / BaseTime);
        Object.Show("Learned", isLearned);
    }

    void ShowGilded()
    {
        if (Object.Find("Plus Button") is { } offer) Object.Get<RowLook>()?.ShowGild(offer, Gilded ? GildedSpeed : null, popup => popup.Init(this));
    }

    void ClearRemaining()
    {
        lastRemaining = -1;
        remainingText?.Value = "";
    }

    void CelebrateUnlock()
    {
        playedUnlockParticles = true;
        RowLook.Celebrate(Object);
        if (!ActiveHobbies.Exists(static h => h.IsNew)) GameState.HideHobbyNotification();
        Utilities.SendAnalytic(Utilities.AnalyticType.Unlock, Name);
    }
}
