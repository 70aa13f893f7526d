namespace Swoonly.Game;

/// <summary>The backend may ask for a newer version of the game, and the store brings it.</summary>
public static partial class MobileFeaturesUtil
{
    const float PopupSeconds = 10;

    /// <summary>The news by which the player was asked last. Every new scene reads the same again.</summary>
    static BundleEventData? askedBy;

    internal static void StartRun() => (Store, askedBy) = (null, null);

    /// <summary>Without any limit nobody is meant.</summary>
    public static bool IsValidVersion(int minUpdateVersion, int maxUpdateVersion)
    {
        if (minUpdateVersion <= 0 && maxUpdateVersion <= 0) return false;
        var isValid = (minUpdateVersion <= 0 || GameState.CurrentVersion >= minUpdateVersion) && (maxUpdateVersion <= 0 || GameState.CurrentVersion <= maxUpdateVersion);
        if (!isValid && KorvaneIntegration.IsTestDevice)
            Log.Info($"Version Reqs. not met.\nClient Ver: {GameState.CurrentVersion}    Min: {minUpdateVersion} Max: {maxUpdateVersion}");
        return isValid;
    }

    public static void OpenMobileStore() => LegalPages.Open("update.html");

    /// <summary>The player wants the newer version that was announced.</summary>
    public static void FollowUpdate()
    {
        Popup.Show("Update Game", shown: false);
        OpenMobileStore();
    }

    /// <summary>The backend may announce an update to some versions.</summary>
    public static void ReadNews(BundleEventData news)
    {
        if (news != askedBy && news.UpdateSetting != UpdateSettings.None && IsValidVersion(news.MinUpdateVersion, news.MaxUpdateVersion)) GameState.currentState?.Run(AskInTurn(news));
    }

    static IEnumerator AskInTurn(BundleEventData news)
    {
        yield return Turn.Of(Speaker.Warning);
        // Newer news have come while a story was told.
        if (news != KorvaneIntegration.OnEventDataReady.Value) yield break;
        askedBy = news;
        ShowUpdateForType(news.UpdateSetting);
    }

    public static void ShowUpdateForType(UpdateSettings updateSetting)
    {
        if (updateSetting == UpdateSettings.None) return;
        if (Store is { } store) GameState.currentState?.Run(Update(store, updateSetting));
        else if (updateSetting == UpdateSettings.Mandatory) AskToUpdateNow();
        else Popup.Show("Update Game");
    }

    static IEnumerator Update(IAppStore store, UpdateSettings setting)
    {
        var asked = store.GetUpdateInfo();
        yield return asked;
        if (asked.Result is not { } info) yield break;
        if (DebugCanvasController.Current is { } debug)
        {
            debug.ShowTemporaryPopup("AppUpdateStatus", info.Status.ToString(), PopupSeconds);
            debug.ShowTemporaryPopup("UpdateAvailability", info.Availability.ToString(), PopupSeconds);
        }
        if (info.Availability is UpdateAvailability.Unknown or UpdateAvailability.UpdateNotAvailable) yield break;
        yield return setting == UpdateSettings.Mandatory ? UpdateNow(store) : UpdateMeanwhile(store, info);
    }

    /// <summary>The backend no longer speaks this version's language: play ends in any case.</summary>
    static IEnumerator UpdateNow(IAppStore store)
    {
        var update = store.StartUpdate(immediate: true);
        yield return update;
        var error = update.Result.Error;
        if (error == AppUpdateErrorCode.NoError)
        {
            App.Quit();
            yield break;
        }
        if (error == AppUpdateErrorCode.ErrorUserCanceled) AskToUpdateNow();
        else Ask(Translations.GetTranslation("text_went_wrong_title", "Something went wrong!"), Reason(error), UpdateAndQuit, App.Quit);
    }

    static void AskToUpdateNow() =>
        Ask(Translations.GetTranslation("scene_mandatory_update", "Mandatory Update!"),
            Translations.GetTranslation("scene_mandatory_update_text", "You need to update to keep playing the game.\nWould you like to update now?"), UpdateAndQuit, App.Quit);

    static void UpdateAndQuit()
    {
        OpenMobileStore();
        App.Quit();
    }

    static IEnumerator UpdateMeanwhile(IAppStore store, AppUpdateInfo info)
    {
        if (info.Availability == UpdateAvailability.DeveloperTriggeredUpdateInProgress)
        {
            if (info.Status == AppUpdateStatus.Downloaded) PromptToCompleteFlexibleUpdate(store);
            else if (info.Status != AppUpdateStatus.Downloading && KorvaneIntegration.IsTestDevice) FeedbackPopup.Tell("Error: resuming the update!", $"Status:\n\n{info.Status}");
            yield break;
        }
        var update = store.StartUpdate(immediate: false);
        yield return update;
        if (update.Result.Status == AppUpdateStatus.Downloaded) PromptToCompleteFlexibleUpdate(store);
        else if (update.Result.Error is not (AppUpdateErrorCode.NoError or AppUpdateErrorCode.ErrorUserCanceled)) TellFailure(update.Result.Error);
    }

    static void PromptToCompleteFlexibleUpdate(IAppStore store) =>
        Ask(Translations.GetTranslation("text_update_ready_title", "Update is ready to be installed!"),
            Translations.GetTranslation("text_update_ready", "Would you like to update the game now?"), () => GameState.currentState?.Run(CompleteFlexibleUpdate(store)), null);

    static IEnumerator CompleteFlexibleUpdate(IAppStore store)
    {
        var done = store.CompleteUpdate();
        yield return done;
        TellFailure(done.Result);
    }

    static void TellFailure(AppUpdateErrorCode error) => FeedbackPopup.Tell(Translations.GetTranslation("text_update_failed", "Could not update!"), Reason(error));

    static string Reason(AppUpdateErrorCode error) => Translations.Format("text_reason", "Reason:\n\n{0}", error);

    static void Ask(string title, string text, Action yes, Action? no) =>
        GameState.currentState?.Object.Get<FeedbackPopup>()?.Show(new FeedbackPopupData { BackgroundDismissable = false, YesButtonAction = yes, NoButtonAction = no }.Center(true).SetText(title, text));
}
