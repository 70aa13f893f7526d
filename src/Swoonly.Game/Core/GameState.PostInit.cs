namespace Swoonly.Game;

/// <summary>The last part of the start: the first lesson for a new player, the girls for everybody else, and what was bought elsewhere.</summary>
public sealed partial class GameState
{
    static readonly string[] HiddenAtFirst =
        ["Girls/Girl Information/Requirements", "Girls/Girl Information/Interaction Buttons", "Girls/Girl Information", "Girls", "Jobs", "Hobbies", "Stats", "Store Revamp", "Popups/More", "Top UI/Starter Pack"];

    void PostInit()
    {
        SetNavigationButtonState(true);
        InitAchievements();
        var panels = Object.Get<PanelScript>();
        panels?.LoadStartupScreen();
        Object.Find<Adwatch>("Popups/Adwatch")?.CheckUpdateAdState();
        MobileFeaturesUtil.StartReview(true);
        MobileNotificationsManager.CancelBuiltInNotifications();
        var isReturning = Girl.GetLove(Balance.GirlName.Dadive) > 1 || PlayerPrefs.GetInt("Tutorial") != 0 || Universe.PES;
        if (isReturning) WelcomeBack(panels);
        else BeginFirstGame();
        CloudSession.Begin(isFirstRun: !isReturning && !IsHardReset);
        IsLoaded = true;
        StartMusic();
        _ = PendingPrestige + OfferPrestige;
        PlayerPrefs.SetInt("Prereg", 1, ignorePes: true);
        if (KorvaneIntegration.IsTestDevice)
        {
            Object.Find<DebugInitController>("Popups/Debug Init")?.InitDebug();
            Utilities.ForceCheckCachedServerTime();
        }
        _ = KorvaneIntegration.OnEventDataReady + ReadNews;
        KorvaneIntegration.ConsumeCachedKorvaneInventory(false);
        KorvaneIntegration.AwardItems(KorvaneInventory.GetAwardedItems());
        IsHardReset = false;
        GrantPacks();
    }

    void WelcomeBack(PanelScript? panels)
    {
        MobileNotificationsManager.Init();
        if (BottomUI != null) BottomUI.At = Vector2.Zero;
        Utilities.Show(Object, "Girls/Girl Information/Requirements", true);
        Utilities.Show(Object, "Girls/Girl Information/Interaction Buttons", true);
        Utilities.Show(Object, "Girls/Girl Information", false);
        panels?.ClickGirl();
        IntroScreen.TutorialState = IntroScreen.State.HobbiesActive;
    }

    void BeginFirstGame()
    {
        // The first pay turns this into 0 and tells the guide.
        PlayerResources.TotalIncome = -1;
        foreach (var path in HiddenAtFirst) Utilities.Show(Object, path, false);
        DimButtons();
        if (Girl.FindGirl(Balance.GirlName.Dadive) is { } dadive && GetCutSceneProvider() is { } stage && IntroProvider.CanPlay(dadive))
        {
            dadive.Hearts = 1;
            stage.Initialize(new DadiveIntroduction(dadive));
        }
        else GetIntroScreen()?.FirstIntro();
        PlayerPrefs.SetInt("Tutorial", 1);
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

    void OfferPrestige(float pending)
    {
        if (pending <= 1 || Object.Find("Popups/Girl Introduction") is { Active: true }) return;
        GetIntroScreen()?.PrestigeStart();
    }

    /// <summary>Packs are owned for good; what they give once is given again to a game that lost it.</summary>
    void GrantPacks()
    {
        var bought = MathF.Round(PlayerPrefs.GetFloat("GameStatePurchasedMultiplier", 1), MidpointRounding.ToEven);
        if (!Universe.PES)
        {
            if (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.StarterPack) && bought <= 1 && purchasedMultiplier <= 1) GrantPack(2, 5, 130);
            return;
        }
        if (PesManager.ActivePES is not { DisableBundles: false }) return;
        if (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.PESStarterPack) && bought <= 3)
        {
            GrantPack(4, 10, 20);
            PlayerResources.Cash += 1000000;
        }
        if (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.PESFinishPack)) GildEverything();
    }

    static void GrantPack(int multiplier, int blocks, int diamonds)
    {
        PurchasedMultiplier = multiplier;
        PlayerPrefs.SetFloat("GameStatePurchasedMultiplier", multiplier);
        FreeTime.SetPurchasedTime(FreeTime.PurchasedTime + blocks);
        Utilities.AwardDiamonds(diamonds);
    }

    void GildEverything()
    {
        if (Job2.ActiveJobs.TrueForAll(static j => j.Gilded) && Hobby2.ActiveHobbies.TrueForAll(static h => h.Gilded)) return;
        FreeTime.SetPurchasedTime(FreeTime.PurchasedTime + 5);
        foreach (var job in Job2.ActiveJobs) job.AddMultiplierSilent();
        foreach (var hobby in Hobby2.ActiveHobbies) hobby.AddMultiplierSilent();
        PlayerPrefs.SetInt("StrongFinish", 15);
        Object.Find("Store Revamp")?.GetBelow<StrongFinish>()?.UpdateState();
    }
}
