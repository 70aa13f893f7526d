namespace Swoonly.Game;

/// <summary>What the rest of the game reports, whether or not anybody listens.</summary>
public sealed partial class AnalyticsManager
{
    /// <summary>A change by nothing was reported in this run: once is enough to find the place.</summary>
    static bool _hasSentException;

    /// <summary>Something that a girl's next level asks for. All zeros stand for nothing.</summary>
    public readonly record struct GirlRequirement(int Type, short Id, long Quantity, long Current)
    {
        public override string ToString() => AnalyticsEvent.WriteText(this);
    }

    public static void OnAchievementUnlocked(int id) => TrackEvent("achievement_unlocked", new AchievementUnlockedEventPayload($"ACH{id}"));

    public static void OnAdView(string format, string placement, string? placementDetail, string universeId) =>
        TrackEvent("ad_view", new AdViewEventPayload(format, placement, placementDetail, universeId));

    /// <param name="girlId">Her model's id.</param>
    /// <param name="level">How she feels.</param>
    /// <param name="universeId">The main game or a season.</param>
    /// <param name="requirements">The first four things that the next level asks for, hearts included.</param>
    public static void OnGirlProgress(short girlId, int level, string universeId, GirlRequirement[] requirements)
    {
        TrackEvent("girl_progress", new GirlProgressEventPayload(girlId, level, universeId, Status(0), Status(1), Status(2), Status(3)));

        string Status(int i) => requirements.ElementAtOrDefault(i).ToString();
    }

    public static void OnHardReset() => TrackEvent("hard_reset", null);

    public static void OnLteUpdate(int id, bool isMultiDay, int progress, int missedDays) =>
        TrackEvent("lte_update", new LteUpdateEventPayload(id, isMultiDay, progress, missedDays));

    public static void OnPhoneFlingUpdate(short girlId, short messageId) => TrackEvent("phone_fling_update", new PhoneFlingUpdateEventPayload(girlId, messageId));

    public static void OnPromotionShown(string id, string type, string offerId, string adId, string action, int durationMs, string screen) =>
        TrackEvent("promotion_action", new PromotionActionEventPayload(id, type, offerId, adId, action, durationMs, screen));

    public static void OnResourceChange(string resource, string itemType, string itemSubtype, string itemId, string amount, string balance, string universeId)
    {
        if (amount == "0" && !_hasSentException)
        {
            _hasSentException = true;
            Log.Error($"Amount was zero!\nresource: {resource}\nitemType: {itemType}\nitemSubtype: {itemSubtype}\nitemId: {itemId}\namount: {amount}\nbalance: {balance}\nuniverseId: {universeId}\n{Environment.StackTrace}");
        }
        TrackEvent("resource_change", new ResourceChangeEventPayload(resource, itemType, itemId, amount, balance, universeId, s_currentViewId, itemSubtype));
    }

    public static void OnSoftReset(float additionalResetBoost) => TrackEvent("soft_reset", new SoftResetEventPayload(additionalResetBoost));

    /// <param name="itemId">The item.</param>
    /// <param name="position">Where it stands among those on screen.</param>
    /// <param name="universeId">The main game or a season.</param>
    public static void OnStoreItemClicked(string itemId, int position, string universeId) =>
        TrackEvent("shop_item_click", new ShopItemClickEventPayload(itemId, position, s_currentViewId, universeId));

    public static void OnStorePageOpen(string pageId, string[] itemIds, string universeId) =>
        TrackEvent("shop_page_open", new ShopPageOpenEventPayload(pageId, string.Join(',', itemIds), s_currentViewId, universeId));

    public static void OnTimeBlockUpdate(int freeBlocks, string[] allocations, string changedItem, int delta)
    {
        if (delta != 0) TrackEvent("time_block_update", new TimeBlockUpdateEventPayload(freeBlocks, allocations, changedItem, delta));
    }

    public static void OnTutorialStep(int step, string name) => TrackEvent("tutorial", new TutorialEventPayload(step, name));
}
