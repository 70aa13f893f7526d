namespace Swoonly.Game;

/// <summary>Buying with money. What was paid is handed over exactly once, also when the program ended in between.</summary>
public static class Payments
{
    /// <summary>The receipt handed over last. It is saved together with what it brought, so that a crash can't bring it twice.</summary>
    internal const string HandedOver = "HandedOverReceipt";

    static bool isBusy;

    /// <summary>Null: nothing can be bought.</summary>
    public static IPayments? Platform { get; set; }

    internal static void StartRun()
    {
        Platform = null;
        isBusy = false;
    }

    /// <summary>Asks once, takes the money and hands the item over.</summary>
    /// <param name="item">Costs money.</param>
    /// <param name="notBought">The player thought better of it, has it already, or the payment failed.</param>
    public static void Buy(Store2.KorvaneItem item, Action? notBought = null)
    {
        if (isBusy || GameState.GetStore()?.IsOwned(item.Id) == true) notBought?.Invoke();
        else if (Platform == null || GameState.FindChild<PaymentQuestion>("Popups/Confirm Payment") is not { } question) Fail(notBought);
        else question.Ask(item, () => Pay(item, question, notBought), notBought);
    }

    /// <summary>Hands over what was paid before and never arrived.</summary>
    public static void HandOverOpen()
    {
        if (!GameState.UniverseReady.Value || Store2.DiamondItems == null) return;
        foreach (var receipt in Platform?.Open ?? []) HandOver(receipt);
    }

    static void Pay(Store2.KorvaneItem item, PaymentQuestion question, Action? notBought)
    {
        isBusy = true;
        Turn.PlayFirst();
        Platform!.Pay(item.Id, item.Price, receipt =>
        {
            isBusy = false;
            if (question.Exists) question.Close();
            if (receipt == null) Fail(notBought);
            else HandOver(receipt);
        });
    }

    static void Fail(Action? notBought)
    {
        GameState.GetStore()?.ShowPurchaseErrorPopup();
        notBought?.Invoke();
    }

    static void HandOver(Receipt receipt)
    {
        // Between two scenes there is nobody to give it to: the receipt stays open.
        if (!GameState.UniverseReady.Value || GameState.currentState is not { } state || GameState.GetStore() is not { } store) return;
        Platform!.Book(receipt);
        var handedOver = PlayerPrefs.GetString(HandedOver, ignorePes: true).Split(',');
        if (!handedOver.Contains(receipt.Id))
        {
            store.GrantPurchasedBundle(ItemOf(receipt), receipt.Cents / 100f, receipt.Currency);
            // Before the last one stand those that a slow disk has kept open.
            PlayerPrefs.SetString(HandedOver, string.Join(',', [.. Platform.Open.Select(static r => r.Id).Intersect(handedOver), receipt.Id]), ignorePes: true);
            state.SaveNow();
        }
        // A receipt that stays open comes again, and brings nothing twice.
        var platform = Platform;
        Preferences.Player.WhenSaved(isKept =>
        {
            if (isKept) platform.Close(receipt);
        });
    }

    /// <summary>A sale may have ended since; what was paid for is given all the same.</summary>
    static Store2.KorvaneItem ItemOf(Receipt receipt) =>
        Store2.GetKorvaneItemById(receipt.ItemId) ?? new(receipt.ItemId, PurchaseType.RealMoney, receipt.Cents, 1, null);
}
