namespace Swoonly.Game;

/// <summary>Badges on the tabs. While there is one, the button pulses.</summary>
public sealed partial class PesEventCenterManager
{
    readonly Dictionary<string, bool> _tabNotificationStates = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Seasons that were announced as begun.</summary>
    readonly HashSet<string> _liveEventNotificationsSent = new(StringComparer.OrdinalIgnoreCase);
    readonly HashSet<string> _sessionNotificationSeen = new(StringComparer.OrdinalIgnoreCase);
    bool _pendingEventCenterPulse;

    public void EnableNotification(string tabId, bool isOncePerSession)
    {
        if (!_sessionNotificationSeen.Add(tabId) && isOncePerSession) return;
        SetNotificationState(tabId, true);
    }

    public void DisableNotification(string tabId) => SetNotificationState(tabId, false);

    public void SetNotificationState(string tabId, bool on)
    {
        if (tabId.Length == 0) return;
        _tabNotificationStates[tabId] = on;
        PesEventCenterDisplay?.SetTabNotification(tabId, on);
        Pulse();
    }

    public void ClearAllNotifications()
    {
        foreach (var tab in _tabNotificationStates.Keys.ToArray()) SetNotificationState(tab, false);
    }

    /// <summary>A hidden button can't pulse; it makes up for it when it is shown.</summary>
    public void ApplyPendingPulseState()
    {
        if (_eventCenterBtn is not { Object.IsShown: true } || _eventCenterBtn.Object.Get<UIPulseNotification>() is not { } pulse) return;
        if (_pendingEventCenterPulse) pulse.EnablePulse();
        else pulse.DisablePulse();
    }

    void FollowTabs()
    {
        _liveEventNotificationsSent.Clear();
        if (PesEventCenterDisplay is not { } display) return;
        display.OnTabViewed -= DisableNotification;
        display.OnTabViewed += DisableNotification;
        display.SetTabNotifications(_tabNotificationStates);
    }

    void Pulse()
    {
        _pendingEventCenterPulse = _tabNotificationStates.ContainsValue(true);
        ApplyPendingPulseState();
    }

    /// <summary>A season that has begun and was never entered.</summary>
    void TryNotifyLivePesEvents()
    {
        if (Universe.PES || IntroScreen.TutorialState < IntroScreen.State.HobbiesActive) return;
        var now = Utilities.ServerTimeWithOffset;
        foreach (var season in PesManager.LoadedPES)
            if (season.Id is { Length: > 0 } id && season.IsLive(now) && !season.HasEnteredPes() && _liveEventNotificationsSent.Add(id)) EnableNotification(id, isOncePerSession: true);
        ApplyPendingPulseState();
    }
}
