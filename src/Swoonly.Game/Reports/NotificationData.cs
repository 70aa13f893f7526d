namespace Swoonly.Game;

/// <summary>One notification to post.</summary>
public sealed record NotificationData
{
    public MobileNotificationType NotificationType { get; init; }

    /// <summary>Tells notifications of one kind apart; 24 bits.</summary>
    public int ID { get; init; }
    public string Title { get; init; } = "";
    public string Text { get; init; } = "";

    /// <summary>Night hours move to the next morning when it is posted.</summary>
    public DateTime FireTime { get; set; }
    public string Subtitle { get; init; } = "";
    public string SmallIcon { get; init; } = "icon_small_default";

    /// <summary>Empty: that of its kind.</summary>
    public string LargeIcon { get; init; } = "";

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"[{NotificationType}]\n{Title}\n{Text}\n{FireTime:D}\n{FireTime:T}\nSmall Icon: {SmallIcon}\nLarge Icon: {LargeIcon}");
}
