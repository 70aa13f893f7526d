namespace Swoonly.Game;

/// <summary>How the row shows all that.</summary>
public sealed partial class Job2
{
    const float CoinInterval = 0.25f;

    static readonly Color AtTop = new(0, 1, 55 / 255f);

    Text? moneyText;
    Text? timeText;
    Text? jobTitle;
    Text? remainingText;
    Image? progressImage;
    Image? icon;
    Particles? particles;
    float timeSinceParticles;
    int shownSeconds = -1;

    protected override void OnStart()
    {
        Join();
        FindChildren();
        particles = Object.Find<Particles>("Money System");
        if (Scenes.Find("Canvas/Top UI/Money Attractor") is { } counter) Object.Find<ParticleLayer>("Money System")?.SetMagnetPoint(counter);
        UpdateRequirements();
        Translations.CurrentLanguage.Follow(ChangeLanguage);
        if (Level == 0 && !IsActive && currentTime == 0) CheckLock();
        UpdateInfo();
        ColourBar();
        ShowState();
    }

    protected override void OnFrame()
    {
        if (IsActive)
        {
            ShowProgress();
            reminderTime = 0;
            timeSinceParticles += Time.Delta;
        }
        else if (reminderTime > 0)
        {
            reminderTime = Math.Max(0, reminderTime - Time.Delta);
            if (reminderTime == 0) ClearRemaining();
        }
        if (IsNew && Object.Get<RowLook>() is { IsSeen: true }) CelebrateUnlock();
    }

    public void FindChildren()
    {
        if (moneyText != null) return;
        moneyText = Object.Find<Text>("Pay/Salary Text");
        timeText = Object.Find<Text>("Pay/Time Text");
        jobTitle = Object.Find<Text>("Title Text");
        remainingText = Object.Find<Text>("Remaining Time Text");
        progressImage = Object.Find<Image>("Progress Bar/Fill");
        icon = Object.Find<Image>("Icon");
    }

    public void UpdateInfo()
    {
        FindChildren();
        if (moneyText == null || timeText == null || jobTitle == null || Data == null) return;
        moneyText.Value = Translations.Number(Current.Income * (Gilded ? GildedMultipler : 1));
        timeText.Value = $"x{Current.TimeBlocks}";
        var title = locked ? Translations.GetTranslation("everything_else_6_0", "Requirements:") : Translations.TranslateJob(JobType, Level + 1);
        jobTitle.Value = $"{Translations.ShortLevel(Level + 1)} {Translations.TranslateJob(JobType, 0)} - {title}";
    }

    public void EnableStripe()
    {
        if (progressImage == null) return;
        if (progressImage.Stripes == null)
        {
            ClearRemaining();
            progressImage.Fill = 1;
        }
        progressImage.Stripes = Viewer?.Stripe ?? 0;
    }

    public void DisableStripe() => progressImage?.Stripes = null;

    void ShowProgress()
    {
        if (progressImage == null) return;
        if (IsQuick)
        {
            EnableStripe();
            return;
        }
        DisableStripe();
        progressImage.Fill = currentTime / Current.TimeToComplete;
        var left = (Current.TimeToComplete - currentTime) / GameState.Speed;
        var whole = (int)MathF.Round(left, MidpointRounding.ToEven);
        if (whole == shownSeconds || remainingText == null) return;
        shownSeconds = whole;
        remainingText.Value = Translations.TimerOf(whole < 60 ? $"{whole}s" : $"{whole / 60}m {whole % 60}s");
    }

    void ClearRemaining()
    {
        shownSeconds = -1;
        remainingText?.Value = "";
    }

    void ColourBar() => progressImage?.Tint = Level == MaxLevel ? AtTop : Color.White;

    void ShowWorking()
    {
        ShowState();
        Object.Get<RowLook>()?.LetSignGo();
        icon?.Sprite = PlayIcon;
    }

    void ShowStopped()
    {
        ClearRemaining();
        DisableStripe();
        ShowState();
        Object.Get<RowLook>()?.KeepSign();
    }

    /// <summary>A job that nobody ever tried invites; one that was stopped rests.</summary>
    public bool HasBegun => IsActive || Experience > 0 || Level > 0 || currentTime > 0;

    /// <summary>It has opened, and nobody has seen it since.</summary>
    internal bool IsNew => !locked && !playedUnlockParticles && currentTime == 0;

    void ShowState()
    {
        Object.Get<RowLook>()?.Show(locked ? RowLook.State.Locked : !IsActive && HasBegun ? RowLook.State.Stopped : Gilded ? RowLook.State.Gilded : RowLook.State.Working);
        if (icon != null && !IsActive) icon.Sprite = HasBegun ? PauseIcon : BeginIcon;
        if (Object.Find("Diamond") is { } offer && !locked) offer.Active = HasBegun || Gilded;
        if (progressImage != null && !IsActive) progressImage.Fill = Current.TimeToComplete > 0 ? currentTime / Current.TimeToComplete : 0;
    }

    void ShowGilded()
    {
        if (Object.Find("Diamond") is { } offer) Object.Get<RowLook>()?.ShowGild(offer, Gilded ? GildedMultipler : null, popup => popup.Init(this));
        ShowState();
    }

    void BurstCoins()
    {
        if (particles == null || timeSinceParticles <= CoinInterval || Settings.ParticlesDisabled || !Object.IsShown || !Object.IsInView) return;
        // They fly above everything. The guide wants them seen, other popups want to be read.
        if (Popup.IsAnyOpen && !Popup.IsOpen("Intro Tutorial")) return;
        particles.Play();
        Utilities.PlaySound(Audio.AudioFile.Coins);
        timeSinceParticles = 0;
    }

    void CelebrateUnlock()
    {
        playedUnlockParticles = true;
        RowLook.Celebrate(Object);
        if (!ActiveJobs.Exists(static j => j.IsNew)) GameState.HideJobsNotification();
        Utilities.SendAnalytic(Utilities.AnalyticType.Unlock, JobType.ToFriendlyString());
        // Who never tries it has still seen it.
        StoreState();
    }

    void ChangeLanguage(int _)
    {
        WriteRequirements();
        UpdateInfo();
    }
}
