namespace Swoonly.Game;

/// <summary>From a cold start to the running game, one step after the other. What can't go on says so.</summary>
public sealed partial class TitleScreen
{
    public enum LoadingState { Init, Consent, Korvane, Universe, Applovin, Loading, Waiting }

    /// <summary>The scene of the game itself.</summary>
    public const string MainScene = "main";

    const float ShortestTitle = 5;
    const float LongestStart = 30;

    LoadingState _currentState;

    /// <summary>The chain, and a word to the player if anything in it broke.</summary>
    IEnumerator Load()
    {
        yield return TellAboutDamage();
        var chain = Run(LoadMainScene(hasSeenTermsOfService: false));
        yield return chain;
        if (chain.Error != null) ShowError();
    }

    public void UpdateProgress(LoadingState state, string key, string step, float fill)
    {
        _currentState = state;
        Object.Write("Progress/Text", Translations.GetTranslation(key, step));
        Object.Find<RequirementFill>("Progress")?.SetTarget(fill);
    }

    public IEnumerator LoadMainScene(bool hasSeenTermsOfService)
    {
        yield return null;
        if (!AgeVerificationController.HasVerifiedAge && Object.GetBelow<AgeVerificationController>(hiddenToo: false) is { } gate)
        {
            yield return gate.VerifyAge();
            if (!AgeVerificationController.HasVerifiedAge)
            {
                Log.Warning("[AGEVERIFICATION][LOADING] Age verification failed or blocked. Halting load sequence.");
                yield break;
            }
        }
        LoadOwnedItems();

        UpdateProgress(LoadingState.Consent, "title_terms", "Terms Of Service", 0.15f);
        if (Object.GetBelow<TermsOfUse>() is { } terms) yield return terms.WaitForConsent(hasSeenTermsOfService);

        _ = FirebaseClient.Instance;
        UpdateProgress(LoadingState.Korvane, "title_connecting", "Connecting...", 0.25f);
        if (Object.GetBelow<KorvaneInitializer>() is { } login) yield return login.WaitForKorvaneOrTimeout();

        UpdateProgress(LoadingState.Universe, "title_bundles", "Loading Asset Bundles...", 0.4f);
        yield return null;
        yield return GameState.InitializeAssetManagerAsync();
        UpdateProgress(LoadingState.Universe, "title_balance", "Loading Balance...", 0.5f);
        yield return Universe.InitFirst();
        if (!Universe.IsLoaded)
        {
            ShowError();
            yield break;
        }
        ReportAgeSignal();
        yield return StartAds();
        yield return OpenMainScene();
    }

    /// <summary>The main scene is built behind the title and starts there; the title goes when there is something to play.</summary>
    IEnumerator OpenMainScene()
    {
        var load = Scenes.Add(MainScene, hold: true);
        while (!load.IsBuilt)
        {
            if (load.Done)
            {
                ShowError();
                yield break;
            }
            UpdateProgress(LoadingState.Loading, "title_scene", "Loading Scene...", 0.6f + load.Progress / 2.25f);
            yield return null;
        }
        UpdateProgress(LoadingState.Loading, "title_loading", "Loading...", 1);
        yield return Wait.Until(() => _timer >= ShortestTitle || isSeen);
        load.Hold = false;
        yield return WaitUntilOrTimeout(static () => GameState.UniverseReady.Value, LongestStart);
        Leave();
    }

    /// <summary>Offers to try again when it takes too long, and goes on by itself if it succeeds after all.</summary>
    IEnumerator WaitUntilOrTimeout(Func<bool> predicate, float timeout)
    {
        var waited = 0f;
        while (!predicate())
        {
            if (waited <= timeout && (waited += Time.Delta) > timeout) ShowError();
            yield return null;
        }
        ErrorPopup?.Active = false;
    }

    /// <summary>What was owned at the last login is owned before this one.</summary>
    static void LoadOwnedItems()
    {
        KorvaneInventory.LoadOutfitPacks();
        KorvaneInventory.LoadAwardedItems();
        KorvaneInventory.LoadPhoneNumbers();
    }

    IEnumerator StartAds()
    {
        if (KorvaneIntegration.AdsConfig.AdsDisabled)
        {
            Log.Info("Ads disabled by Korvane");
            PrivacySettings.DisableAds();
        }
        UpdateProgress(LoadingState.Applovin, "title_initializing", "Initializing...", 0.6f);
        AdManager.Init();
        yield return AdManager.WaitForAdsOrTimeout();
    }

    /// <summary>Once a run the backend counts the checks that had no clear answer.</summary>
    static void ReportAgeSignal()
    {
        var status = AgeVerificationController.Status;
        if (status == AgeVerificationResult.Blocked) Log.Info($"[AGEVERIFICATION][TITLEDATA] Minor blocked - not reporting to Korvane. Status: {status}");
        if (AgeVerificationController.HasLoggedAnalytic || status is not (AgeVerificationResult.RequiresPlayStoreVerification or AgeVerificationResult.Error)) return;
        var name = $"AGESIGNAL_{(int)status}";
        if (AgeVerificationController.LastErrorCode is { } code) name += $"_{Math.Abs((int)code)}";
        Log.Info($"[AGEVERIFICATION][TITLEDATA] Sending data {name}");
        KorvaneClient.AddApiCount(name);
        AgeVerificationController.HasLoggedAnalytic = true;
    }

    void ShowError()
    {
        Log.Error($"[TitleScreen] the game could not be started: {_currentState}");
        ErrorPopup?.Active = true;
    }
}
