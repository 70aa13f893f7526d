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

    void ShowTickets(int count)
    {
        if (_ticketQty != null) _ticketQty.Value = count.ToString("N0", Translations.CultureContext);
    }
}

/// <summary>Sells one pack of tickets.</summary>
public sealed class TicketPurchaseButton : Component
{
    public Text? _costText { get; set; }

    /// <summary>The end of the pack's id in the catalog.</summary>
    public string ItemId { get; set; } = "";

    protected override void OnEnabled()
    {
        if (Offers.Find(ItemId) is not { } item)
        {
            Log.Warning($"[TICKETPURCHASE] Could not find item {ItemId}");
            return;
        }
        if (_costText != null) _costText.Value = Store2.PriceToString(item);
        Object.GetBelow<Button>().Rebind(() => GameState.GetStore()?.PurchaseItem(item));
    }
}
