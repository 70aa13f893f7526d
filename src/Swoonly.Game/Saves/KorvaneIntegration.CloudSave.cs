using System.Text;

namespace Swoonly.Game;

/// <summary>Saves that come from the backend: from support, or from the player's former device.</summary>
public static partial class KorvaneIntegration
{
    const string BackupKey = "qz_backup";
    const string GameBefore = "before-import.txt";

    /// <summary>A save was loaded and has not been played yet. Kept apart from the saves, which come and go.</summary>
    const string Unproven = "LoadedSaveUnproven";

    static string _queuedSave = "";
    static string _migrationSave = "";

    /// <summary>The save that the player may take over.</summary>
    public static void SetMigrationSave(string migrationSave) => _migrationSave = migrationSave;

    /// <summary>The player sees what support has prepared, and may load it.</summary>
    public static void ShowSupportSave()
    {
        if (Read(_queuedSave) is { } save) LoadSave.Compare(Translations.GetTranslation("scene_support", "Support"), save, LoadSaveFromUserData);
        else SayThatLoadingFailed();
    }

    /// <summary>Loads what support has prepared. It is offered once.</summary>
    public static void LoadSaveFromUserData()
    {
        if (Read(_queuedSave) is not { } save)
        {
            SayThatLoadingFailed();
            return;
        }
        KorvaneClient.SetUserData(new() { KeysToRemove = [SupportSaveKey] }, reply =>
        {
            if (!reply.Succeeded)
            {
                SayThatLoadingFailed();
                return;
            }
            _queuedSave = "";
            TakeOver(save);
        });
    }

    /// <param name="request">Has no effect.</param>
    public static void LoadMigrationSave(GetUserSessionRequest request)
    {
        if (_migrationSave.Length == 0) return;
        if (!KorvaneClient.LoggedIn || Read(_migrationSave) is not { } save)
        {
            SayThatLoadingFailed();
            return;
        }
        TakeOver(save);
        if (KorvaneClient.SessionId is var session and not 0)
            KorvaneClient.UpdateDynamoUserSession(new() { SessionID = session, Session = _migrationSave }, reply =>
            {
                if (reply.Succeeded) Log.Info($"[CloudSave] Sent cloud save to session {session}");
            });
    }

    /// <summary>Keeps the save that the player declined.</summary>
    /// <param name="done">Hears whether it is safe.</param>
    public static void BackupNonMigratedSave(Action<bool>? done = null) =>
        KorvaneClient.SetUserData(new() { Data = new() { [BackupKey] = _migrationSave } }, reply => done?.Invoke(reply.Succeeded));

    /// <summary>Puts another save in the place of the running game and starts again from the title. The one it replaces stays on this computer.</summary>
    internal static void TakeOver(Dictionary<string, object> save)
    {
        GameState.currentState?.StoreState(force: true);
        if (Files.Write(GameBefore, Encoding.UTF8.GetBytes(PlayerPrefs.Export()))) Preferences.Machine.Set(Unproven, 1);
        Preferences.Machine.Save();
        Replace(save);
    }

    /// <summary>The loaded game runs.</summary>
    internal static void ProveLoadedSave()
    {
        if (!Preferences.Machine.Has(Unproven)) return;
        Preferences.Machine.Delete(Unproven);
        Preferences.Machine.Save();
    }

    /// <summary>The game from before the load, while the loaded one has never been started. Null when there is none.</summary>
    internal static Action? WayBack
    {
        get
        {
            if (!Preferences.Machine.Has(Unproven) || Files.Read(GameBefore) is not { } text || Read(Encoding.UTF8.GetString(text)) is not { } save) return null;
            return () =>
            {
                ProveLoadedSave();
                Replace(save);
            };
        }
    }

    static void Replace(Dictionary<string, object> save)
    {
        GameState.UniverseReady.Value = false;
        PlayerResources.Diamonds = save.GetValueOrDefault("GameStateDiamonds") is int diamonds ? diamonds : 0;
        PlayerPrefs.Import(save);
        CloudSession.Decide();
    }

    /// <summary>Support has prepared a save for this account.</summary>
    public static bool HasSupportSave => _queuedSave.Length > 0;

    static void OfferSupportSave(string save)
    {
        _queuedSave = save;
        GameState.currentState?.Object.Show("Popups/Support Popup/Dialog/Buttons/Load Button", true);
    }

    /// <returns>Null for a text that is no save: an import would empty the player's own.</returns>
    static Dictionary<string, object>? Read(string text)
    {
        var save = PlayerPrefs.Import(text);
        return SavedGame.IsWhole(save) ? save : null;
    }

    static void SayThatLoadingFailed()
    {
        LoadSave.CloseComparison();
        Notifications.Answer("the_rest_toasttext_2", "There was an error while loading your save game.  Please close the game and try again.");
    }
}
