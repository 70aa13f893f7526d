namespace Swoonly.Game;

/// <summary>The event center: seasons, ticket booth and tickets under one roof. So far only the booth has moved in.</summary>
public sealed partial class PesEventCenterManager : Component
{
    const string BoothSeen = "ticketboothSeen";

    public TicketBooth? _ticketBooth { get; set; }

    /// <summary>On the girls' screen. While there are no seasons it leads straight to the booth.</summary>
    public Button? _eventCenterBtn { get; set; }
    public bool IsInitialized { get; private set; }

    /// <summary>Seasons may close it; without any it is open.</summary>
    public bool TicketBoothDisabled { get; private set; }

    static PesEventCenterManager? Current => GameState.currentState?.Object.Get<PesEventCenterManager>();

    /// <summary>Opens the ticket booth at one of its prizes.</summary>
    public static void ShowTicketBoothDeeplink(string itemId) => Current?._ticketBooth?.ShowWithDeeplink(itemId);

    public void Initialize()
    {
        Store2.OnTicketBoothItemsReady -= FeatureCheapestGirl;
        Store2.OnTicketBoothItemsReady += FeatureCheapestGirl;
        FeatureCheapestGirl();
        Utilities.Rebind(_eventCenterBtn, () => ShowTicketBooth(true));
        IsInitialized = true;
        Girl.InitDeeplinking();
    }

    /// <summary>There is nothing to see before the first season.</summary>
    public void ShowEventCenter(bool show) { }

    public void SetNotificationState(string tabId, bool on) { }

    public void ShowTicketBooth(bool show)
    {
        if (!show) _ticketBooth?.Hide();
        else if (!Store2.IsTicketBoothReady) Log.Warning("[TicketBooth] Attempted to show before items ready; ignoring.");
        else
        {
            PlayerPrefs.SetInt(BoothSeen, 1, ignorePes: true);
            _ticketBooth?.Show();
        }
    }

    protected override void OnDestroyed() => Store2.OnTicketBoothItemsReady -= FeatureCheapestGirl;
}
