namespace Swoonly.Game;

/// <summary>The counters of the whole game, in and out of the save store.</summary>
public sealed partial class GameState
{
    const string PendingKey = "GameStatePendingMultiplier";

    bool startCounting;
    float elapsedTime;
    float boostedElapsedTime;
    bool normalizedAdDates;

    public DateTime TimeSkip2EndTime { get; set; }
    public DateTime IncreaseIncome2EndTime { get; set; }
    public DateTime PhoneFlingAdCooldownTime { get; set; }

    /// <summary>What the next reset adds to the boost.</summary>
    public static ReactiveProperty<float> PendingPrestige { get; } = new();

    /// <summary>Also what one buys who skips the reset.</summary>
    internal static float BoostAfterReset => Math.Min(HighestBoost, TimeMultiplier.Value + Math.Max(0, PendingPrestige.Value));

    /// <summary>Levels and achievements pay into it. Some are earned while the game starts, before the save was read.</summary>
    public static void AddPrestige(float more)
    {
        PendingPrestige.Value += more;
        if (!UniverseReady.Value) PlayerPrefs.SetFloat(PendingKey, PlayerPrefs.GetFloat(PendingKey) + more);
    }

    /// <summary>Into the memory of the save store; somebody else writes that to the disk.</summary>
    public void StoreState(bool force)
    {
        if (!UniverseReady.Value || (!force && Time.Frame % 60 != 0)) return;
        PlayerPrefs.SetString("GameStateBuild", BuildDetails, ignorePes: true);
        PlayerPrefs.SetString("GameStateTotalIncome", Whole(PlayerResources.TotalIncome));
        StoreMoney(PlayerResources.Cash);
        StoreDiamonds(PlayerResources.Diamonds);
        StoreDate();
        PlayerPrefs.SetInt("GameStateDateCount", PlayerResources.DateCount);
        PlayerPrefs.SetInt("GameStateGiftCount", PlayerResources.GiftCount);
        PlayerPrefs.SetLong("GameStateHeartCount", PlayerResources.HeartCount);
        PlayerPrefs.SetInt("GameStatePokeCount", PlayerResources.PokeCount);
        PlayerPrefs.SetFloat("GameStateSeconds", seconds);
        PlayerPrefs.SetInt("GameStateTotalTime", PlayerResources.TotalTime);
        PlayerPrefs.SetFloat(PendingKey, PendingPrestige.Value);
        if (KorvaneIntegration.IsTestDevice && Universe.PES) StoreStopwatch();
        PlayerPrefs.SetLong("GameStateBoost2EndTime", Boost2EndTime.ToBinary());
        PlayerPrefs.SetLong("GameStateTimeSkip2EndTime", TimeSkip2EndTime.ToBinary());
        PlayerPrefs.SetLong("GameStateIncreaseIncome2EndTime", IncreaseIncome2EndTime.ToBinary());
        PlayerPrefs.SetLong("GameStatePhoneFlingAdCooldownTime", PhoneFlingAdCooldownTime.ToBinary());
        if (Universe.PES) Object.Find<Goals>("Goals")?.NoteReached();
        Skills.StoreState();
        foreach (var updateable in FrameUpdates) updateable.SaveCurrentTime();
        AnalyticsManager.SaveState();
    }

    void StoreDate()
    {
        // Up to the last tick everything is counted. Before the first one a season does not know the time yet: the date before it stays.
        if (!Universe.PES || lastTime != NotYet) StoreDate(lastTime == NotYet ? Time.UtcNow : lastTime);
        var now = Binary(Time.UtcNow);
        PlayerPrefs.SetString("GameStateDateUTC", now);
        // While a season is played the main game's date stands still. This tells how old the whole save is.
        PlayerPrefs.SetString("GameStateDateUTC", now, ignorePes: true);
    }

    /// <param name="now">In UTC: from here the next start counts what happened meanwhile. Null: nothing did.</param>
    internal static void StoreDate(DateTime? now) => PlayerPrefs.SetString("GameStateDate", now is { } date ? Binary(date.ToLocalTime()) : "0");

    internal static void StoreMoney(double cash) => PlayerPrefs.SetString("GameStateMoney", Whole(cash));

    /// <param name="count">In a season its own money, unless they wait at home.</param>
    /// <param name="atHome">The real ones, also while a season is played.</param>
    internal static void StoreDiamonds(int count, bool atHome = false) => PlayerPrefs.SetInt("GameStateDiamonds", count, ignorePes: atHome);

