namespace Swoonly.Game;

public static partial class KorvaneIntegration
{
    const string Catalogs = "ca.quenlow.swoonly.";

    /// <summary>Ends without the dot that closes every other word. Features look for it so.</summary>
    const string StoreBundleWord = "pesStoreBundle";

    static readonly HashSet<string> PromotionWords =
    [
        "odango", "vaviduvev", "shibuki", "sirina", "vellatrix", "revuvi", "monsters1", "monsters2", "roxxy", "tessa", "claudia", "rosa", "juliet", "ruri", "dorov", "generica",
        "sawyer", "suzu", "lustat", "amelia", "missdesiree", "fullvoices2", "flingvote8", "zeradapf", "zovir", "dodizez", "esper", "pespopup", "didad", "renee", "mallory", "brie",
        "riraz", "lake", "nova", "honey", "willow", "babybelle", "xmasdates", "notifylte", "pesbundle", "quietbell", "ranipf", "vedovadlc", "kaiju", "sofia", "caitlin", "lydia",
        "removeadsbundle1", "vodi", "specialticketbundle",
    ];

    static string s_jsonDataUrl = "";

    static void OnTitleData(LoginResponse login, GetTitleDataResponse reply)
    {
        var data = reply.Succeeded ? reply.Data : null;
        if (data != null)
        {
            s_jsonDataUrl = Read(data, Platform.JsonDataUrlKey);
            Tracking = Read(data, Platform.TrackingKey);
            KorvaneInventory.Promotion = KnownPromotions(Read(data, Platform.PromotionKey));
        }
        if (login.AdsConfig != null) _adsConfig = login.AdsConfig;
        PublishEventData(login.EventData);
        if (IsTestDevice) PrepareTestDevice();
        PromotionReady.Value = true;

        var sale = login.EventData?.SaleData?.CatalogId is { Length: > 0 } fromLogin ? fromLogin : Read(data, Platform.CatalogKey);
        FetchCatalogs(sale, Read(data, Platform.TicketBoothPromotionKey).Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));
        AwaitUniverse();
    }

    /// <summary>From "sofia,lake" to ".sofia.lake.": features look for a word between dots.</summary>
    internal static string KnownPromotions(string words)
    {
        var known = words.Split(',').Where(static w => w == StoreBundleWord || PromotionWords.Contains(w));
        return "." + string.Concat(known.Select(static w => w == StoreBundleWord ? w : w + "."));
    }

    static void FetchCatalogs(string sale, string[] boothWords)
    {
        KorvaneInventory.Catalog = sale.Replace(".", "", StringComparison.Ordinal);
        KorvaneClient.GetFilteredCatalog(new() { KorvaneId = KorvaneClient.KorvaneId, Prefix = Catalogs + Platform.DefaultCatalog }, reply => Store2.FillMainCatalog(reply, Platform.DefaultCatalog, sale));
        KorvaneClient.GetFilteredCatalog(new() { KorvaneId = KorvaneClient.KorvaneId, Prefix = Catalogs + "pes" }, reply => Store2.FillTicketBoothCatalog(reply, boothWords));
    }

    static string Read(Dictionary<string, string>? data, string key) => data?.GetValueOrDefault(key) ?? "";
}
