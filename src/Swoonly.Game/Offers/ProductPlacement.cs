namespace Swoonly.Game;

/// <summary>Reports when an offer was shown, closed or taken, and how long that took.</summary>
public sealed class ProductPlacement : Component
{
    public enum ProductPlacementType { Banner, Button, Popup }

    double _lastEventTime;

    public string Id { get; set; } = "";
    public ProductPlacementType Type { get; set; }
    public string OfferId { get; set; } = "";
    public string AdId { get; set; } = "";
    public string ScreenName { get; set; } = "";
    public bool RecordShownOnEnable { get; set; } = true;
    public bool RecordCloseOnDisable { get; set; } = true;

    public void RecordAction(string action)
    {
        var passed = (int)((Time.RealSinceStart - _lastEventTime) * 1000);
        _lastEventTime = Time.RealSinceStart;
        AnalyticsManager.OnPromotionShown(Id, NameOf(Type), OfferId, AdId, action, passed, ScreenName);
    }

    protected override void OnEnabled()
    {
        _lastEventTime = Time.RealSinceStart;
        if (RecordShownOnEnable) RecordAction("shown");
    }

    protected override void OnDisabled()
    {
        if (RecordCloseOnDisable) RecordAction("closed");
    }

    static string NameOf(ProductPlacementType type) => type switch
    {
        ProductPlacementType.Banner => "banner",
        ProductPlacementType.Button => "button",
        ProductPlacementType.Popup => "fullscreen_popup",
        _ => throw new InvalidOperationException($"Unhandled product placement type {type}"),
    };
}
