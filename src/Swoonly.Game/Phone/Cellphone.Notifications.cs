namespace Swoonly.Game;

/// <summary>Messages that arrive while the game is closed.</summary>
public sealed partial class Cellphone
{
    /// <summary>Nobody needs to be told of a message that comes sooner.</summary>
    const int ShortestNotified = 7200;

    /// <summary>The player has clicked on her message, or on the card of somebody who comes when it has ended.</summary>
    internal void OpenChat(short id)
    {
        if (IsRunning && CurrentGirl?.Id != id && IsUnlocked(id)) Open(Universe.CellphoneGirls[id]);
    }

    /// <summary>What the system is to tell while the game is closed.</summary>
    public List<NotificationData> GetPhoneFlingNotifications()
    {
        var planned = new List<NotificationData>();
        foreach (var contact in Universe.CellphoneGirls.Values)
        {
            if (!IsUnlocked(contact.Id) || HasNotification(contact.Id, out var seconds) != 0 || seconds < ShortestNotified) continue;
            if (contact.NextStored is not { } next) continue;
            var name = Translations.GetCellphoneName(contact);
            var text = next is PhoneModel.PhoneImage ? Translations.Format("notification_phone_image", "{0} has sent you an image.", name) : contact.TextOf(next);
            // Counted from when the chat was stored, which may be hours ago.
            var arrival = contact.WhenStored().AddSeconds(seconds);
            var icon = ShouldShowContactIcon(contact.Id) ? "icon_" + contact.AssetBundle.ToLowerInvariant() : "icon_locked";
            planned.Add(new NotificationData
            {
                NotificationType = MobileNotificationType.PhoneFlingNewText, ID = contact.Id, Title = name, Text = text, Subtitle = text, FireTime = arrival.ToLocalTime(), LargeIcon = icon,
            });
        }
        return planned;
    }
}
