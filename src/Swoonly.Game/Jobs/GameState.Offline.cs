namespace Swoonly.Game;

/// <summary>Time that passed while nobody played is caught up in one step.</summary>
public sealed partial class GameState
{
    static readonly TimeSpan LongestAbsence = TimeSpan.FromDays(7);

    // In seconds. Who only fetched a coffee reads one line; who was away gets the whole report.
    const int ShortestNews = 60;
    const int ShortestReport = 600;

    /// <summary>Seconds behind other windows.</summary>
    const float UnusedAfter = 180;

    Routine? absence;
    double untoldEarnings;

    /// <summary>Where the last absence began.</summary>
    public DateTime SaveDateTime { get; set; }

    /// <summary>Coming back from an ad is no absence.</summary>
    public bool FromAdd2xBoostAd { get; set; }

    /// <summary>A window that nobody has used for a while is as good as put away.</summary>
    void FollowAbsence(bool focused)
    {
        absence?.Stop();
        if (!UniverseReady.Value) return;
        if (focused) MobileNotificationsManager.DoOnApplicationPause(false);
        else absence = Run(SayLater());

        static IEnumerator SayLater()
        {
            yield return Wait.Seconds(UnusedAfter);
            MobileNotificationsManager.DoOnApplicationPause(true);
        }
    }

    protected override void OnPause(bool paused)
    {
        if (!UniverseReady.Value) return;
        MobileNotificationsManager.DoOnApplicationPause(paused);
        // The first tick afterwards counts what happened meanwhile.
        if (!paused) return;
        StoreState(force: true);
        queueSave = false;
        queueCloudSave = true;
        PlayerPrefs.Save();
    }

    public void CalculateOfflineProgress()
    {
        if (!Universe.PES) SafeCalculateOfflineProgress(Time.UtcNow);
        else Utilities.CheckCachedServerTime(valid =>
        {
            if (valid) SafeCalculateOfflineProgress(Utilities.ServerTimeWithOffset);
            else StopSeason();
        });
    }

    public void SafeCalculateOfflineProgress(DateTime now)
    {
        now = now.ToUniversalTime();
        var saved = PlayerPrefs.GetString("GameStateDate");
        if (saved.Length == 0)
        {
            if (!IsOfflinePopupEnabled()) LaunchPromotion();
            return;
        }
        CountAbsence(long.TryParse(saved, CultureInfo.InvariantCulture, out var binary) && binary != 0 ? SavedDate.FromBinary(binary) : now, now);
    }

    /// <param name="since">Where it began.</param>
    /// <param name="now">In UTC.</param>
    void CountAbsence(DateTime since, DateTime now)
    {
        SaveDateTime = since;
        // In UTC: a night in which the clocks change is as long as it is.
        var away = now - SaveDateTime.ToUniversalTime();
        var wallTime = (float)Math.Clamp(away.TotalSeconds, 0, LongestAbsence.TotalSeconds);
        PlayerResources.TotalTime = (int)Math.Min(int.MaxValue, PlayerResources.TotalTime + (long)(wallTime / 60));
        UpdateOfflineProgress(wallTime, GetBoosts(wallTime), OfflineProgress.ProgressReason.Offline);
        lastTime = now;
    }

    /// <summary>The absence with the bought speed, and the part of it that an ad had doubled.</summary>
    public float GetBoosts(float seconds)
    {
        // Boosts end by the server's clock. A season's dates follow it already, those of the main game are the computer's.
        var saved = SaveDateTime.ToUniversalTime() - (Universe.PES ? TimeSpan.Zero : Utilities.TimeOffset);
        var boost = Boost2EndTime == default ? 0 : (float)(Boost2EndTime - saved).TotalSeconds;
        var boosted = boost <= 0 ? 0 : Math.Min(seconds, boost);
        if (boost < seconds) PlayerPrefs.DeleteKey("GameStateBoost2EndTime", isLong: true);
        return boosted > 1 ? seconds * purchasedMultiplier * (1 + boosted / seconds) : seconds * purchasedMultiplier;
    }

