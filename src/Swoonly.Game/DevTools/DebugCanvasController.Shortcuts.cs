namespace Swoonly.Game;

/// <summary>Buttons that do one thing at once, without asking.</summary>
public sealed partial class DebugCanvasController
{
    static readonly Vector2 SmallCell = new(230);

    void CreateMiscellaneousPanel(SceneObject menu)
    {
        var panel = AddPanel(menu, "Misc.", "Miscellaneous");
        AddGridLayout(panel, SmallCell);
        foreach (var (label, action) in new (string, Action)[]
        {
            ("Clear Asset Cache", Bundles.ClearCache),
            ("Toggle Speed Dating", ToggleSpeedDating),
            ("Add 1k timeblocks", static () => FreeTime.SetPurchasedTime(FreeTime.PurchasedTime + 1000)),
            ("Add 10k Diamonds", static () => { if (State != null) Utilities.AwardDiamonds(10000); }),
            ("Clear Diamonds", ClearDiamonds),
            ("Query For Popups", static () => Scenes.Lasting<TitleDataUpdater>("TitleDataUpdater").PingKorvane()),
            ("Print Achievements", static () => State?.Object.Find<Achievements>("Stats/Achievements")?.PrintIncorrectAchievements()),
            ("Get Current Game Version", () => ShowTemporaryPopup("Game Version", $"Version: {GameState.CurrentVersion} | Git Hash: {HashData.RecentGitHash[..6]}", 5)),
            ("Level Up Girl", LevelUpGirl),
            ("Show Intro", static () => { if (Girls.CurrentGirl is { } girl) GameState.GetGirlScreen()?.LaunchIntro(girl, firstMeeting: false); }),
            ("Force Update Check", static () => State?.Object.Get<UpdateChecker>()?.DoUpdateCheck()),
            ("Clear Purchased Boost", ClearPurchasedBoost),
            ("Max Out Reset Boost", static () => SetResetBoost(GameState.HighestBoost)),
            ("Reset Boost to 1.0", static () => SetResetBoost(1)),
            ("Set Up Privacy Popup", SetUpPrivacy),
            ("Open Privacy Popup", () => { DisablePanel(); Popup.Show("Privacy Popup"); }),
            ("Go Offline", () => { DisablePanel(); KorvaneClient.Online = false; }),
        }) MakeDebugButton(panel, label, action);
    }

    void CreateAdWatchPanel(SceneObject menu)
    {
        var panel = AddPanel(menu, "Ad Watch", "Ad Watch");
        AddVerticalLayout(panel);
        MakeDebugButton(panel, "Reset All Ads", ResetAllAds);
        MakeDebugButton(panel, "Show Ad Skips", ShowAdSkips);
        MakeDebugButton(panel, "Toggle Tapjoy Offerwall", static () => OfferWallManager.TapjoyOfferAvailable.Value = !OfferWallManager.TapjoyOfferAvailable.Value);
        MakeDebugButton(panel, "Toggle AdAvailable", static () => AdManager.AdAvailable.Value = !AdManager.AdAvailable.Value);
        MakeDebugButton(panel, "Trigger Vezara Job Reward", static () => AdManager.StartSurpriseOffer(static offer => offer.InitSurpriseOfferJob()));
        MakeDebugButton(panel, "Trigger Vezara Money Reward", static () => AdManager.StartSurpriseOffer(static offer => offer.InitSurpriseOfferMoney()));
        MakeDebugButton(panel, "Trigger Vezara Time Block Reward", static () => AdManager.StartSurpriseOffer(static offer => offer.InitSurpriseOfferTime()));
        MakeDebugButton(panel, "Reset Vezara Surprise Offer Cooldown", AdManager.ResetSurpriseOfferCooldown);
        MakeDebugButton(panel, "Re-Initialize AdManager", AdManager.ReInitializeAds);
    }

    static void ToggleSpeedDating()
    {
        GameState.DebugSpeedDating = !GameState.DebugSpeedDating;
        State?.Object.Find<Girls>("Girls")?.SetGirl();
    }

    static void ClearDiamonds()
    {
        if (State == null) return;
        PlayerResources.Diamonds = 0;
        State.QueueQuickSave();
    }

    static void LevelUpGirl()
    {
        if (Girls.CurrentGirl is not { } girl) return;
        girl.DisplayFollowUp = true;
        girl.AdvanceRelationship();
        if (State?.Object.Find<Girls>("Girls") is not { } screen) return;
        screen.InteractionBox?.LevelUp = false;
        screen.OnClickAccept();
    }

    static void ClearPurchasedBoost()
    {
        GameState.PurchasedMultiplier = 0;
        State?.Object.Find<Store2>("Store Revamp")?.UpdateUI();
    }

    void SetUpPrivacy()
    {
        DisablePanel();
        GameState.FindChild("Popups/More/More Panel/Privacy Button")?.Active = true;
        GameState.FindChild("Popups/More/More Panel/Policies")?.Active = false;
    }

    static void ResetAllAds()
    {
        if (State is not { } state) return;
        state.Boost2EndTime = state.TimeSkip2EndTime = state.IncreaseIncome2EndTime = state.PhoneFlingAdCooldownTime = Utilities.ServerTimeWithOffset;
        Cellphone.ForgetAdSkips();
        foreach (var badge in state.Object.AllBelow<AdWatchNotificationController>()) badge.UpdateNotifications();
    }

    void ShowAdSkips()
    {
        var skips = PlayerPrefs.GetString(Cellphone.AdSkips) is { Length: > 0 } saved ? saved : "No Ad Skips Saved.";
        Log.Info($"Ad Skips: >{skips}<");
        ShowTemporaryPopup("Ad Skips", skips, 30);
    }
}
