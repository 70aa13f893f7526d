namespace Swoonly.Game;

/// <summary>Under which names the backend keeps an edition's title data and catalogs. Null: the edition has no such entry.</summary>
public interface IPlatformDataProvider
{
    string? JsonAdConfigKey { get; }

    /// <summary>Where the event bundle can be downloaded.</summary>
    string JsonDataUrlKey { get; }
    string? OverrideJsonAdConfigPath { get; }
    string OverrideJsonDataPath { get; }

    /// <summary>What is being promoted, as words with commas.</summary>
    string PromotionKey { get; }
    string TicketBoothPromotionKey { get; }
    string TrackingKey { get; }

    /// <summary>Names the catalog of a running sale.</summary>
    string CatalogKey { get; }

    /// <summary>The regular catalog itself.</summary>
    string DefaultCatalog { get; }

    string? GetSystemCultureInfoName();
}
