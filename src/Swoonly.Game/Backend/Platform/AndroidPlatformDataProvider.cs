namespace Swoonly.Game;

public sealed class AndroidPlatformDataProvider : IPlatformDataProvider
{
    const string Overrides = "StreamingAssets/Android/";

    // Read before the program sets a culture of its own.
    static readonly CultureInfo Culture = CultureInfo.CurrentUICulture;

    public string JsonAdConfigKey => "androidAdsConfig3";
    public string JsonDataUrlKey => "androidEventData2";
    public string OverrideJsonAdConfigPath => Overrides + "adsConfig.json";
    public string OverrideJsonDataPath => Overrides + "bundleEventData.json";
    public string PromotionKey => "androidPromotion";
    public string TicketBoothPromotionKey => "androidTicketBoothPromotion";
    public string TrackingKey => "androidTracking";
    public string CatalogKey => "androidCatalog";
    public string DefaultCatalog => "android";

    public string? GetSystemCultureInfoName() => CultureName(Culture.TwoLetterISOLanguageName, Device.Region);

    internal static string? CultureName(string? language, string country)
    {
        // The invariant culture of a system without any settings has no language.
        if (string.IsNullOrEmpty(language) || language == "iv") return null;
        return $"{Renewed(language)}-{country}";
    }

    /// <summary>Systems may still report codes that were replaced long ago.</summary>
    static string Renewed(string language) => language.ToLowerInvariant() switch
    {
        "in" => "id",
        "iw" => "he",
        "ji" => "yi",
        _ => language,
    };
}
