namespace Swoonly.Game;

/// <summary>Reports when an offer was seen, closed and followed.</summary>
public sealed class ProductPlacement : Component
{
    public enum ProductPlacementType { Banner, Button, Popup }

    static readonly Dictionary<ProductPlacementType, string> TypeNames = new()
    {
        [ProductPlacementType.Banner] = "banner", [ProductPlacementType.Button] = "button", [ProductPlacementType.Popup] = "fullscreen_popup",
    };

    DateTime _lastEventTime;

    public string Id { get; set; } = "";
    public ProductPlacementType Type { get; set; }
    public string OfferId { get; set; } = "";
    public string AdId { get; set; } = "";
    public string ScreenName { get; set; } = "";
    public bool RecordShownOnEnable { get; set; } = true;
    public bool RecordCloseOnDisable { get; set; } = true;

    protected override void OnEnabled()
    {
        _lastEventTime = Time.UtcNow;
        if (RecordShownOnEnable) RecordAction("shown");
    }

    protected override void OnDisabled()
    {
        if (RecordCloseOnDisable) RecordAction("closed");
    }

    public void RecordAction(string action)
    {
        if (!TypeNames.TryGetValue(Type, out var type)) throw new InvalidOperationException($"Unhandled product placement type {Type}");
        var since = (Time.UtcNow - _lastEventTime).TotalMilliseconds;
        _lastEventTime = Time.UtcNow;
        AnalyticsManager.OnPromotionShown(Id, type, OfferId, AdId, action, (int)Math.Clamp(since, 0, int.MaxValue), ScreenName);
    }
}
