using System.Text.Json.Serialization;

namespace Swoonly.Game;

/// <summary>
/// The document with which the backend steers promotions: popups, notifications, the sale, the seasons, the vote. Two documents are
/// never equal, so that a newly read one is always news.
/// </summary>
public sealed partial class BundleEventData
{
    public RequirementData[]? Popups { get; set; }
    public ScheduledNotification[]? Notifications { get; set; }
    public MobileNotificationType[]? NotificationsToCancel { get; set; }
    public SaleData? SaleData { get; set; }
    public PESData[]? EventData { get; set; }

    /// <summary>Whom seasons bring home, and when each of these begins next: packed dates by the girl's name.</summary>
    public Dictionary<string, long>? SeasonGirls { get; set; }
    public DatesData? DatesData { get; set; }
    public UpdateSettings UpdateSetting { get; set; }

    /// <summary>The versions that are asked to update; -1 is no limit.</summary>
    public int MinUpdateVersion { get; set; } = -1;
    public int MaxUpdateVersion { get; set; } = -1;

    /// <summary>A packed date: from then on this document is out of date. 0 is not known.</summary>
    public long NextChange { get; set; }
}

public enum UpdateSettings { None, Optional, Mandatory }

[Flags]
public enum HideEventRequirement
{
    None = 0, CompletedLTE = 1, HasItem = 2, MaxClientVersion = 4, MinClientVersion = 8, OfferwallIronSourceAvailable = 16, MaxApiLevel = 32, MinApiLevel = 64,
    OfferwallTapjoyAvailable = 256,
}

/// <summary>A popup that may be shown, and when it may not.</summary>
public sealed partial class RequirementData
{
    public string? asset { get; set; }
    public HideEventRequirement hideEventRequirement { get; set; }
    public int[]? ids { get; set; }
    public long itemId { get; set; }
    public int maximumDisplayCount { get; set; }
    public int displayCooldownMinutes { get; set; }
    public int displayDelayMinutes { get; set; }
}

public sealed partial class SaleData
{
    /// <summary>A packed date; 0 is no sale.</summary>
    public long EndOfSale { get; set; }
    public string? CatalogId { get; set; }

    public DateTime GetEndOfSale() => SavedDate.FromBinary(EndOfSale);
}

/// <summary>The two-girl vote, as packed dates.</summary>
public sealed class DatesData
{
    public long EndDate { get; set; }
    public long StartDate { get; set; }
    public long ResultsDate { get; set; }

    [JsonIgnore] public DateTime StartDateTime => SavedDate.FromBinary(StartDate);
    [JsonIgnore] public DateTime EndDateTime => SavedDate.FromBinary(EndDate);
    [JsonIgnore] public DateTime ResultsDateTime => SavedDate.FromBinary(ResultsDate);
}
