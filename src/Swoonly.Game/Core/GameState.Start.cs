namespace Swoonly.Game;

/// <summary>Brings the game up: bundles, content, language, saved state, what happened meanwhile, and then the player may play.</summary>
public sealed partial class GameState
{
    /// <summary>In seconds.</summary>
    const float LongestLook = 3;

    bool hasOpened;

    /// <summary>Where bundles that do not ship with the program come from.</summary>
    public static string[] ContentHosts { get; set; } = ["http://localhost:47100/assets/swoonly/"];

    protected override void OnStart()
    {
        currentState = this;
        Intro = Object.Find("Popups/Intro Tutorial");
        TaskSystem = Object.Find<TaskManager>("Task System");
        Achievements = Object.Find<Achievements>("Stats/Achievements");
        Cellphone = Object.Find<Cellphone>("Cellphone");
        BottomUI = Object.Find("Bottom UI");
        GirlScreen = Object.Find("Girls");
        SetNavigationButtonState(false);
        Init();
        inInit = false;
    }

    void Init()
    {
        BuildDetails = $"{CurrentVersion}_{HashData.RecentGitHash[..7]}";
        KorvaneIntegration.FollowLogin();
        KorvaneClient.SetupKorvane(true);
        PlayerResources.ResetEventListeners();
        KorvaneInventory.ResetEventListeners();
        PlayerResources.OnCashChanged += ShowMoney;
        PlayerResources.OnCashChanged += Game.Achievements.HandleIncome;
        ShowMoney(PlayerResources.Cash);
        TaskManager.LoadCompletedEvents();
        GraphicsSettingsMenu.ApplyChoices();
        Run(Start());
    }

    /// <summary>Whatever breaks on the way, the player hears of it: nobody should look at a loading screen for ever.</summary>
    IEnumerator Start()
    {
        var loading = Run(LoadEverything());
        yield return loading;
        // Whoever leaves a season in its first moment is between two games, and nothing is wrong.
        if (!hasOpened) ShowStartError();
    }

    IEnumerator LoadEverything()
    {
        // The scene itself appears in this frame, which is work enough.
        yield return null;
        yield return null;
        yield return InitializeAssetManagerAsync();
        BundlesReady();
        var universe = Object.Get<Universe>()!;
        var isLoaded = false;
        yield return universe.Init(() => isLoaded = true);
        if (!isLoaded) yield break;
        ContentReady();
        yield return GetReady();
    }

    /// <summary>Starts the game again after something went wrong.</summary>
    internal static void StartAnew()
    {
        currentState?.PrepareReset();
        if (!Universe.IsLoaded)
        {
            AssetManager?.Dispose();
            AssetManager = null;
        }
        Scenes.LoadFirst();
    }

    public static void InitializeAssetManager(Action? onComplete)
    {
        if (currentState is not { } state) return;
        state.Run(Steps());

        IEnumerator Steps()
        {
            yield return InitializeAssetManagerAsync();
            onComplete?.Invoke();
        }
    }

    /// <summary>Also used by scenes that start before the main one.</summary>
    public static IEnumerator InitializeAssetManagerAsync()
    {
        // A scene that was left in the middle of this took its routine along, and the manager would wait for ever.
        if (AssetManager is { Initialized: true }) yield break;
        AssetManager?.Dispose();
        AssetManager = new AssetBundleManager().SetPrioritizationStrategy(AssetBundleManager.PrioritizationStrategy.PrioritizeStreamingAssets).SetBaseUri(ContentHosts);
        yield return AssetManager.InitializeAsync(KorvaneClient.LoggedIn ? KorvaneClient.OnKorvaneLogin.Value?.ManifestHash ?? "" : "");
    }

    void BundlesReady()
    {
        if (Object.Find<DownloadContent>("Popups/Download Content Popup") is { } dialog)
        {
            AssetManager!.OnDownloadPending = manager =>
            {
                if (!UniverseReady.Value) Uncover();
                dialog.OnPendingDownload(manager);
            };
            AssetManager.OnDownloadProgress = dialog.OnDownloadProgress;
        }
        Initialized = true;
    }

    void ContentReady()
    {
        FreeTime.InitArrays();
        FreeTime.SetTimeSlotsQuiet(FreeTime.SlotsWith(Universe.PES ? 0 : PlayerPrefs.GetInt("AchievementCount")));
        FreeTime.LoadPurchasedTime();
        SetTimeMultiplier(Math.Clamp(PlayerPrefs.GetFloat("TimeMultiplier", 1), 1, HighestBoost));
        Timeline.Value = Math.Clamp(PlayerPrefs.GetInt("GameStateTimeline"), 0, TimeWarp.CrystalsPerLevel.Length - 1);
        SetTimeCrystals(PlayerPrefs.GetInt("GameStateTimeCrystalCount"));
        SetupPESUI();
        Settings.LoadState();
    }

