namespace Swoonly.Game;

/// <summary>A page of the event center that invites to the ticket booth, with the girl who costs the least there.</summary>
public sealed class TicketBoothPanel : Component
{
    public Text? _ticketQty { get; set; }
    public Button? _openTicketBoothBtn { get; set; }
    public Image? _featuredGirlIcon { get; set; }
    public Text? _featuredGirlLabel { get; set; }
    public Text? _featuredGirlName { get; set; }
    public Text? _featuredGirlPrice { get; set; }
    public Button? _purchaseButton { get; set; }
    public Button? _infoButton { get; set; }

    static bool IsOwned(Store2.KorvaneItem girl) => TicketBooth.IsItemOwned(girl, "girl");

    protected override void OnStart()
    {
        _openTicketBoothBtn?.Clicked.Add(static () =>
        {
            PesEventCenterManager.Current?.ShowEventCenter(false);
            PesEventCenterManager.Current?.ShowTicketBooth(true);
        });
        _purchaseButton?.Clicked.Add(static () => PesEventCenterManager.Current?.PurchaseFeaturedItem());
        _infoButton?.Clicked.Add(static () => PesEventCenterManager.Current?.PesEventCenterDisplay?.ShowTicketBoothInfoPopup());
    }

    protected override void OnEnabled()
    {
        PlayerResources.OnTicketsChanged += ShowTickets;
        ShowFeaturedGirl();
        ShowTickets(PlayerResources.Tickets);
    }

    protected override void OnDisabled() => PlayerResources.OnTicketsChanged -= ShowTickets;

    /// <summary>Tickets come in while the page is open, and so may she.</summary>
    protected override void OnFrame()
    {
        var girl = PesEventCenterManager.Current?.FeaturedGirl;
        var isOwned = girl != null && IsOwned(girl);
        _purchaseButton?.Interactable = girl != null && !isOwned && TicketBooth.CanBuy(girl);
        // A price that only goes pale looks like one that is too high.
        _purchaseButton?.Object.Active = !isOwned;
        Object.Show("Owned", isOwned);
    }

    void ShowTickets(int count) => _ticketQty?.Value = Translations.Number(count);

    void ShowFeaturedGirl()
    {
        if (PesEventCenterManager.Current?.FeaturedGirl is not { } girl || !Universe.TryGetGirlFromKorvaneItemId(girl.Key, out var model))
        {
            _featuredGirlPrice?.Value = "-";
            return;
        }
        var name = model.GirlName;
        _featuredGirlIcon?.Sprite = Girl.GetPortrait(name, PersonFrame.Icon);
        _featuredGirlName.Write(() => Translations.InCapitals(Translations.TranslateGirlName(name)));
        _featuredGirlPrice.Write(() => Translations.Number(girl.Price));
        _featuredGirlLabel.Write(() => IsOwned(girl) ? "" : Translations.Format("the_rest_ticketbooth_5", "Featured Girl: <color=\"#{0}\">{1}% off!</color>", "CF2B5B", PesEventCenterManager.Current.FeatureGirlDiscount).Replace("\"", "", StringComparison.Ordinal).Replace("\\", "", StringComparison.Ordinal));
    }
}
