namespace Swoonly.Game;

/// <summary>The way between the main game and an event season. Whatever is left is saved first, under its own keys.</summary>
public sealed partial class GameState
{
    const string SelectionScene = "party-selection";

    bool _pesInitializing;

    /// <summary>Enters a season. What of it is not on this device is asked for first.</summary>
    public void EnablePES(PesManager? pes)
    {
        if (pes == null || Universe.PES || !pes.IsClientVersionValid()) return;
        SetHudInteractable(false);
        Run(SwitchToPes(pes));
    }

    public IEnumerator SwitchToPes(PesManager pes)
    {
        if (_pesInitializing) yield break;
        _pesInitializing = true;
        var picksParty = pes.PesSystemMode == PesManager.PesSystem.PlayerChoice;
        if (!picksParty) yield return Universe.InitPes(pes);
        if (!HasEverything(pes))
        {
            AskForDownload(pes);
            yield break;
        }
        if (!picksParty && Universe.ParallelUniverse is not { Girls.Count: > 0 })
        {
            StayHome(pes);
            yield break;
        }
        if (KorvaneIntegration.IsTestDevice) yield return PesLocalizationChecker.CheckIfPESLocalizationsAreValid(pes);
        Translations.LoadPesLocalizations(pes, Translations.SelectedLanguage, null, forceDownload: true);
        StoreState(force: true);
        PlayerPrefs.Save();
        PesManager.ActivePES = pes;
        Universe.PES = true;
        if (KorvaneIntegration.IsTestDevice) ForgetStopwatch();
        PrepareReset();
        if (!picksParty)
        {
            Portal.Open();
            yield break;
        }
        PesManager.SelectedPes = pes;
        Scenes.Load(SelectionScene);
    }

    /// <summary>Puts the season away and goes back to the main game.</summary>
    public void DisablePES()
    {
        if (!Universe.PES) return;
        if (KorvaneIntegration.IsTestDevice) ForgetStopwatch();
        LeaveSeason();
        Portal.Open();
    }

    void LeaveSeason()
    {
        StoreState(force: true);
        PlayerPrefs.Save();
        PesManager.Leave();
        PrepareReset();
    }

    static bool HasEverything(PesManager pes)
    {
        var isComplete = true;
        foreach (var name in pes.Assets)
        {
            var bundle = AssetManager!.GetHashNames(name) is [{ Hash: "" }, ..] ? name + "_mobile" : name;
            if (AssetManager.IsCached(bundle)) continue;
            isComplete = false;
            // Puts it on the list of the download popup.
            AssetManager.GetBundle(bundle, downloadWithoutPrompt: false, AssetManager.UnloadBundle);
        }
        return isComplete;
    }

    void AskForDownload(PesManager pes)
    {
        if (Object.Find<DownloadContent>("Popups/Download Content Popup") is not { Object.Active: true } popup)
        {
            // Nobody has these bundles, so nobody was asked for them.
            StayHome(pes);
            return;
        }
        _pesInitializing = false;
        var isCancelled = false;
        popup.OnDownloadComplete.Add(() =>
        {
            if (!isCancelled) EnablePES(pes);
        });
        popup.OnDownloadCancelled.Add(() =>
        {
            isCancelled = true;
            SetHudInteractable(true);
        });
    }

    void StayHome(PesManager pes)
    {
        _pesInitializing = false;
        Log.Error($"[GameState] {pes.Id} can't be entered: content is missing");
        if (!UniverseReady.Value)
        {
            // The season was left to begin it anew; behind it is nothing but the main game.
            Portal.Open();
            return;
        }
        SetHudInteractable(true);
        Notifications.Answer("season_unavailable", "This season can't be reached right now.");
    }

    void SetHudInteractable(bool interactable)
    {
        foreach (var button in Object.Find("Girls/HUD Container")?.Children.SelectMany(static c => c.AllBelow<Button>()) ?? []) button.Interactable = interactable;
    }
}
