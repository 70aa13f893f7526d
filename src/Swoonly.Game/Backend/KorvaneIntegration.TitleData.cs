namespace Swoonly.Game;

public static partial class KorvaneIntegration
{
    const string Catalogs = "ca.quenlow.swoonly.";

    static readonly HashSet<string> PromotionWords =
    [
        "odango", "vaviduvev", "shibuki", "sirina", "vellatrix", "revuvi", "monsters1", "monsters2", "roxxy", "tessa", "claudia", "rosa", "juliet", "ruri", "dorov", "generica",
        "sawyer", "suzu", "lustat", "amelia", "missdesiree", "fullvoices2", "flingvote8", "zeradapf", "zovir", "dodizez", "esper", "pespopup", "didad", "renee", "mallory", "brie",
        "riraz", "lake", "nova", "honey", "willow", "babybelle", "xmasdates", "notifylte", "pesbundle", "quietbell", "ranipf", "vedovadlc", "kaiju", "sofia", "caitlin", "lydia",
        "removeadsbundle1", "vodi", "specialticketbundle", "vedovadlc-popup",
    ];

    static string s_jsonDataUrl = "";

    /// <summary>The sale that title data names, for bundles that know of none.</summary>
    static string s_saleCatalog = "";
    static string[] s_boothWords = [];

    /// <summary>What title data is asked for.</summary>
    internal static List<string> NewsKeys =>
    [
        .. new[] { Platform.JsonDataUrlKey, Platform.PromotionKey, Platform.TicketBoothPromotionKey, Platform.TrackingKey, Platform.JsonAdConfigKey, Platform.CatalogKey }.OfType<string>(),
    ];

    /// <summary>
    /// The one door for what the backend announces: every login passes it, and whoever asks again later. Promotions and ad settings come
    /// first, then the event bundle, then the catalogs with the prices of its sale.
    /// </summary>
    /// <param name="reply">What title data says.</param>
    /// <param name="login">Null when it is only asked for news.</param>
    internal static void TakeNews(GetTitleDataResponse reply, LoginResponse? login = null)
    {
        if (reply is { Succeeded: true, Data: { } data })
        {
            s_jsonDataUrl = Read(data, Platform.JsonDataUrlKey);
            Tracking = Read(data, Platform.TrackingKey);
            KorvaneInventory.Promotion = KnownPromotions(Read(data, Platform.PromotionKey));
            s_saleCatalog = Read(data, Platform.CatalogKey);
            s_boothWords = Read(data, Platform.TicketBoothPromotionKey).Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        }
        if (login?.AdsConfig != null) _adsConfig = login.AdsConfig;
        if (login?.EventData != null) Announce(login.EventData);
        else if (s_jsonDataUrl.Length > 0) DownloadBundleEventDataCached(s_jsonDataUrl);
        else if (login != null) Announce(null);
        // Without an address the bundle comes with the login only.
        else KorvaneClient.LogInAgain();
        if (login != null && IsTestDevice) PrepareTestDevice();
        PromotionReady.Value = true;
    }

    /// <param name="news">Null when none came.</param>
    static void Announce(BundleEventData? news)
    {
        if (news != null) OnEventDataReady.Value = news;
        if (news != null || Store2.DiamondItems == null) FetchCatalogs(news?.SaleData?.CatalogId is { Length: > 0 } sale ? sale : s_saleCatalog);
    }

    /// <summary>From "sofia,lake" to ".sofia.lake.": features look for a word between dots.</summary>
    internal static string KnownPromotions(string words)
    {
        var known = words.Split(',').Where(static w => w == KorvaneInventory.StoreBundleWord || PromotionWords.Contains(w));
        return "." + string.Concat(known.Select(static w => w == KorvaneInventory.StoreBundleWord ? w : w + "."));
    }

    static void FetchCatalogs(string sale)
    {
        var boothWords = s_boothWords;
        KorvaneInventory.Catalog = sale.Replace(".", "", StringComparison.Ordinal);
        KorvaneClient.GetFilteredCatalog(new() { KorvaneId = KorvaneClient.KorvaneId, Prefix = Catalogs + Platform.DefaultCatalog }, reply => Store2.FillMainCatalog(reply, Platform.DefaultCatalog, sale));
        KorvaneClient.GetFilteredCatalog(new() { KorvaneId = KorvaneClient.KorvaneId, Prefix = Catalogs + "pes" }, reply => Store2.FillTicketBoothCatalog(reply, boothWords));
    }

    static string Read(Dictionary<string, string> data, string key) => data.GetValueOrDefault(key) ?? "";
}
