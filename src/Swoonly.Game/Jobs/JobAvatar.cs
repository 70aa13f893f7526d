namespace Swoonly.Game;

/// <summary>The picture above the job list, with what the job pays.</summary>
public sealed class JobAvatar : Component
{
    public delegate void OnInactiveHandler();

    const long MostExperienceInFull = 999_999_999;

    /// <summary>Bars a second.</summary>
    const float StripeSpeed = 0.1f;
    const int StripesOnBar = 16;

    readonly ReactiveProperty<double> payoutProperty = new(-1);
    readonly ReactiveProperty<double> promotionProperty = new(-1);

    /// <summary>A level may pass within one moment, and leave nothing of the next one.</summary>
    readonly ReactiveProperty<(int Level, long Experience)> experienceProperty = new((-1, -1));
    readonly TwoFrames frames = new();
    float _stripe;

    public static event OnInactiveHandler OnInactive { add => ListenerList.Add(ref inactive, value); remove => ListenerList.Remove(ref inactive, value); }
    static OnInactiveHandler? inactive;

    public Image? Avatar { get; set; }
    public Image? PromotionBar { get; set; }
    public Text? PromotionPayout { get; set; }
    public Text? PromotionText { get; set; }
    public Text? TitleText { get; set; }
    public Text? PayoutText { get; set; }
    public SceneObject? PromotionIndicator { get; set; }
    public SceneObject? PayoutContainer { get; set; }

    /// <summary>Stands on the card while nobody works.</summary>
    public SceneObject? Idle { get; set; }
    public Sprite? Idle1 { get; set; }
    public Sprite? Idle2 { get; set; }

    public ReactiveProperty<Job2?> ActiveJob { get; } = new();

    /// <summary>A phone's back key undoes the last click. Escape leaves the page: one press too many must not end the work.</summary>
    public Job2? LastToggledJob { get; set; }

    /// <summary>How far the stripes of quick jobs are on their way to the next one's place. All move together.</summary>
    public float Stripe => _stripe * StripesOnBar % 1;

    internal static void StartRun() => inactive = null;

    protected override void OnStart()
    {
        payoutProperty.Follow(ShowPayout);
        promotionProperty.Follow(ShowPromotion);
        experienceProperty.Follow(ShowExperience);
        ActiveJob.Follow(ShowJob);
        Translations.CurrentLanguage.Follow(ChangeLanguage);
    }

    protected override void OnEnabled()
    {
        if (ActiveJob.Value is { } job) experienceProperty.Force((job.Level, job.Experience));
    }

    protected override void OnDisabled()
    {
        LastToggledJob = null;
        ListenerList.Living(ref inactive)?.Invoke();
    }

    protected override void OnFrame()
    {
        var job = ActiveJob.Value;
        frames.Show(Avatar, job?.JobSprite1, job?.JobSprite2, Idle1, Idle2);
        _stripe = (_stripe + StripeSpeed * Time.Delta) % 1;
        if (job == null) return;
        experienceProperty.Value = (job.Level, job.Level == job.MaxLevel ? -1 : job.Experience);
        // It depends on the level, on what is gilded and bought, and on ads that end.
        ShowPay(job);
    }

    public void BackButtonToggleJob()
    {
        if (Keys.Held(Key.Back) && LastToggledJob is { } job && (job == ActiveJob.Value || job.HasEnoughFreeTime())) job.OnJobClicked();
        else BackButtonController.Current?.Pop(fromBackButton: true);
    }

    void ShowPayout(double perSecond)
    {
        PayoutText?.Value = perSecond == 0 ? "" : Translations.Format("text_money_per_second", "${0} Per Second", NumberFormatter.ToPrefixedNumber(perSecond, shortHand: true));
    }

    void ShowPromotion(double gain)
    {
        if (PromotionPayout != null)
            PromotionPayout.Value = gain == 0
                ? ""
                : Translations.Format("text_money_plus_per_second", "+${0} Per Second", gain <= 1 ? 1 : NumberFormatter.ToPrefixedNumber(gain, shortHand: true));
    }

    void ShowExperience((int Level, long Experience) reached)
    {
        if (ActiveJob.Value is not { } job) return;
        var (done, needed) = (reached.Experience, job.ExperienceToLevel);
        var isTop = job.ExperiencePayout == -1;
        PromotionText?.Value = isTop ? Translations.GetTranslation("everything_else_19_1", "Max Level!") : Translations.Progress(done, needed, MostExperienceInFull);
        var part = (float)done / needed;
        PromotionBar?.Fill = isTop || !(part >= 0 && part <= 1) ? 1 : part;
    }

    void ShowPay(Job2 job)
    {
        var factor = GameState.Speed * (job.Gilded ? Job2.GildedMultipler : 1);
        promotionProperty.Value = job.Level == job.MaxLevel ? 0 : job.IncomeDiff * factor;
        payoutProperty.Value = job.IncomePerSecond * factor;
    }

    void ShowJob(Job2? job)
    {
        frames.Restart();
        PromotionIndicator?.Active = job != null;
        PayoutContainer?.Active = job != null;
        Viewers.ShowGilding(Object, "Job Viewer", "JobViewer Overlay", job?.Object.Find<Button>("Diamond"), isGilded: job?.Gilded == true);
        var invites = job == null && !Job2.ActiveJobs.Exists(static j => j.HasBegun);
        Idle?.Active = invites;
        TitleText?.Object.Active = !invites;
        if (job == null)
        {
            TitleText?.Value = "Zzzz";
            payoutProperty.Value = 0;
            return;
        }
        job.LoadSprites();
        TitleText?.Value = Translations.InCapitals(Translations.TranslateJob(job.JobType, 0));
        ShowPay(job);
        experienceProperty.Force((job.Level, job.Experience));
    }

    void ChangeLanguage(int _)
    {
        ActiveJob.Force(ActiveJob.Value);
        payoutProperty.Force(payoutProperty.Value);
        promotionProperty.Force(promotionProperty.Value);
    }
}
