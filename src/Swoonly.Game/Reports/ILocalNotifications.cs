namespace Swoonly.Game;

/// <summary>Shows messages outside of the window, later and without the game's help.</summary>
public interface ILocalNotifications
{
    /// <param name="id">Replaces what is pending under it.</param>
    /// <param name="group">Players may switch groups off one by one, where the system offers that.</param>
    /// <param name="data">Its fire time is the player's own clock.</param>
    void Schedule(int id, string group, NotificationData data);

    void Cancel(int id);
    void CancelAll();
}
