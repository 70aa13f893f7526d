namespace Swoonly.Game;

/// <summary>Beginning anew: with a lasting bonus, or with nothing.</summary>
public sealed partial class GameState
{
    const int DeepPrestige = 20;
    const int DiamondsOfZovir = 50;

    public void CheckMaxCapBeforePrestige()
    {
        if (TimeMultiplier.Value >= HighestBoost) Popup.Show("Confirm Capped Reset");
        else Prestige();
    }

    public void Prestige()
    {
        ReportOnce("GameStatePrestiged", "GameStatePrestiged");
        if (PendingPrestige.Value + TimeMultiplier.Value >= DeepPrestige) ReportOnce("GameStateDeepPrestiged", "didDeepPrestige");
        var isForNothing = PendingPrestige.Value == 0 || TimeMultiplier.Value >= HighestBoost;
        Game.Achievements.HandleReset();
        EndRun();
        // News from before the reset is forgotten, and this is told after it.
        if (isForNothing) Game.Achievements.ForceAchievement(Game.Achievements.ResetForNothing);
        var boost = Math.Max(TimeMultiplier.Value, TimeMultiplier.Value + PendingPrestige.Value);
        PendingPrestige.Value = 0;
        PlayerPrefs.DeleteKey(PendingKey);
        SetTimeMultiplier(boost);
        PlayerPrefs.Save();
        Utilities.SendAnalytic(Utilities.AnalyticType.Prestige, boost.ToString(CultureInfo.InvariantCulture));
        Initialized = false;
        AnalyticsManager.OnSoftReset(boost);
        Scenes.LoadFirst();
    }

    /// <summary>Money, jobs, skills and love begin anew. Outfits, gilding and all that was bought stay.</summary>
    internal void EndRun()
    {
        StoreState(force: true);
        PrepareReset();
        Date.Forget();
        PlayerPrefs.DeleteKey("GameStateHobbies");
        PlayerPrefs.DeleteKey("GameStateMoney");
        Girls.ForgetUnlocked();
        Skills.ClearState();
        foreach (var girl in Girl.ActiveGirls.OfType<Girl>()) girl.ClearState(keepClothing: true);
        foreach (var hobby in Rows<Hobby2>("Hobbies")) hobby.ClearState(keepGilding: true);
        foreach (var job in Rows<Job2>("Jobs")) job.ClearState(keepGilding: true);
    }

    public void ResetAll()
    {
        PesManager.Leave();
        var kept = KeptValues.AfterReset;
        PrepareReset();
        PlayerResources.GiftCount = PlayerResources.DateCount = PlayerResources.PokeCount = PlayerResources.TotalTime = PlayerResources.Diamonds = 0;
        PlayerResources.TotalIncome = PlayerResources.HeartCount = 0;
        purchasedMultiplier = 1;
        TimeMultiplier.Value = 1;
        Achievements?.Clear();
        Girl.Reset(keepClothing: false);

        PlayerPrefs.DeleteAll();
        PlayerPrefs.Take(kept);
        KorvaneInventory.KeepOutfitPacks();
        KorvaneInventory.SetAwardedItems();
        KorvaneInventory.FlingPurchases = 0;
        MobileNotificationsManager.MarkAsked();
        StoreDate(Time.UtcNow);
        if (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.Zovir)) StoreDiamonds(DiamondsOfZovir);
        // This saves. Any earlier, and a program that ends here would have lost what survives a reset.
        Settings.SaveState();
        Utilities.SendAnalytic(Utilities.AnalyticType.Reset, "");
        Initialized = false;
        IsHardReset = true;
        AnalyticsManager.OnHardReset();
        Scenes.LoadFirst();
    }

    /// <summary>Clears what lives in memory for the whole run, so that the next scene starts clean. Nothing is written.</summary>
    public void PrepareReset()
    {
        FrameUpdates.Clear();
        foreach (var job in Job2.ActiveJobs.ToArray()) job.Reset();
        Job2.ActiveJobs.Clear();
        Job2.AvailableJobs = 0;
        foreach (var hobby in Hobby2.ActiveHobbies.ToArray()) hobby.Reset();
        Hobby2.ActiveHobbies.Clear();
        Hobby2.AvailableHobbies.Clear();
        Cellphone.Reset();
        Skills.Reset();
        FreeTime.Reset();
        Balance.Reset();
        PlayerResources.Cash = 0;
        unlockedHobbies = UnlockedHobbies = -1;
        Initialized = _shownPromo = false;
        UniverseReady.Value = false;
        Girls.CurrentGirl = Girls.PreviousGirl = null;
        IntroScreen.TutorialState = IntroScreen.State.GirlsActive;
        Notifications.Clear();
        Album.Clear();
    }

    static void ReportOnce(string key, string name)
    {
        if (PlayerPrefs.GetInt(key, ignorePes: true) != 0) return;
        AdjustEventManager.Instance.QueueEvent(name);
        PlayerPrefs.SetInt(key, 1, ignorePes: true);
    }
}
