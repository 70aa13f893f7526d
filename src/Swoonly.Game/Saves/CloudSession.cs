namespace Swoonly.Game;

/// <summary>
/// The account's cloud save: the whole save store as text. An account that has a save already keeps it until the player of a new
/// installation decided about it; before that nothing is uploaded.
/// </summary>
public static class CloudSession
{
    /// <summary>Set from the first start until it is known that no older save waits in the cloud. Kept apart from the save, which a reset empties.</summary>
    const string Undecided = "RestoreUndecided";
    const string Question = "Save Migration Popup";

    /// <summary>An answer is on its way.</summary>
    static bool isAsking;

    /// <summary>Found in the cloud. The player has not been asked about it yet.</summary>
    static Dictionary<string, object>? older;

    public static bool IsUndecided => Preferences.Machine.Has(Undecided);

    /// <summary>It may still turn out that there is an older save.</summary>
    public static bool IsLooking => IsUndecided && isAsking;

    internal static void StartRun() => (isAsking, older) = (false, null);

    /// <summary>Belongs to each start of the main scene.</summary>
    /// <param name="isFirstRun">The first start ever, but not the one after a hard reset.</param>
    public static void Begin(bool isFirstRun)
    {
        StartRun();
        if (isFirstRun)
        {
            Preferences.Machine.Set(Undecided, 1);
            Preferences.Machine.Save();
        }
        KorvaneIntegration.KorvaneLoaded.RemoveLateListener(CheckSave);
        if (!IsUndecided) return;
        if (KorvaneClient.LoggedIn) CheckSave(true);
        else KorvaneIntegration.KorvaneLoaded.AddLateListener(CheckSave);
    }

    /// <summary>Uploads the save. The session is asked for whenever there is none: a request may fail, and another account may log in.</summary>
    public static void Upload(bool notify)
    {
        if (IsUndecided) CheckSave(KorvaneClient.LoggedIn);
        else if (KorvaneClient.SessionId != 0) Send(notify);
        else Fetch(_ => Send(notify));
    }

    /// <summary>Looks for a save of this account that is older than this installation.</summary>
    public static void CheckSave(bool loggedIn)
    {
        if (!loggedIn) return;
        KorvaneIntegration.KorvaneLoaded.RemoveLateListener(CheckSave);
        if (!IsUndecided || older != null || Popup.IsOpen(Question)) return;
        Fetch(reply =>
        {
            if (string.IsNullOrEmpty(reply.Session))
            {
                Decide();
                return;
            }
            KorvaneIntegration.SetMigrationSave(reply.Session);
            older = PlayerPrefs.Import(reply.Session);
            GameState.currentState?.Run(AskInTurn());
        });
    }

    /// <summary>A new player is asked before a story begins, or the guide's lessons, and not in the middle of them.</summary>
    /// <param name="then">What was about to begin. It follows when he goes on with the new game.</param>
    /// <returns>Whether there is anything to ask.</returns>
    public static bool AskBefore(Action then)
    {
        if (older == null) return false;
        Ask();
        GameState.FindChild<Popup>("Popups/" + Question)?.WhenClosed(then);
        return true;
    }

    static IEnumerator AskInTurn()
    {
        yield return Turn.Of(Speaker.Warning);
        if (older != null) Ask();
    }

    /// <summary>Nobody should decide about a save without knowing what it holds.</summary>
    static void Ask()
    {
        var save = older!;
        older = null;
        Popup.Show(Question);
        if (GameState.FindChild($"Popups/{Question}/Dialog") is not { } dialog) return;
        dialog.Write("Contents/Text", SavedGame.Summary(save));
        dialog.Find<Button>("Restore Button")?.Interactable = SavedGame.IsWhole(save);
    }

    /// <summary>The player takes the older save.</summary>
    public static void Restore() => KorvaneIntegration.LoadMigrationSave(new GetUserSessionRequest { KorvaneId = KorvaneClient.KorvaneId });

    /// <summary>The player goes on with the new game. Uploads begin once the older save lies in a safe place; else the question comes again.</summary>
    public static void Decline()
    {
        Popup.Show(Question, false);
        KorvaneIntegration.BackupNonMigratedSave(isSafe =>
        {
            if (isSafe) Decide();
        });
    }

    internal static void Decide()
    {
        Preferences.Machine.Delete(Undecided);
        Preferences.Machine.Save();
        MobileNotificationsManager.Init();
    }

    static void Fetch(Action<GetDynamoUserSessionResponse> found)
    {
        if (isAsking) return;
        isAsking = true;
        KorvaneClient.GetDynamoUserSession(new GetUserSessionRequest(), reply =>
        {
            isAsking = false;
            if (!reply.Succeeded) return;
            Log.Info($"Got session: {reply.SessionID}");
            found(reply);
        });
    }

    static void Send(bool notify)
    {
        KorvaneClient.UpdateDynamoUserSession(new() { SessionID = KorvaneClient.SessionId, Session = PlayerPrefs.Export() }, reply =>
        {
            if (reply.Succeeded && notify) Notifications.Answer("achievements_413_0", "Game saved successfully!");
        });
    }
}
