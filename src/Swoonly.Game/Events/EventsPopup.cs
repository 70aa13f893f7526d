using System.Text;
using System.Text.Json;

namespace Swoonly.Game;

/// <summary>Shows the popups that the event bundle announces, each at most once a run unless it has a pause of its own. Lies beside the game state.</summary>
public sealed class EventsPopup : Component
{
    const string NewcomerSale = "events/newcomer2023-sale";

    /// <summary>Offers whose popup comes with the game.</summary>
    static readonly Dictionary<string, string> ownPopups = new()
    {
        ["events/removeads-offer"] = "Popups/RemoveAdsOffer",
        ["events/special-ticket-offer"] = "Popups/Special Ticket Offer",
    };

    static readonly HashSet<string> s_shownPopups = [];

    /// <summary>Their moment is still to come. The next scene waits anew.</summary>
    readonly HashSet<string> waiting = [];
    bool hasPlayed;

    internal static void StartRun() => s_shownPopups.Clear();

    /// <param name="eventData">What the backend announces.</param>
    /// <param name="onComplete">Called at once: popups wait for their moment by themselves.</param>
    public void InitEventPopup(BundleEventData eventData, Action? onComplete)
    {
        foreach (var popup in eventData.Popups ?? [])
        {
            if (popup is not { asset: { Length: > 0 } asset } || !EventDataResolver.IsEventValid(popup, asset)) continue;
            if ((!s_shownPopups.Contains(asset) && waiting.Add(asset)) || KorvaneIntegration.IsTestDevice) Run(Show(popup, asset, eventData));
        }
        onComplete?.Invoke();
    }

    IEnumerator Show(RequirementData popup, string asset, BundleEventData eventData)
    {
        // Whoever comes to play plays first.
        yield return Wait.Until(() => hasPlayed && PlayerResources.TotalTime > popup.displayDelayMinutes && !IsPlayerBusy);
        var own = ownPopups.FirstOrDefault(p => asset.StartsWith(p.Key, StringComparison.Ordinal)).Value;
        if (own == null) yield return ShowSent(popup, asset, eventData);
        else if (Object.Find(own) is { } offer)
        {
            // Only what was seen counts: a game that is closed before its time would lose the offer.
            Count(popup, asset);
            offer.Active = true;
        }
        waiting.Remove(asset);
    }

    static void Count(RequirementData popup, string asset)
    {
        EventDataResolver.CountPopupAndSave(asset);
        // One with a pause of its own may come again in a run that lasts for weeks.
        if (popup is not { displayCooldownMinutes: > 0, hideEventRequirement: not HideEventRequirement.None }) s_shownPopups.Add(asset);
    }

    /// <summary>Nobody is interrupted by an advertisement.</summary>
    internal static bool IsPlayerBusy => Popup.IsAnyOpen || StoryTime.IsOn || ToastPlace.IsSheetOpen;

    protected override void OnFrame() => hasPlayed |= Pointer.Touches.Count > 0 || Keys.AnyHeld;

    IEnumerator ShowSent(RequirementData popup, string asset, BundleEventData eventData)
    {
        // It has waited for a quiet moment, perhaps for too long.
        if (asset.StartsWith(NewcomerSale, StringComparison.Ordinal) && eventData.SaleData?.GetEndOfSale() < Utilities.ServerTimeWithOffset) yield break;
        var loading = GameState.AssetManager!.GetBundleAsync(asset.ToLowerInvariant(), false);
        yield return loading;
        if (loading.AssetBundle is not { } bundle) yield break;
        SceneObject? shown = null;
        try
        {
            var name = asset[(asset.LastIndexOf('/') + 1)..];
            if (Read(bundle, name) is not { } description) yield break;
            if (bundle.Load<SceneObject>(name) is not { } tree)
            {
                Log.Error($"[EventsPopup] Popup asset bundle is missing its template ({name})");
                yield break;
            }
            shown = Prepare(tree, name, popup);
            var group = shown.Get<Group>() ?? shown.Add<Group>();
            (group.Alpha, group.TakesPointer) = (0, false);
            shown.Active = true;
            yield return description.Deserialize(shown);
            if (eventData.UpdateSetting != UpdateSettings.None && MobileFeaturesUtil.IsValidVersion(eventData.MinUpdateVersion, eventData.MaxUpdateVersion))
            {
                MobileFeaturesUtil.ShowUpdateForType(eventData.UpdateSetting);
                if (eventData.UpdateSetting == UpdateSettings.Mandatory) yield break;
            }
            if (asset.StartsWith(NewcomerSale, StringComparison.Ordinal) && eventData.SaleData is { } sale) CountDown(shown, sale.GetEndOfSale());
            Count(popup, asset);
            (group.Alpha, group.TakesPointer) = (1, true);
            yield return Wait.While(() => shown.Active);
        }
        finally
        {
            shown?.Destroy();
            GameState.AssetManager?.UnloadBundle(bundle, true);
        }
    }

    SceneObject Prepare(SceneObject tree, string name, RequirementData popup)
    {
        tree.Active = false;
        var shown = tree.CopyTo(Object.Find("Popups"), name);
        shown.Add<BackButtonView>();
        if (shown.Get<ProductPlacement>() != null) return shown;
        var placement = shown.Add<ProductPlacement>();
        placement.Id = $"event-popup, {popup.hideEventRequirement}, {JsonSerializer.Serialize(popup.ids)}";
        (placement.Type, placement.OfferId, placement.ScreenName) = (ProductPlacement.ProductPlacementType.Popup, name, "girls");
        return shown;
    }

    static PopupEventData? Read(Bundle bundle, string name)
    {
        if (bundle.Load<string>($"{name}.json") is not { } text)
        {
            Log.Error($"[EventsPopup] Popup asset bundle is missing JSON asset ({name}.json)");
            return null;
        }
        try
        {
            return KorvaneJson.Read<PopupEventData>(Encoding.UTF8.GetBytes(text));
        }
        catch (JsonException e)
        {
            Log.Error($"[EventsPopup] {name}.json can't be read: {e.Message}");
            return null;
        }
    }

    void CountDown(SceneObject popup, DateTime end) => Utilities.CheckCachedServerTime(isKnown =>
    {
        if (!isKnown || !popup.Exists || popup.Find("Parent/Dialog/Date Text") is not { } label) return;
        var countdown = label.Get<CountdownBehaviour>() ?? label.Add<CountdownBehaviour>();
        countdown.Format = "Offer ends in: {0}";
        countdown.translationKey = "text_offer_ends_in";
        countdown.EndDate = end;
    }, this);
}
