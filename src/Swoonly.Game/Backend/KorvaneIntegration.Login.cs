namespace Swoonly.Game;

public static partial class KorvaneIntegration
{
    const UserFlags TestDevice = UserFlags.TestTimeTraveler | UserFlags.TestTitledata;

    /// <summary>The login whose news are known.</summary>
    static LoginResponse? _newsFrom;

    static IPlatformDataProvider Platform => PlatformDataProvider.Singleton;

    /// <summary>Takes up the login that there is and every later one. Every scene asks for it, but it must be followed once.</summary>
    public static void FollowLogin()
    {
        KorvaneClient.OnKorvaneLogin.RemoveLateListener(OnKorvaneLogin);
        KorvaneClient.OnKorvaneLogin.Follow(OnKorvaneLogin);
        Scenes.Lasting<TitleDataUpdater>("TitleDataUpdater");
    }

    /// <summary>A game that stays open for weeks logs in again every day.</summary>
    public static void OnKorvaneLogin(LoginResponse? loginResponse)
    {
        if (loginResponse == null) return;
        if (!loginResponse.HasAccount)
        {
            if (_newsFrom == null) PlayOffline();
            return;
        }
        ReadClaims(loginResponse);
        OfferWallManager.WakeUp();
        if (loginResponse != _newsFrom || Store2.DiamondItems == null)
        {
            if (loginResponse != _newsFrom) LostAccount.Follow(loginResponse);
            _newsFrom = loginResponse;
            KorvaneClient.GetTitleData(new() { Keys = NewsKeys }, reply =>
            {
                TakeNews(reply, loginResponse);
                AwaitUniverse();
            });
            FollowPrivacySettings();
            return;
        }
        // A later scene of the same run: the store is filled already.
        if (IsTestDevice && GameState.Initialized) PrepareTestDevice();
        AwaitUniverse();
    }

    /// <summary>Analytics run while the player allows them.</summary>
    static void FollowPrivacySettings()
    {
        if (AnalyticsManager.IsInitialized) return;
        KorvaneClient.OnAuthTokenChanged -= AnalyticsManager.SetAuthToken;
        KorvaneClient.OnAuthTokenChanged += AnalyticsManager.SetAuthToken;
        PrivacySettings.OnAnalyticsDisabledChanged -= OnAnalyticsDisabled;
        PrivacySettings.OnAnalyticsDisabledChanged += OnAnalyticsDisabled;
        OnAnalyticsDisabled(PrivacySettings.AnalyticsDisabled);
    }

    static void OnAnalyticsDisabled(bool _)
    {
        // Either refusal counts: these are the game's own reports.
        var disabled = !PrivacySettings.AllowsOwnAnalytics;
        if (disabled == !AnalyticsManager.IsInitialized) return;
        if (disabled) AnalyticsManager.DestroyInstance();
        else InitializeAnalyticsManager(KorvaneClient.AuthToken);
    }

    static void InitializeAnalyticsManager(string authToken)
    {
        try
        {
            AnalyticsManager.Initialize(authToken);
        }
        catch (Exception e)
        {
            Log.Exception(e, "Failed to initialize analytics");
        }
    }

    /// <summary>What was owned at the last login is owned now.</summary>
    static void PlayOffline()
    {
        KorvaneInventory.LoadAwardedItems();
        KorvaneInventory.LoadOutfitPacks();
        KorvaneInventory.Participation = AutoResizeBitArray.FromBase64(PlayerPrefs.GetString("PlayfabParticipation", ignorePes: true));
        Achievements.HandleMisc();
    }

    static void ReadClaims(LoginResponse login)
    {
        try
        {
            IsTestDevice = (login.GetAuthTokenData().flags & TestDevice) != 0;
        }
        catch (Exception e) when (e is FormatException or System.Text.Json.JsonException)
        {
            Log.Exception(e, "[KorvaneIntegration] the token's claims can't be read");
        }
    }

    static void PrepareTestDevice()
    {
        GameState.currentState?.Object.Find<DebugInitController>("Popups/Debug Init")?.InitDebug();
        Utilities.ForceCheckCachedServerTime();
    }

    /// <summary>Runs while the game reports that it is ready: whoever else waits for that must still hear it.</summary>
    static void FetchWhatIsOwned()
    {
        try
        {
            ConsumeKorvaneInventory();
            CheckLTE();
        }
        catch (Exception e)
        {
            _requestedLte = false;
            Log.Exception(e, $"CheckLTE: Threw exception {e.Message} when checking LTE");
        }
    }

    /// <summary>The title and the main scene both come by here before the game is ready; what is owned is fetched once.</summary>
    static void AwaitUniverse()
    {
        GameState.UniverseReady.RemoveLateListener(OnKorvaneUniverseReady);
        GameState.UniverseReady.Follow(OnKorvaneUniverseReady);
    }

    /// <summary>Each time the main scene is up.</summary>
    static void OnKorvaneUniverseReady(bool ready)
    {
        if (!ready) return;
        GameState.UniverseReady.RemoveLateListener(OnKorvaneUniverseReady);
        Payments.HandOverOpen();
        GameState.GetStore()?.ResumeAwards();
        if (!Universe.PES) FetchWhatIsOwned();
        GameState.currentState?.NormalizeAdEndDates();
        LostAccount.Tell();
    }
}
