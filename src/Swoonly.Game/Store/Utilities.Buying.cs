namespace Swoonly.Game;

/// <summary>Where diamonds and a season's money turn into what they buy. Tickets are taken when the backend has sold something for them.</summary>
public static partial class Utilities
{
    /// <summary>What things cost here: the season's money in a season, diamonds at home.</summary>
    internal static CurrencyType HardCurrency => Universe.PES ? CurrencyType.EventCurrency : CurrencyType.Diamonds;

    /// <summary>For dialogs that have a price on their button: the player was asked.</summary>
    internal static void BuyNow(int amount, string itemType, string itemSubtype, string itemId, Action handOver, Func<bool>? isSettled = null) =>
        KorvaneIntegration.VerifyIsCurrentSession(() => Buy(amount, HardCurrency, itemType, itemSubtype, itemId, handOver, isSettled));

    /// <summary>Takes the price and hands over what it buys. If that fails, the price comes back.</summary>
    /// <param name="isSettled">Nothing is left to buy: that costs nothing, and what has arrived before the fault stays paid.</param>
    /// <returns>Whether it was bought.</returns>
    internal static bool Buy(int amount, CurrencyType currency, string itemType, string itemSubtype, string itemId, Action handOver, Func<bool>? isSettled)
    {
        // Something else may have been bought while the question stood there.
        if (Owned(currency) < amount)
        {
            PurchaseCurrency(amount, currency);
            return false;
        }
        if (isSettled?.Invoke() == true) return false;
        Take(amount);
        var isBought = Succeeds();
        if (isBought) Turn.PlayFirst();
        else
        {
            Take(-amount);
            Popup.Show("Purchase Error Popup");
        }
        // The price goes to the disk together with what it has bought.
        GameState.currentState?.StoreState(force: true);
        GameState.currentState?.QueueQuickSave();
        PlayerPrefs.Save();
        return isBought;

        void Take(int price)
        {
            if (currency == CurrencyType.EventCurrency) SetPesCurrencyPlayerInitiated(PlayerResources.Diamonds - price, itemType, itemSubtype, itemId);
            if (currency == CurrencyType.Diamonds) SetDiamondsPlayerInitiated(GetDiamonds() - price, itemType, itemSubtype, itemId);
        }

        bool Succeeds()
        {
            try
            {
                handOver();
                return true;
            }
            catch (Exception e)
            {
                Log.Exception(e, $"[Utilities] {itemId} was paid and not handed over completely");
                return isSettled?.Invoke() == true;
            }
        }
    }
}
