namespace Swoonly.Game;

/// <summary>Whether a popup of the event bundle may be shown now, and how often it was.</summary>
public static class EventDataResolver
{
    /// <summary>How often and when a popup was last shown.</summary>
    public sealed record PopupInfo(int shownCount, DateTime shownAt)
    {
        public PopupInfo() : this(0, Time.UtcNow) { }
    }

    public const string POPUP_INFO_SAVE_KEY = "DO-NOT-BACKUPevents.popupinfo";
    const string OldSaveKey = "events.popupinfo";
    const int RememberedDays = 31;

    static Dictionary<string, PopupInfo>? s_popupInformation;

    static Dictionary<string, PopupInfo> Shown
    {
        get
        {
            if (s_popupInformation == null) LoadState();
            return s_popupInformation!;
        }
    }

    internal static void StartRun() => s_popupInformation = null;

    /// <param name="requirementData">The bundle's entry.</param>
    /// <param name="popupName">Its asset, by which showings are counted.</param>
    public static bool IsEventValid(RequirementData? requirementData, string? popupName)
    {
        if (requirementData == null)
        {
            Log.Warning("Event data is null!");
            return false;
        }
        if (string.IsNullOrEmpty(popupName)) return false;
        var conditions = requirementData.hideEventRequirement;
        // Such a popup always comes.
        if (conditions == HideEventRequirement.None) return true;
        foreach (var condition in conditions.DestructureFlags())
        {
            if (Obstacle(requirementData, condition) is not { } reason) continue;
            Tell(popupName, condition, reason);
            return false;
        }
        if (MayShowAgain(requirementData, popupName)) return true;
        Tell(popupName, conditions.DestructureFlags().FirstOrDefault(static c => c != HideEventRequirement.None), "");
        return false;
    }

    /// <summary>For what opens by itself once and can be found at its own place afterwards.</summary>
    public static bool IsNews(string name) => !Shown.ContainsKey(name);

    /// <summary>A showing counts when it begins.</summary>
    public static void CountPopupAndSave(string? assetName)
    {
        if (string.IsNullOrEmpty(assetName)) return;
        Shown[assetName] = new((Shown.GetValueOrDefault(assetName)?.shownCount ?? 0) + 1, Time.UtcNow);
        SaveState();
    }

    /// <summary>The player has found it by himself: its pause begins, and the showing is saved for another time.</summary>
    public static void CountAsSeen(string assetName)
    {
        Shown[assetName] = (Shown.GetValueOrDefault(assetName) ?? new()) with { shownAt = Time.UtcNow };
        SaveState();
    }

    public static void LoadState()
    {
        var saved = Saved(POPUP_INFO_SAVE_KEY) ?? Saved(OldSaveKey) ?? [];
        PlayerPrefs.DeleteKey(OldSaveKey, ignorePes: true);
        s_popupInformation = [];
        foreach (var (popup, info) in saved)
            if (info != null) s_popupInformation[popup] = info with { shownAt = info.shownAt.ToUniversalTime() };

        static Dictionary<string, PopupInfo?>? Saved(string key) => PlayerPrefs.GetRecord<Dictionary<string, PopupInfo?>>(key, ignorePes: true);
    }

    public static void SaveState()
    {
        StripOutOldEntries();
        PlayerPrefs.SetRecord(POPUP_INFO_SAVE_KEY, Shown, ignorePes: true);
        GameState.currentState?.QueueSave();
    }

    public static void StripOutOldEntries()
    {
        var oldest = Time.UtcNow.AddDays(-RememberedDays);
        foreach (var (popup, info) in Shown)
            if (info.shownAt < oldest) Shown.Remove(popup);
    }

    public static void ClearState()
    {
        s_popupInformation = [];
        SaveState();
    }

    static bool MayShowAgain(RequirementData popup, string name)
    {
        if (!Shown.TryGetValue(name, out var info)) return true;
        // A clock that was turned back must not end it for ever.
        if ((Time.UtcNow - info.shownAt).TotalMinutes is >= 0 and var passed && passed < popup.displayCooldownMinutes) return false;
        return popup.maximumDisplayCount <= 0 || info.shownCount < popup.maximumDisplayCount;
    }

    /// <returns>What speaks against it, possibly without a word; null: nothing.</returns>
    static string? Obstacle(RequirementData popup, HideEventRequirement condition) => condition switch
    {
        HideEventRequirement.CompletedLTE => ObstacleOfEvent((short)popup.GetCompletedLTEID()),
        HideEventRequirement.HasItem => ObstacleOfItem((KorvaneInventory.KorvaneItem)(int)popup.itemId),
        HideEventRequirement.MaxClientVersion or HideEventRequirement.MinClientVersion when !popup.IsClientVersionValid(condition) => "",
        HideEventRequirement.MaxApiLevel or HideEventRequirement.MinApiLevel when !popup.IsApiLevelValid(condition) => "",
        HideEventRequirement.OfferwallTapjoyAvailable when PrivacySettings.AdsDisabled || !OfferWallManager.TapjoyOfferAvailable.Value => "",
        _ => null,
    };

    static string? ObstacleOfItem(KorvaneInventory.KorvaneItem item) =>
        KorvaneInventory.HasItem(item) ? $"user already has item {item}"
            : item == KorvaneInventory.KorvaneItem.RemoveAdsBundle1 && PrivacySettings.AdsDisabled ? "ads are switched off"
            : null;

    static string? ObstacleOfEvent(short id)
    {
        if (TaskManager.HasEquivalent(id)) return "user has an equivalent LTE unlocked";
        if (GameState.GetTaskSystem()?.CurrentEvent is not { } now || !Universe.Events.TryGetValue(id, out var announced)) return null;
        if (now.EventID == id || now.RewardGirlsID.SequenceEqual(announced.RewardGirlsID)) return null;
        if (now.RewardGirlsID.Length != announced.RewardGirlsID.Length) return "current LTE is different from the popup LTE";
        DebugCanvasController.Current?.ShowTemporaryPopup("Warning: LTE Popup", "You may need to time travel\nto see it.", 3, 1);
        return "";
    }

    static void Tell(string popupName, HideEventRequirement condition, string reason)
    {
        if (!popupName.Contains('_', StringComparison.Ordinal)) return;
        var name = popupName.Replace("universe/", "", StringComparison.Ordinal);
        name = name.Contains('_', StringComparison.Ordinal) ? name[..name.LastIndexOf('_')] : name;
        DebugCanvasController.Current?.ShowTemporaryPopup("Popup req. not met.", $"{condition} not satisfied{(reason.Length > 0 ? $": {reason}" : "")}.\n\n{name}", 3, 0.5f);
    }
}
