using System.Text.Json;

namespace Swoonly.Game;

/// <summary>Shows the popups that the event bundle announces, each at most once a run unless it has a pause of its own. Lies beside the game state.</summary>
public sealed class EventsPopup : Component
{
    internal const string NewcomerSale = "events/newcomer2023-sale";

    /// <summary>Offers whose popup comes with the game.</summary>
    static readonly Dictionary<string, string> ownPopups = new()
    {
        ["events/removeads-offer"] = "Popups/RemoveAdsOffer",
        ["events/special-ticket-offer"] = "Popups/Special Ticket Offer",
        ["vedovadlc-popup"] = "Popups/Vedova Date Popup",
    };

    static readonly HashSet<string> s_shownPopups = [];

    /// <summary>Their turn is still to come. The next scene waits anew.</summary>
    readonly HashSet<string> waiting = [];
    BundleEventData? news;

    internal static void StartRun() => s_shownPopups.Clear();

    /// <param name="eventData">What the backend announces.</param>
    /// <param name="onComplete">Called at once: popups wait for their turn by themselves.</param>
    public void InitEventPopup(BundleEventData eventData, Action? onComplete)
    {
        news = eventData;
        foreach (var popup in eventData.Popups ?? []) Announce(popup);
        onComplete?.Invoke();
    }

    /// <param name="popup">What, and how often.</param>
    /// <param name="after">What the player must have come to before it means anything to him.</param>
    public void Announce(RequirementData popup, Func<bool>? after = null)
    {
        if (popup is not { asset: { Length: > 0 } asset } || !EventDataResolver.IsEventValid(popup, asset)) return;
        if ((!s_shownPopups.Contains(asset) && waiting.Add(asset)) || KorvaneIntegration.IsTestDevice) Run(Show(popup, asset, after));
    }

    IEnumerator Show(RequirementData popup, string asset, Func<bool>? after)
    {
        // Before the shelves are filled, an offer would have no price.
        yield return Wait.Until(() => PlayerResources.TotalTime > popup.displayDelayMinutes && Store2.BundleItems != null && after?.Invoke() != false);
        var own = ownPopups.FirstOrDefault(p => asset.StartsWith(p.Key, StringComparison.Ordinal)).Value;
        if (own == null) yield return ShowSent(popup, asset);
        else
        {
            yield return Turn.Of(Speaker.Offer);
            if (Object.Find(own) is { } offer && TryCount(popup, asset)) offer.Active = true;
        }
        waiting.Remove(asset);
    }

    /// <summary>Only what was seen counts: a game that is closed before its turn would lose the offer.</summary>
    /// <returns>False when it has waited for too long: the player has it by now.</returns>
    bool TryCount(RequirementData popup, string asset)
    {
        if (!EventDataResolver.IsEventValid(popup, asset)) return false;
        EventDataResolver.CountPopupAndSave(asset);
        // One with a pause of its own may come again in a run that lasts for weeks.
        if (popup is not { displayCooldownMinutes: > 0, hideEventRequirement: not HideEventRequirement.None }) s_shownPopups.Add(asset);
        return true;
    }

    IEnumerator ShowSent(RequirementData popup, string asset)
    {
        // Asked now: later news knows nothing of a sale that is over.
        var end = asset.StartsWith(NewcomerSale, StringComparison.Ordinal) ? news?.SaleData?.GetEndOfSale() : null;
        // Before its turn, so without a question.
        var loading = GameState.AssetManager!.GetBundleAsync(asset.ToLowerInvariant(), downloadWithoutPrompt: true);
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
            yield return Turn.Of(Speaker.Event);
            if (IsOver() || !TryCount(popup, asset)) yield break;
            shown = Prepare(tree, name, popup);
            var group = shown.Get<Group>() ?? shown.Add<Group>();
            (group.Alpha, group.TakesPointer) = (0, false);
            shown.Active = true;
            yield return description.Deserialize(shown);
            if (end is { } date) CountDown(shown, date);
            (group.Alpha, group.TakesPointer) = (1, true);
            yield return Wait.While(() => shown.Active && !IsOver());
        }
        finally
        {
            shown?.Destroy();
            GameState.AssetManager?.UnloadBundle(bundle, true);
        }

        bool IsOver() => end < Utilities.ServerTimeWithOffset;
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
            return KorvaneJson.Read<PopupEventData>(text);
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
