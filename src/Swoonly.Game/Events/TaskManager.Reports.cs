namespace Swoonly.Game;

/// <summary>What others tell about the events.</summary>
public sealed partial class TaskManager
{
    /// <summary>Another event has begun and its tasks are there.</summary>
    public event Action? OnCurrentEventLoaded;

    public bool IsDailyTaskCompleted => false;
    public int GetClaimedEventTokens() => 0;

    /// <summary>Announces the next event; null when it is nothing for this player.</summary>
    public NotificationData? GetNextLteNotification() => null;

    void RaiseEventLoaded() => OnCurrentEventLoaded?.Invoke();
}
