namespace Swoonly.Game;

/// <summary>Badges on the tabs. They are asked for before the tabs exist, too.</summary>
public sealed partial class PesEventCenterDisplay
{
    readonly Dictionary<string, SceneObject> _tabNotifications = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, bool> _requestedNotificationStates = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>With the tab's id.</summary>
    public event Action<string>? OnTabViewed;

    public void RegisterTabNotification(string tabId, SceneObject tabButton)
    {
        if (tabId.Length == 0) return;
        if (tabButton.Find("Notification") is not { } badge)
        {
            Log.Warning($"[PES Event Center] Missing Notification object on tab {tabId}");
            return;
        }
        _tabNotifications[tabId] = badge;
        badge.Active = _requestedNotificationStates.GetValueOrDefault(tabId);
    }

    public void SetTabNotification(string tabId, bool on)
    {
        _requestedNotificationStates[tabId] = on;
        if (_tabNotifications.TryGetValue(tabId, out var badge)) badge.Active = on;
    }

    public void SetTabNotifications(IReadOnlyDictionary<string, bool> notifications)
    {
        foreach (var (tab, on) in notifications) SetTabNotification(tab, on);
    }

    /// <summary>Whoever looks at a page has seen what its badge was about.</summary>
    void HandleTabViewed(string tabId)
    {
        if (!Object.IsShown || tabId.Length == 0) return;
        SetTabNotification(tabId, false);
        OnTabViewed?.Invoke(tabId);
    }
}
