namespace Swoonly.Game;

/// <summary>Where tickets come from.</summary>
public sealed class TicketShopPanel : Component
{
    public Text? _ticketQty { get; set; }

    protected override void OnEnabled()
    {
        PlayerResources.OnTicketsChanged += ShowTickets;
        ShowTickets(PlayerResources.Tickets);
    }

    protected override void OnDisabled() => PlayerResources.OnTicketsChanged -= ShowTickets;

    void ShowTickets(int count) => _ticketQty?.Value = count.ToString("N0", Translations.CultureContext);
}

/// <summary>Sells one pack of tickets.</summary>
public sealed class TicketPurchaseButton : Component
{
    public Text? _costText { get; set; }

    /// <summary>The end of the pack's id in the catalog.</summary>
    public string ItemId { get; set; } = "";

    /// <summary>Null as long as the catalog is out of reach.</summary>
    Store2.KorvaneItem? Pack => Store2.GetKorvaneItemByIdSuffix(ItemId);

    protected override void OnEnabled()
    {
        if (Pack == null) Log.Warning($"[TICKETPURCHASE] Could not find item {ItemId}");
        _costText.Write(() => Pack is { } pack ? Store2.PriceToString(pack) : "–");
        Object.GetBelow<Button>().Rebind(() =>
        {
            if (Pack is { } pack) GameState.GetStore()?.PurchaseItem(pack);
        });
    }
}