    internal void LoadState()
    {
        if (!Initialized) return;
        currentState ??= this;
        Job2.AvailableJobs = 0;
        PlayerResources.Diamonds = PlayerPrefs.GetInt("GameStateDiamonds");
        PlayerResources.Cash = LoadNumber("GameStateMoney", PlayerResources.Cash);
        PlayerResources.TotalIncome = LoadNumber("GameStateTotalIncome", PlayerResources.TotalIncome);
        UnlockedHobbies = unlockedHobbies = PlayerPrefs.GetInt("GameStateHobbies");
        PlayerResources.DateCount = PlayerPrefs.GetInt("GameStateDateCount");
        PlayerResources.GiftCount = PlayerPrefs.GetInt("GameStateGiftCount");
        PlayerResources.HeartCount = PlayerPrefs.GetLong("GameStateHeartCount");
        PlayerResources.PokeCount = PlayerPrefs.GetInt("GameStatePokeCount");
        seconds = Math.Clamp(PlayerPrefs.GetFloat("GameStateSeconds"), 0, 60);
        PlayerResources.TotalTime = Math.Max(0, PlayerPrefs.GetInt("GameStateTotalTime"));
        PurchasedMultiplier = (int)MathF.Round(PlayerPrefs.GetFloat("GameStatePurchasedMultiplier", 1), MidpointRounding.ToEven);
        PendingPrestige.Value = Math.Max(0, PlayerPrefs.GetFloat(PendingKey));
        LoadStopwatch();
        KorvaneInventory.LoadPhoneNumbers();
        Boost2EndTime = LoadDate("GameStateBoost2EndTime");
        TimeSkip2EndTime = LoadDate("GameStateTimeSkip2EndTime");
        IncreaseIncome2EndTime = LoadDate("GameStateIncreaseIncome2EndTime");
        PhoneFlingAdCooldownTime = LoadDate("GameStatePhoneFlingAdCooldownTime");
        foreach (var job in Rows<Job2>("Jobs")) job.LoadState();
        var index = 0;
        foreach (var hobby in Rows<Hobby2>("Hobbies"))
        {
            hobby.LoadState();
            if (index < UnlockedHobbies || Skills.SkillLevel[index] > 0) hobby.Unlock(spawnParticles: false);
            index++;
        }
        CheckAchievements();
    }

    /// <summary>Ends that a wrong clock put too far away come back to where they can be.</summary>
    public void NormalizeAdEndDates()
    {
        if (normalizedAdDates) return;
        normalizedAdDates = true;
        var now = Utilities.ServerTimeWithOffset;
        var ads = KorvaneIntegration.AdsConfig;
        Boost2EndTime = GetNormalizedDateTime(now, Boost2EndTime, TimeSpan.FromMinutes(ads.BoostMaxInMinutes));
        TimeSkip2EndTime = GetNormalizedDateTime(now, TimeSkip2EndTime, TimeSpan.FromMinutes(ads.SkipCooldownInMin));
        IncreaseIncome2EndTime = GetNormalizedDateTime(now, IncreaseIncome2EndTime, TimeSpan.FromHours(ads.IncreaseMoneyCooldownInHours));
        PhoneFlingAdCooldownTime = GetNormalizedDateTime(now, PhoneFlingAdCooldownTime, TimeSpan.FromHours(1));
    }

    public static DateTime GetNormalizedDateTime(DateTime currentTime, DateTime targetTime, TimeSpan maxAllowedTimeSpan) =>
        targetTime > currentTime + maxAllowedTimeSpan ? currentTime + maxAllowedTimeSpan : targetTime;

    internal IEnumerable<T> Rows<T>(string panel) where T : class =>
        (Object.Find($"{panel}/Scroll View/Content Panel")?.Children ?? []).Select(static r => r.Get<T>()).OfType<T>();

    static DateTime LoadDate(string key) => SavedDate.FromBinary(PlayerPrefs.GetLong(key));

    // One damaged number must not take the other one with it.
    static double LoadNumber(string key, double otherwise)
    {
        var text = PlayerPrefs.GetString(key, "0");
        if (double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number)) return number;
        Utilities.SendAnalytic(Utilities.AnalyticType.Exception, $"{key} constructor found no number and contained {text}");
        return otherwise;
    }

    static string Whole(double number) => number.ToString("F0", CultureInfo.InvariantCulture);
    static string Binary(DateTime date) => date.ToBinary().ToString(CultureInfo.InvariantCulture);
}
