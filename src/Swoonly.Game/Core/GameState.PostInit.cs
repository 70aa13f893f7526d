namespace Swoonly.Game;

/// <summary>The last part of the start: the first lesson for a new player, the girls for everybody else, and what was bought elsewhere.</summary>
public sealed partial class GameState
{
    static readonly string[] HiddenAtFirst =
        ["Girls/Girl Information/Requirements", "Girls/Girl Information/Interaction Buttons", "Girls/Girl Information", "Girls", "Jobs", "Hobbies", "Stats", "Store Revamp", "Popups/More", "Top UI/Starter Pack"];

    /// <summary>The total income of a new game. The first pay turns it into 0 and tells the guide.</summary>
    internal const int NothingEarned = -1;

    static bool IsFirstGame => Girl.GetLove(Balance.GirlName.Dadive) <= 1 && PlayerPrefs.GetInt("Tutorial") == 0 && !Universe.PES;

    /// <summary>It has opened, and whoever closed the game before the guide could say so never tried one.</summary>
    static bool IsFirstHobbyOwed => IsNewHere && UnlockedHobbies > 0 && !Hobby2.ActiveHobbies.Exists(static h => h.HasBegun);

    /// <summary>
    /// The guide has told him no more than comes before hobbies. Slow hands may hear of affection already then; whoever has flown off heard of it in its time.
    /// </summary>
    static bool IsNewHere => PlayerPrefs.GetInt("Tutorial") is var told && (told <= 3 || (TimeMultiplier.Value <= 1 && (told & ~IntroScreen.AffectionTold) <= 3));

    void PostInit()
    {
        SetNavigationButtonState(true);
        InitAchievements();
        var panels = Object.Get<PanelScript>();
        panels?.LoadStartupScreen();
        AdManager.Panel?.CheckUpdateAdState();
        MobileFeaturesUtil.StartReview(true);
        MobileNotificationsManager.CancelBuiltInNotifications();
        if (IsFirstGame) BeginFirstGame();
        else WelcomeBack(panels);
        IsLoaded = true;
        StartMusic();
        PendingPrestige.Follow(OfferPrestige);
        PlayerPrefs.SetInt("Prereg", 1, ignorePes: true);
        if (KorvaneIntegration.IsTestDevice)
        {
            Object.Find<DebugInitController>("Popups/Debug Init")?.InitDebug();
            Utilities.ForceCheckCachedServerTime();
        }
        KorvaneIntegration.OnEventDataReady.Follow(ReadNews);
        KorvaneIntegration.ConsumeCachedKorvaneInventory(false);
        KorvaneIntegration.AwardItems(KorvaneInventory.GetAwardedItems());
        IsHardReset = false;
        GrantPacks();
    }

    void WelcomeBack(PanelScript? panels)
    {
        Turn.PlayFirst();
        MobileNotificationsManager.Init();
        BottomUI?.At = Vector2.Zero;
        Object.Show("Girls/Girl Information/Requirements", true);
        Object.Show("Girls/Girl Information/Interaction Buttons", true);
        Object.Show("Girls/Girl Information", false);
        panels?.ClickGirl();
        IntroScreen.TutorialState = IntroScreen.State.HobbiesActive;
        // It opened before the game was left, and nobody has been there yet.
        if (Rows<Job2>("Jobs").Any(static j => j.IsNew)) ShowJobsNotification();
        if (IsFirstHobbyOwed) GetIntroScreen()?.HobbyStart();
    }

    void BeginFirstGame()
    {
        PlayerResources.TotalIncome = NothingEarned;
        foreach (var path in HiddenAtFirst) Object.Show(path, false);
        DimButtons();
        if (!CloudSession.AskBefore(TellBeginning)) TellBeginning();
    }

    void TellBeginning()
    {
        if (Girl.FindGirl(Balance.GirlName.Dadive) is { } dadive && GetCutSceneProvider() is { } stage && IntroProvider.CanPlay(dadive))
        {
            dadive.Hearts = 1;
            stage.Initialize(new DadiveIntroduction(dadive));
        }
        else GetIntroScreen()?.FirstIntro();
        IntroScreen.NoteBeginning();
        QueueSave();
    }

    public static IntroProvider? GetCutSceneProvider() =>
        currentState?.Object.Find<IntroProvider>("Popups/Girl Introduction") ?? OnCanvas<IntroProvider>("Popups/Girl Introduction");

    void DimButtons()
    {
        foreach (var button in BottomUI?.Children.Skip(2) ?? []) IntroScreen.SetInteractable(button.Get<Button>(), false);
    }

    void StartMusic()
    {
        if (Object.Get<Audio>() is not { } audio) return;
        if (audio.Music != null)
        {
            audio.Music.Loops = true;
            if (!Universe.PES) audio.Music.Clip = Audio.Music1;
        }
        audio.SetVolume();
    }

    /// <summary>The guide promises that it more than doubles the speed, also to who has flown off before.</summary>
    void OfferPrestige(float pending)
    {
        if (pending <= TimeMultiplier.Value || Popup.IsOpen("Girl Introduction")) return;
        GetIntroScreen()?.PrestigeStart();
    }

    /// <summary>Packs are owned for good; what they give once is given again to a game that lost it.</summary>
    void GrantPacks()
    {
        if (!Universe.PES)
        {
            if (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.StarterPack) && purchasedMultiplier <= 1) StarterGift.Main.GiveAgain();
            return;
        }
        if (PesManager.ActivePES is not { DisableBundles: false }) return;
        if (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.PESStarterPack) && purchasedMultiplier <= 3) StarterGift.Season.GiveAgain();
        if (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.PESFinishPack) && !(Job2.ActiveJobs.TrueForAll(static j => j.Gilded) && Hobby2.ActiveHobbies.TrueForAll(static h => h.Gilded))) StrongFinish.Give();
    }
}
