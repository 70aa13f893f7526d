namespace Swoonly.Game;

/// <summary>
/// Girls paid with diamonds belong to the player at once; the backend hears of them afterwards. Reports that have not arrived are
/// kept with the save and sent again after every login.
/// </summary>
public static class PendingAwards
{
    internal const string SaveKey = "UnreportedPurchases";

    /// <summary>What the player owns and the backend doesn't know, as its inventory will list it.</summary>
    public static InventoryItem[] Items => [.. Purchases.Select(static p => new InventoryItem { ItemId = NameOf(p), Quantity = 1 })];

    static HashSet<Store2.PurchaseType> Purchases
    {
        get =>
            [.. PlayerPrefs.GetString(SaveKey, ignorePes: true).Split(',').Where(static n => Enum.IsDefined(typeof(Store2.PurchaseType), n)).Select(Enum.Parse<Store2.PurchaseType>)];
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

    static string NameOf(Store2.PurchaseType purchase) => purchase switch
    {
        Store2.PurchaseType.OutfitsBikini => "outfits_bikini",
        Store2.PurchaseType.OutfitsSchool => "outfits_school",
        Store2.PurchaseType.OutfitsWedding => "outfits_wedding",
        Store2.PurchaseType.OutfitsChristmas => "outfits_xmas",
        _ => purchase.ToString().ToLowerInvariant(),
    };

    static void Send(Store2.PurchaseType purchase, Action<KorvaneResponse>? done) => KorvaneClient.AwardPurchasedItem(purchase, reply =>
    {
        if (reply.Succeeded || reply.Error!.ErrorType == KorvaneResponseError.KorvaneError.DurableItemAlreadyAwarded)
            Purchases = [.. Purchases.Where(p => p != purchase)];
        done?.Invoke(reply);
    });
}
