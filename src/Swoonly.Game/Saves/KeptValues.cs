namespace Swoonly.Game;

/// <summary>
/// What outlives a game when it begins anew or another one is loaded: the same person plays on the same computer with the same account.
/// Every key that is not named here belongs to the game and goes with it.
/// </summary>
static class KeptValues
{
    /// <summary>What the player has answered and what he and his account have paid for or won. A loaded save may know it where nothing is known here.</summary>
    static readonly string[] OfThePlayer =
    [
        "Prereg", TermsOfUse.TermsVersionAcceptedKey, "Review", .. PrivacySettings.Refusals, "SettingsPrivacyVersion", "HasAdPrivacyBeenReset",
        KorvaneIntegration.ParticipationSave, KorvaneIntegration.ParticipationUnsent, "VelvoraItems2019", LateSeason.SaveKey,
        PendingAwards.SaveKey, KorvaneIntegration.UnpaidKey, AdManager.RemovalKey, .. LostAccount.Keys,
        // Reports that are sent once.
        "GameStateIds", "GameStatePurchased", "GameStatePrestiged", "GameStateDeepPrestiged", "GameStateAdjust1", "GameStateAdjust2", "GameStateAdjust3", "AdViews",
    ];

    /// <summary>What this game has won, was handed and has paid for, and who plays it. It stays when the game begins anew; a loaded one has its own.</summary>
    static readonly string[] OfTheGame = ["CompletedEvents", Payments.HandedOver, Store2.AwaitedKey, Store2.PendingTimelord, .. Skills.LookKeys];

    /// <summary>With what a game begins anew.</summary>
    public static Dictionary<string, object> AfterReset => PlayerPrefs.All.Where(static e => IsOfThisComputer(e.Key) || OfThePlayer.Contains(e.Key) || OfTheGame.Contains(e.Key)).ToDictionary();

    /// <summary>Another game, as it is played here.</summary>
    public static Dictionary<string, object> With(Dictionary<string, object> save)
    {
        var all = new Dictionary<string, object>(save);
        // A key that was only asked for holds 0 or nothing.
        foreach (var (key, value) in PlayerPrefs.All)
            if (IsOfThisComputer(key) || (OfThePlayer.Contains(key) && value is not (0 or 0L or ""))) all[key] = value;
        return all;
    }

    /// <summary>Another save knows nothing of it.</summary>
    static bool IsOfThisComputer(string key) => key.StartsWith(PlayerPrefs.DoNotBackupPrefix, StringComparison.Ordinal) || GraphicsSettingsMenu.Choices.Contains(key);
}
