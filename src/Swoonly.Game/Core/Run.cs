namespace Swoonly.Game;

/// <summary>
/// One run of the game, from the start of the program to its end. Static state belongs to a run: every owner sets its own here,
/// so that a test gets a fresh game the way a player does.
/// </summary>
public static class Run
{
    public static void Start()
    {
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        PlayerPrefs.StartRun();
        PlayerResources.StartRun();
        FreeTime.StartRun();
        QueuedReactiveProperty.StartRun();
        Settings.StartRun();
        PrivacySettings.StartRun();
        KorvaneInventory.StartRun();
        Translations.StartRun();
        SettingsUI.StartRun();
        Notifications.StartRun();
        Turn.StartRun();
        OnEnableEffect.StartRun();
        MainButton.StartRun();
        Universe.StartRun();
        Balance.StartRun();
        PesManager.StartRun();
        LatePrizes.StartRun();
        Leaderboard.StartRun();
        Jadeport.StartRun();
        Utilities.StartServerTime();
        Store2.StartRun();
        Payments.StartRun();
        TicketBooth.StartRun();
        StoreItem.StartRun();
        StoreUICategoryData.StartRun();
        GameState.StartRun();
        Girl.StartRun();
        Girls.StartRun();
        Job2.StartRun();
        JobAvatar.StartRun();
        Hobby2.StartRun();
        Skills.StartRun();
        Cellphone.StartRun();
        Album.StartRun();
        TaskManager.StartRun();
        EventDataResolver.StartRun();
        IntroScreen.StartRun();
        KorvaneClient.StartRun();
        AnalyticsManager.StartRun();
        KorvaneIntegration.StartRun();
        CloudSession.StartRun();
        LoadSave.StartRun();
        AdManager.StartRun();
        OfferWallManager.StartRun();
        StarterPack.StartRun();
        EventsPopup.StartRun();
        AgeVerificationController.StartRun();
        AdjustEventManager.StartRun();
        FacebookEventManager.StartRun();
        FirebaseClient.StartRun();
        DialogueManager.StartRun();
        GDPR.Platform = null;
        MobileNotificationsManager.StartRun();
        MobileFeaturesUtil.StartRun();
    }
}