    /// <summary>Time that was bought or earned passes for everybody, also for who writes on the phone.</summary>
    public void SkipTime(int seconds, OfflineProgress.ProgressReason reason)
    {
        UpdateOfflineProgress(seconds, seconds, reason);
        Cellphone.TimeSkip(seconds);
    }

    /// <param name="wallTime">How long the player was away.</param>
    /// <param name="dt">Game seconds, before the reset boost.</param>
    /// <param name="reason">What the report calls it.</param>
    public void UpdateOfflineProgress(float wallTime, float dt, OfflineProgress.ProgressReason reason)
    {
        // A report comes next: nobody sees the game stand still for a moment.
        GC.Collect();
        var (cash, skills, hearts) = Totals();
        UpdateProgress(dt, includePurchasedMultiplier: reason is not (OfflineProgress.ProgressReason.Offline or OfflineProgress.ProgressReason.DoubledProgress));
        var after = Totals();
        if (after.Skills > skills) UpdatePanels(UpdateType.Skill);
        // Before the first pay there is nothing to tell.
        var isQuiet = FromAdd2xBoostAd || PlayerResources.TotalIncome == NothingEarned;
        if (reason != OfflineProgress.ProgressReason.Offline || (wallTime >= ShortestReport && !isQuiet))
            Report()?.Init(wallTime, dt, after.Cash - cash, after.Skills - skills, after.Hearts - hearts, reason);
        else
        {
            if (wallTime >= ShortestNews && after.Cash > cash && !isQuiet) TellEarnings(after.Cash - cash);
            LaunchPromotion();
        }

        static (double Cash, long Skills, long Hearts) Totals() => (PlayerResources.Cash, Skills.SumOfSkills, Girl.ActiveGirls.Sum(static g => g?.Hearts ?? 0));
    }

    /// <summary>Several short absences may pass before anybody reads of them: they are one piece of news.</summary>
    void TellEarnings(double cash)
    {
        untoldEarnings = Notifications.TakeBack("text_short_absence") ? untoldEarnings + cash : cash;
        Notifications.AddNotification(Notifications.NotificationType.Message, "text_short_absence", "Meanwhile you earned ${0}", NumberFormatter.ToPrefixedNumber(untoldEarnings, shortHand: true));
    }

    public void UpdateProgress(float dt, bool includePurchasedMultiplier)
    {
        var step = TimeMultiplier.Value * dt;
        if (includePurchasedMultiplier) step *= PurchasedAdMultiplier;
        else if (Universe.PES && Timeline.Value > 0) step *= TimeWarp.GetMultiplier();
        UpdatePanels(Advance(step));
    }

    public void UpdateJobProgress(float dt) => UpdatePanels(Advance(dt * Speed, static u => u is Job2));
    public void UpdateHobbyProgress(float dt) => UpdatePanels(Advance(dt * Speed, static u => u is Hobby2));

    public void UpdateOfflineProgressMoney(double moneyValue, string itemType, string itemId, OfflineProgress.ProgressReason reason = OfflineProgress.ProgressReason.JadeportAdIncreaseMoney)
    {
        var gain = moneyValue - PlayerResources.Cash;
        PlayerResources.PlayerAddCash(gain, itemType, "", itemId);
        PlayerResources.TotalIncome += gain;
        Report()?.Init(0, 0, gain, 0, 0, reason);
    }

    public bool IsOfflinePopupEnabled() => Exists && Popup.IsOpen("Offline Progress");

    /// <summary>Takes back what diamonds bought on jobs and hobbies, and gives them back.</summary>
    public void ReturnDiamonds()
    {
        foreach (var job in Rows<Job2>("Jobs")) job.DisableJob();
        foreach (var hobby in Rows<Hobby2>("Hobbies")) hobby.DisableHobby();
        FreeTime.SetPurchasedTime(0);
        foreach (var hobby in Rows<Hobby2>("Hobbies")) hobby.RemoveMultiplier();
        PurchasedMultiplier = 1;
        QueueSave();
        PlayerResources.Diamonds = Achievements?.CalculateDiamonds() ?? PlayerResources.Diamonds;
    }

    internal OfflineProgress? Report() => Object.Find<OfflineProgress>("Popups/Offline Progress/VerticalLayoutContainer");
}
