namespace Swoonly.Game;

/// <summary>Calls the player back for the next event.</summary>
public sealed partial class TaskManager
{
    /// <summary>The word of the backend that allows it.</summary>
    const string Announces = "notifylte";

    /// <summary>Null when it is nothing for this player.</summary>
    public NotificationData? GetNextLteNotification()
    {
        if (CurrentEvent == null || !Universe.Events.TryGetValue(CurrentEvent.NextEventID, out var next) || next.RewardType is not [var reward, ..]) return null;
        if (!KorvaneInventory.IsPromoted(Announces) || HasEquivalent(next.EventID)) return null;
        var kind = reward switch
        {
            EventRewardType.ExclusivePinup => MobileNotificationType.LtePinup,
            EventRewardType.NewGirl => MobileNotificationType.LteGirl,
            _ => MobileNotificationType.LteOutfits,
        };
        return new()
        {
            NotificationType = kind,
            ID = (int)kind,
            Title = Translations.GetTranslation("notification_event_title", "A special Event has started!"),
            Text = Translations.GetTranslation("notification_event_text", "Don't miss your chance to start earning a special reward!"),
            FireTime = CurrentEvent.EndTimeUTC,
        };
    }
}