    IEnumerator GetReady()
    {
        yield return Take(LoadLanguageAndItems, PrepareAchievements, Skills.Init, Girl.Init, ForgetBeginning, LoadState, () => GetGirlScreen()?.UnlockGirls(), CheckCellphoneUnlock, CatchUp);
        CloudSession.Begin(isFirstRun: IsFirstGame && PlayerPrefs.GetInt("Prereg", ignorePes: true) == 0);
        // An older game in the cloud is offered before the story of the new one.
        for (var waited = 0f; IsFirstGame && CloudSession.IsLooking && waited < LongestLook; waited += Time.RealDelta) yield return null;
        yield return Take(PostInit, () => GetGirlScreen()?.PrepareLastShown(), ShowGame);
        // A fresh event season keeps its cover until the first girl was met.
        var isMeeting = Universe.PES && Girl.FindGirl((short)1) is { Hearts: 0, Love: 0 };
        Open();
        // Until then the girl screen is empty, and its buttons know nothing of her.
        yield return null;
        if (!isMeeting) Scenes.First<Portal>()?.Object.Active = false;
    }

    /// <summary>A frame is due between two steps: the title goes on moving meanwhile.</summary>
    static IEnumerator Take(params Action[] steps)
    {
        foreach (var step in steps)
        {
            step();
            yield return null;
        }
    }

    /// <summary>Who left before the first pay has seen next to nothing: the story begins anew, and the lessons with it.</summary>
    void ForgetBeginning()
    {
        if (Universe.PES || LoadNumber("GameStateTotalIncome", 0) != NothingEarned) return;
        IntroScreen.ForgetLessons();
        PlayerPrefs.DeleteKey("GameStateTotalIncome");
        StoreDate(Time.UtcNow);
        foreach (var job in Rows<Job2>("Jobs")) job.ClearState(keepGilding: true);
    }

    void LoadLanguageAndItems()
    {
        // Saves travel: the other computer may know more languages.
        Translations.InitLanguage(Translations.IsOffered(Settings.NextLanguage) ? Settings.NextLanguage : Translations.Language.English);
        KorvaneInventory.Participation = AutoResizeBitArray.FromBase64(PlayerPrefs.GetString("PlayfabParticipation", ignorePes: true)) ?? new AutoResizeBitArray(0);
    }

    void PrepareAchievements()
    {
        Achievements?.Init(buildAchievements: false);
        PlayerResources.OnDiamondsChanged += ShowDiamonds;
        Translations.CurrentLanguage.Follow(ShowDiamonds);
        Translations.CurrentLanguage.Follow(_ => ShowMoney(PlayerResources.Cash));
    }

    void CatchUp()
    {
        Date.EndLast();
        CalculateOfflineProgress();
        Game.Achievements.HandleReset();
        Game.Achievements.HandleMisc();
    }

    void ShowGame()
    {
        Object.Show("Loading Screen", false);
        Achievements?.UpdateFreeTime();
        AdManager.OnInitialized.Follow(OnAdsInitialized);
        KorvaneClient.OnKorvaneLogin.Follow(LogQNLId);
        Voiceover?.Init(true);
    }

    void Open()
    {
        hasOpened = true;
        UniverseReady.Value = true;
        KorvaneIntegration.ProveLoadedSave();
        Log.Info($"[GameState] ready, version {BuildDetails}");
    }

    void ShowStartError()
    {
        Log.Error("[GameState] the game could not be started");
        Uncover();
        var wayBack = KorvaneIntegration.WayBack;
        Object.Get<FeedbackPopup>()?.Show(new FeedbackPopupData { BackgroundDismissable = false, CenterPopup = true, YesButtonAction = wayBack ?? StartAnew, NoButtonAction = App.Quit }
            .SetText(Translations.GetTranslation("text_went_wrong", "Something went wrong"), wayBack == null ? Translations.GetTranslation("text_start_failed", "The game could not be started. Try again?") : Translations.GetTranslation("save_way_back", "The loaded game could not be started. Go back to the one you played before?")));
    }

    /// <summary>Takes away what lies over a game that is still starting, when the player has to answer something.</summary>
    void Uncover()
    {
        Object.Show("Loading Screen", false);
        Scenes.Find("Portal")?.Active = false;
        Scenes.First<TitleScreen>()?.Leave();
    }

    void OnAdsInitialized(bool initialized)
    {
        if (!initialized) return;
        AdManager.OnInitialized.RemoveLateListener(OnAdsInitialized);
        if (currentState != this) return;
        // Nobody is offered an ad during the first lessons; their end brings these buttons.
        AdManager.SetAdButtons(IsLoaded ? IntroScreen.TutorialState >= IntroScreen.State.HobbiesActive : Girl.GetLove(Balance.GirlName.Dadive) >= 2 || PlayerPrefs.GetInt("Tutorial") != 0);
        AdManager.Panel?.CheckUpdateAdState();
        AdManager.Init();
        AdManager.AttachSpecialOfferListeners();
    }
}
