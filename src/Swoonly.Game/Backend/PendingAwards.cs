namespace Swoonly.Game;

/// <summary>
/// Girls paid with diamonds belong to the player at once; the backend hears of them afterwards. Reports that have not arrived are
/// kept with the save and sent again after every login.
/// </summary>
public static class PendingAwards
{
    internal const string SaveKey = "UnreportedPurchases";

    /// <summary>Names of items that the player owns and the backend doesn't know.</summary>
    public static string[] Names => [.. Purchases.Select(static p => p.ToString())];

    static HashSet<Store2.PurchaseType> Purchases
    {
        get => [.. PlayerPrefs.GetString(SaveKey, ignorePes: true).Split(',').Where(static n => Enum.IsDefined(typeof(Store2.PurchaseType), n)).Select(Enum.Parse<Store2.PurchaseType>)];
        set => PlayerPrefs.SetString(SaveKey, string.Join(',', value), ignorePes: true);
    }

    /// <summary>For purchases that were granted already. Those that wait for the backend's word ask the client themselves.</summary>
    public static void Report(Store2.PurchaseType purchase, Action<KorvaneResponse>? done = null)
    {
        Purchases = [.. Purchases, purchase];
        Send(purchase, done);
    }

    internal static void SendAgain()
    {
        foreach (var purchase in Purchases) Send(purchase, null);
    }

    static void Send(Store2.PurchaseType purchase, Action<KorvaneResponse>? done) => KorvaneClient.AwardPurchasedItem(purchase, reply =>
    {
        if (reply.Succeeded || reply.Error!.ErrorType == KorvaneResponseError.KorvaneError.DurableItemAlreadyAwarded) Purchases = [.. Purchases.Where(p => p != purchase)];
        done?.Invoke(reply);
    });
}
