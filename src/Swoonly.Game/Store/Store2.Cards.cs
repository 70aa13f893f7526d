namespace Swoonly.Game;

/// <summary>What lies on a card beside its price.</summary>
public sealed partial class Store2
{
    const string DiamondSign = "<sprite=4> ";

    SceneObject? removeAdsBundle1Countdown;

    /// <param name="button">The card's price.</param>
    /// <param name="item">What it sells.</param>
    /// <param name="moveInfo">Has no effect.</param>
    /// <param name="moveButton">Has no effect: the card has room for both prices.</param>
    public static void SetSaleVisible(Button button, KorvaneItem item, bool moveInfo, bool moveButton)
    {
        var card = button.Object.Parent!;
        var isOnSale = item.OnSale && card.Get<StoreCard>() is not { IsOwned: true };
        card.Show("Sale", isOnSale);
        card.Show("Discount", isOnSale);
        if (!isOnSale) return;
        card.Write("Discount/Amount", () => "-" + Translations.Percent((double)Math.Round(item.Discount * 100)));
        card.Write("Discount/Diamonds", () => item.CurrencyType == Game.PurchaseType.RealMoney ? UsualPrice(item) : DiamondSign + item.OriginalPrice.ToString(CultureInfo.InvariantCulture));
    }

    public static void HandleInfoButton(SmallBio smallBio, Balance.GirlName girlName, Button? storeButton) =>
        storeButton?.Object.Parent?.Find<Button>("Info").Rebind(() => smallBio.Init(girlName));

    public void HandleMonsterInfoButtons()
    {
        if (monsters1 == null || monsters2 == null || GameState.FindChild<MonsterBios>("Popups/Store Bio") is not { } bios) return;
        monsters1.Object.Parent?.Find<Button>("Info").Rebind(bios.InitJelleQuillzone);
        monsters2.Object.Parent?.Find<Button>("Info").Rebind(bios.InitBonchovySpectrum);
    }

    /// <summary>Shows how long there will be no ads.</summary>
    public void OnRemoveAdsTimeChanged(DateTime dateTime)
    {
        removeAdsBundle1Countdown ??= valueBundles?.Find("Content/RemoveAdsSample/Countdown");
        if (removeAdsBundle1Countdown is not { } countdown) return;
        countdown.Active = dateTime != default;
        if (dateTime == default) return;
        countdown.Get<CountdownBehaviour>()?.EndDate = dateTime;
        AdManager.IsAdRemovalActive(isActive =>
        {
            if (countdown.Exists) countdown.Active = isActive;
            DisableBundles();
        });
    }

    static string UsualPrice(KorvaneItem item) => item.LocalizedPrice > 0
        ? Translations.Price(item.LocalizedPrice / (1 - item.Discount), item.CurrencySymbol)
        : PriceToString(new(item.Id, item.CurrencyType, item.OriginalPrice, 1, null));
}
