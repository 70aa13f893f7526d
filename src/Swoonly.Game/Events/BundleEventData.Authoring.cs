using System.Text.Json.Serialization;

namespace Swoonly.Game;

/// <summary>What the tool that writes the bundle, and test devices, need besides its members.</summary>
public sealed partial class BundleEventData
{
    /// <summary>Appends to an array that others may be reading: they keep the old one.</summary>
    public static void AddToArray<T>(ref T[]? array, T value, bool checkUniqueValue)
    {
        if (checkUniqueValue && array?.Contains(value) == true) return;
        array = [.. array ?? [], value];
    }

    public void UpdateAssetBundle(RequirementData requirement)
    {
        var popups = Popups;
        AddToArray(ref popups, requirement, checkUniqueValue: false);
        Popups = popups;
    }

    public void SetNotifications(ScheduledNotification[]? notifications) => Notifications = notifications;
    public void SetNotificationsToCancel(MobileNotificationType[]? notificationsToCancel) => NotificationsToCancel = notificationsToCancel;

    /// <summary>The same promotions with seasons that begin in a moment.</summary>
    /// <param name="pesEvents">The bundle and the number of each season.</param>
    public BundleEventData WithDebugPES(Dictionary<string, int> pesEvents)
    {
        var now = Time.UtcNow.AddDays(Utilities.DateOffset);
        return new()
        {
            Popups = Popups,
            SaleData = SaleData,
            EventData = [.. pesEvents.Select(season => new PESData
            {
                AssetBundle = season.Key,
                Id = season.Value,
                StarterpackItemId = string.Create(CultureInfo.InvariantCulture, $"pes{season.Value}_starterpack"),
                FinishpackItemId = string.Create(CultureInfo.InvariantCulture, $"pes{season.Value}_finishpack"),
                StartOfPES = now.AddSeconds(10).ToBinary(),
                EndOfPES = now.AddDays(4).ToBinary(),
                EndOfStarter = now.AddDays(3).ToBinary(),
            })],
        };
    }
}

public sealed partial class SaleData
{
    /// <summary>As the author types it, the month first.</summary>
    [JsonIgnore] public string DateString { get; set; } = "MM/dd/yyyy";
    [JsonIgnore] public string[] DateFormats { get; } = ["MM/dd/yyyy", "M/dd/yyyy", "M/d/yyyy", "MM/d/yyyy"];
    [JsonIgnore] public int Hour { get; set; } = 16;
    [JsonIgnore] public int Minute { get; set; }

    public void Reset() => EndOfSale = 0;

    /// <summary>What can't be read leaves the sale as it is; nothing at all ends it.</summary>
    public bool TrySetDate(string? dateString, int hour, int minute)
    {
        if (string.IsNullOrEmpty(dateString)) Reset();
        if (!DateTime.TryParseExact(dateString, DateFormats, CultureInfo.InvariantCulture, DateTimeStyles.None, out var day)) return false;
        EndOfSale = day.AddHours(hour).AddMinutes(minute).ToBinary();
        return true;
    }

    public void OnBeforeSerialize() => TrySetDate(DateString, Hour, Minute);
}
