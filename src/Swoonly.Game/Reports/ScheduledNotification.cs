namespace Swoonly.Game;

public enum MobileNotificationType { UserAway, PhoneFlingNewText, Sale, NewGirl, NewPhoneFlingAvailable, LteGirl, LtePinup, LteOutfits, Debug = 100 }

/// <summary>A notification that the backend announces ahead.</summary>
public sealed class ScheduledNotification
{
    public MobileNotificationType NotificationType { get; set; } = MobileNotificationType.Debug;
    public string Title { get; set; } = "";
    public string Message { get; set; } = "";
    public string? DateString { get; set; }
    public string[] DateFormats { get; set; } = ["MM/dd/yyyy", "M/dd/yyyy", "M/d/yyyy", "MM/d/yyyy"];
    public int Hour { get; set; } = 9;
    public int Minute { get; set; }

    /// <summary>Dropped once this event is done, or once this item is owned; -1 is none.</summary>
    public int CompletedLteID { get; set; } = -1;
    public long ItemID { get; set; } = -1;
    public string LargeIcon { get; set; } = "";
    public int MinVersion { get; set; } = -1;
    public int MaxVersion { get; set; } = -1;

    /// <summary>A packed date.</summary>
    public long TargetDateTime { get; set; }
}
