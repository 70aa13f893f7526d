namespace Swoonly.Game;

/// <summary>
/// A backend that has never heard of this player knows nothing of what was bought, and its empty inventory must not wipe the save's.
/// What the save owned when a new account began stays owned, unless the player had asked for the end of the old one. Whoever copies his
/// save to a computer where the game has run before gets that one's account: it is as new to him, also on the way back.
/// </summary>
static class LostAccount
{
    const string ItemsKey = "LostAccountItems";
    const string PacksKey = "LostAccountPacks";
    const string DressesKey = "LostAccountDresses";
    const string SilenceKey = "LostAccountSilence";
    const string GoodbyeKey = "AccountDeletionRequested";
    const string UntoldKey = "LostAccountUntold";

    /// <summary>The one of the last login. A save that is carried between two computers knows both, and only one of them has what was bought last.</summary>
    const string PresentKey = "LostAccountPresent";

    /// <summary>Who starts over has no other proof of what he bought.</summary>
    internal static readonly string[] Keys = [ItemsKey, PacksKey, DressesKey, SilenceKey, GoodbyeKey, UntoldKey, PresentKey];

    /// <summary>Belongs to every login, before its inventory arrives.</summary>
    public static void Follow(LoginResponse login)
    {
        var (known, account) = (GameState.KnownAccounts, GameState.AccountName(login.KorvaneId));
        var before = PlayerPrefs.GetString(PresentKey, ignorePes: true);
        PlayerPrefs.SetString(PresentKey, account, ignorePes: true);
        if (!login.Created && (before.Length == 0 || before == account))
        {
            RememberGoodbye(login.PendingDeletion);
            return;
        }
        if (PlayerPrefs.HasKey(GoodbyeKey, ignorePes: true))
        {
            RememberGoodbye(false);
            Forget();
        }
        else Keep(isNews: known.Length > 0 && !known.Contains(account));
    }

    /// <summary>The player asked for the deletion of the account, or took it back.</summary>
    public static void RememberGoodbye(bool isGoodbye)
    {
        if (isGoodbye) PlayerPrefs.SetInt(GoodbyeKey, 1, ignorePes: true);
        else PlayerPrefs.DeleteKey(GoodbyeKey, ignorePes: true);
    }

    public static void Collect(ItemEffects effects)
    {
        var items = Listed(ItemsKey);
        effects.Own(items);
        // Girls dress at every start. What dresses somebody else, like a bought season, has no other proof after starting over.
        foreach (var grant in ItemGrant.Known.Values.Where(g => g.Wearers != null && g.Items.All(i => items.Contains(i.ToString(), StringComparer.OrdinalIgnoreCase)))) grant.Collect(effects);
        effects.Packs |= (Requirement.OutfitType)PlayerPrefs.GetInt(PacksKey, ignorePes: true);
        foreach (var dress in Listed(DressesKey)) KorvaneIntegration.CollectGirlOrOutfit(dress, effects);
        if (long.TryParse(PlayerPrefs.GetString(SilenceKey, ignorePes: true), CultureInfo.InvariantCulture, out var until)) AdManager.SetRemoveAdsExpirationDate(SavedDate.FromBinary(until));

        static string[] Listed(string key) => PlayerPrefs.GetString(key, ignorePes: true).Split('|', StringSplitOptions.RemoveEmptyEntries);
    }

    public static void Forget()
    {
        foreach (var key in new[] { ItemsKey, PacksKey, DressesKey, SilenceKey, UntoldKey }) PlayerPrefs.DeleteKey(key, ignorePes: true);
    }

    /// <summary>Says once what is gone with the old account, and what isn't.</summary>
    public static void Tell()
    {
        if (PlayerPrefs.GetInt(UntoldKey, ignorePes: true) == 0 || GameState.currentState?.Object.Get<FeedbackPopup>() == null) return;
        PlayerPrefs.DeleteKey(UntoldKey, ignorePes: true);
        FeedbackPopup.Tell(
            Translations.GetTranslation("account_lost_title", "A New Account"),
            Translations.GetTranslation("account_lost_text", "Your old account couldn't be found. Your game and everything you bought are still yours, but your tickets and cloud saves aren't."));
    }

    static void Keep(bool isNews)
    {
        var items = KorvaneInventory.Names;
        if (isNews) PlayerPrefs.SetInt(UntoldKey, 1, ignorePes: true);
        if (items.Count > 0) PlayerPrefs.SetString(ItemsKey, string.Join('|', items.Order(StringComparer.Ordinal)), ignorePes: true);
        if (KorvaneInventory.InventoryObjects != Requirement.OutfitType.None) PlayerPrefs.SetInt(PacksKey, (int)KorvaneInventory.InventoryObjects, ignorePes: true);
        if (Utilities.StoredDresses is { Length: > 0 } dresses) PlayerPrefs.SetString(DressesKey, string.Join('|', dresses), ignorePes: true);
        if (PlayerPrefs.HasKey(AdManager.RemovalKey, ignorePes: true)) PlayerPrefs.SetString(SilenceKey, PlayerPrefs.GetString(AdManager.RemovalKey, ignorePes: true), ignorePes: true);
        // The next login no longer says that the account is new.
        PlayerPrefs.Save();
    }
}
