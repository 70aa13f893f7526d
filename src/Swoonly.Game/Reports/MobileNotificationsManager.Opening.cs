namespace Swoonly.Game;

/// <summary>Who clicks on a notification wants to see what it speaks of.</summary>
public static partial class MobileNotificationsManager
{
    public static void Open(NotificationData data)
    {
        if (PanelOf(data.NotificationType) is { } panel) GameState.currentState?.Run(Opening(panel, data));
    }

    static string? PanelOf(MobileNotificationType type) => type switch
    {
        MobileNotificationType.PhoneFlingNewText or MobileNotificationType.NewPhoneFlingAvailable => "cellphone",
        MobileNotificationType.Sale or MobileNotificationType.NewGirl => "store",
        MobileNotificationType.LteGirl or MobileNotificationType.LtePinup or MobileNotificationType.LteOutfits => "lte",
        _ => null,
    };

    /// <summary>What had been open when the player left, and the report of his absence, come first.</summary>
    static IEnumerator Opening(string panel, NotificationData data)
    {
        yield return Wait.Until(static () => !Popup.IsAnyOpen && !StoryTime.IsOn);
        GameState.currentState?.Object.Get<DeeplinkManager>()?.OpenPanelByName(panel);
        if (data.NotificationType == MobileNotificationType.PhoneFlingNewText) GameState.GetCellphone()?.OpenChat((short)data.ID);
    }
}
