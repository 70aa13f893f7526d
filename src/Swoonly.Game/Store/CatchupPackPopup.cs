namespace Swoonly.Game;

/// <summary>Sells several packs as one, and says what they would cost one by one. Whoever opens it names the pack.</summary>
public sealed class CatchupPackPopup : Component
{
    Store2.KorvaneItem? _currentItem;

    public Button? CloseButton { get; set; }
    public Button? PurchaseButton { get; set; }
    public Text? BundleContentText { get; set; }
    public Text? PriceText { get; set; }
    public Text? ValueText { get; set; }

    /// <param name="item">Costs money.</param>
    public void SetCurrentItem(Store2.KorvaneItem item)
    {
        ArgumentNullException.ThrowIfNull(item);
        if (item.CurrencyType != PurchaseType.RealMoney) throw new ArgumentException("item must be purchasable with real money");
        _currentItem = item;
        BundleContentText?.Value = item.Metadata?.Descripton ?? "";
        PriceText.Write(() => Store2.PriceToString(item));
        ValueText?.Value = Translations.Format("the_rest_starterpack_value_26", "{0} value!", string.Create(CultureInfo.InvariantCulture, $"{item.CurrencySymbol}{GetActualValue(item)}"));
    }

    public static decimal GetActualValue(Store2.KorvaneItem item) => (item.Metadata?.AdditionalItems ?? []).Sum(static id =>
    {
        switch (Store2.GetKorvaneItemById(id))
        {
            case { CurrencyType: PurchaseType.RealMoney } part: return part.LocalizedPrice;
            case { CurrencyType: PurchaseType.Diamond } part: return part.Price * Store2.GetDiamondToRealMoneyRatio();
            case null:
                Log.Error($"[CatchupPackPopup] Catchup pack item contains invalid additional item: {id}");
                return 0;
            default: return 0;
        }
    });

    public void OnClose() => Object.Active = false;

    public void OnPurchase()
    {
        if (_currentItem is { } item) GameState.GetStore()?.PurchaseItem(item);
        OnClose();
    }

    protected override void OnCreated()
    {
        CloseButton?.Clicked.Add(OnClose);
        PurchaseButton?.Clicked.Add(OnPurchase);
    }
}
