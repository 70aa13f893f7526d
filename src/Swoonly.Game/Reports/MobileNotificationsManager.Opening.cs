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
        MobileNotificationType.Sale => "store",
        MobileNotificationType.NewGirl => "girls",
        MobileNotificationType.LteGirl or MobileNotificationType.LtePinup or MobileNotificationType.LteOutfits => "lte",
        _ => null,
    };

    static IEnumerator Opening(string panel, NotificationData data)
    {
        yield return GameState.currentState?.Object.Get<DeeplinkManager>()?.OpenWhenReady(panel);
        if (data.NotificationType == MobileNotificationType.PhoneFlingNewText) GameState.GetCellphone()?.OpenChat((short)data.ID);
        // She waits in a season.
        else if (data.NotificationType == MobileNotificationType.NewGirl) PesEventCenterManager.ShowFromOutside();
        // It is on the diamonds' shelf.
        else if (data.NotificationType == MobileNotificationType.Sale) PanelScript.Page?.Get<StoreUI>()?.SetCategoryAndTab(StoreUI.StoreCategories.Currency, 0);
    }
}
