namespace Swoonly.Game;

/// <summary>Who clicks on a notification wants to see what it speaks of.</summary>
public static partial class MobileNotificationsManager
{
    public static void Open(NotificationData data)
    {
        (string Panel, Action? Then)? way = data.NotificationType switch
        {
            MobileNotificationType.PhoneFlingNewText => ("cellphone", () => GameState.GetCellphone()?.OpenChat((short)data.ID)),
            MobileNotificationType.NewPhoneFlingAvailable => ("cellphone", null),
            MobileNotificationType.Sale => ("store", static () => PanelScript.Current?.ClickDiamonds()),
            // She waits in a season.
            MobileNotificationType.NewGirl => ("girls", PesEventCenterManager.ShowFromOutside),
            MobileNotificationType.LteGirl or MobileNotificationType.LtePinup or MobileNotificationType.LteOutfits => ("lte", null),
            _ => null,
        };
        if (way is var (panel, then)) GameState.currentState?.Run(Opening(panel, then));
    }

    static IEnumerator Opening(string panel, Action? then)
    {
        yield return GameState.currentState?.Object.Get<DeeplinkManager>()?.OpenWhenReady(panel);
        then?.Invoke();
    }
}
