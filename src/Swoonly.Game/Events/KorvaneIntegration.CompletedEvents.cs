namespace Swoonly.Game;

/// <summary>Completed events are known here and at the backend. Both sides only ever add to the record, so that no device can erase another's.</summary>
public static partial class KorvaneIntegration
{
    internal const string LteKey = "qz_lte";
    const string ParticipationKey = "qz_events";
    const string SupportSaveKey = "qz_save";
    internal const string ParticipationSave = "PlayfabParticipation";
    internal const string ParticipationUnsent = "PlayfabParticipationUnsent";

    /// <summary>Girls that the first versions of the game could own outfits for.</summary>
    const int GirlsWithOldOutfits = 43;

    static readonly string[] OldLteKeys = ["Completed2017Events", "Completed2018Events", "Completed2019Events", "Completed2020Events"];

    static bool _requestedLte;

    /// <summary>The server's record in Base64; null until it was read.</summary>
    public static string? CompletedEventsKorvane { get; set; }

    /// <summary>Reads the record once a run and merges it each time the main scene is up.</summary>
    public static void CheckLTE()
    {
        if (_requestedLte)
        {
            MergeCompletedEvents();
            return;
        }
        _requestedLte = true;
        KorvaneClient.GetUserData(new() { Keys = [.. OldLteKeys, LteKey, ParticipationKey, SupportSaveKey] }, reply =>
        {
            _requestedLte = reply.Succeeded && reply.Data != null;
            if (!_requestedLte) return;
            if (reply.Data!.GetValueOrDefault(SupportSaveKey) is { Length: > 0 } support) OfferSupportSave(support);
            if (reply.Data!.GetValueOrDefault(ParticipationKey) is { Length: > 0 } participation) TakeParticipation(participation);
            CompletedEventsKorvane = reply.Data!.GetValueOrDefault(LteKey) ?? "";
            MergeCompletedEvents();
            if (PlayerPrefs.HasKey(ParticipationUnsent, ignorePes: true)) SendParticipation();
        });
    }

    /// <summary>Adds what was completed here to the server's record.</summary>
    public static void MarkLTEComplete(byte[] array)
    {
        if (!KorvaneClient.LoggedIn) return;
        if (CompletedEventsKorvane != null)
        {
            AddToServer(array);
            return;
        }
        // Never write what was not read before: it would erase what other devices completed.
        KorvaneClient.GetUserData(new() { Keys = [LteKey] }, reply =>
        {
            if (!reply.Succeeded) return;
            CompletedEventsKorvane ??= reply.Data?.GetValueOrDefault(LteKey) ?? "";
            AddToServer(array);
        });
    }

    /// <summary>Tells the backend in which events the player took part. Until it has heard, its own record does not replace ours.</summary>
    public static void SendParticipation()
    {
        if (KorvaneInventory.Participation is not { } participation) return;
        PlayerPrefs.SetString(ParticipationSave, participation.ToBase64(), ignorePes: true);
        PlayerPrefs.SetInt(ParticipationUnsent, 1, ignorePes: true);
        KorvaneClient.SetUserData(new() { Data = new() { [ParticipationKey] = participation.ToBase64() } }, reply =>
        {
            if (reply.Succeeded) PlayerPrefs.DeleteKey(ParticipationUnsent, ignorePes: true);
        });
    }

    /// <summary>For the developer panel: the player never bought and never won anything.</summary>
    public static void ClearPurchasesAndLte(Action<bool> callback)
    {
        if (!KorvaneClient.LoggedIn) return;
        KorvaneClient.SetUserData(new() { KeysToRemove = [LteKey, .. OldLteKeys] }, reply =>
        {
            if (reply.Succeeded) ForgetPurchasesAndLte();
            callback(reply.Succeeded);
        });
    }

    static void MergeCompletedEvents()
    {
        if (GameState.GetTaskSystem() is { } events)
        {
            events.Init();
            events.CompareAgainstServer();
        }
        Girl.InitDeeplinking();
    }

    static void AddToServer(byte[] array)
    {
        if (AutoResizeBitArray.FromBase64(CompletedEventsKorvane!) is not { } server) return;
        var merged = (server | new AutoResizeBitArray(array)).ToBase64();
        if (merged == CompletedEventsKorvane) return;
        KorvaneClient.SetUserData(new() { Data = new() { [LteKey] = merged } }, reply =>
        {
            if (reply.Succeeded) CompletedEventsKorvane = merged;
        });
    }

    static void TakeParticipation(string server)
    {
        if (AutoResizeBitArray.FromBase64(server) is not { } participation) return;
        if (PlayerPrefs.HasKey(ParticipationUnsent, ignorePes: true) && KorvaneInventory.Participation is { } own) participation |= own;
        KorvaneInventory.Participation = participation;
        var text = participation.ToBase64();
        if (PlayerPrefs.GetString(ParticipationSave, ignorePes: true) == text) return;
        PlayerPrefs.SetString(ParticipationSave, text, ignorePes: true);
        GameState.GetAchievements()?.Rebuild();
        Achievements.HandleMisc();
    }

    static void ForgetPurchasesAndLte()
    {
        KorvaneInventory.Promotion = "";
        KorvaneInventory.InventoryObjects = Requirement.OutfitType.None;
        TaskManager.ClearCompletedEvents();
        CompletedEventsKorvane = "";
        KorvaneInventory.KeepOutfitPacks();
        KorvaneInventory.DeleteAwardedItems();
        LostAccount.Forget();
        TaskManager.ForgetEvents();
        for (var girl = 0; girl < GirlsWithOldOutfits; girl++) Utilities.StoreOutfits(((Balance.GirlName)girl).ToFriendlyString(), Requirement.OutfitType.None, ignorePes: true);
        PlayerPrefs.Save();
        GameState.GetTaskSystem()?.CompareAgainstServer();
        GameState.GetTaskSystem()?.LoadEventInternal();
    }
}
