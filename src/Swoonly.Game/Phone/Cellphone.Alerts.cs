namespace Swoonly.Game;

/// <summary>Who has written, who waits for an answer, and how the rest of the game hears of it.</summary>
public sealed partial class Cellphone
{
    public enum NotificationType { None, NewMessage, PendingReply, DownloadRequired }

    /// <summary>The date of a chat whose next conversation can't take place yet.</summary>
    const long Waiting = long.MaxValue;

    static Dictionary<short, bool>? s_pfCacheStatus;

    int currentNotification;
    int shownSecond;

    public Sprite? CellphoneSprite { get; set; }
    public Sprite? CellphoneNotificationSprite { get; set; }

    public static bool IsDownloadRequired(short id)
    {
        if (s_pfCacheStatus == null) CheckForCache();
        return s_pfCacheStatus?.GetValueOrDefault(id) ?? false;
    }

    /// <summary>Looks anew for what each chat needs, and again when a download has ended.</summary>
    public static void CheckForCache()
    {
        if (GameState.AssetManager is not { } bundles) return;
        s_pfCacheStatus = Universe.CellphoneGirls.ToDictionary(static c => c.Key, c => IsMissing(c.Value));
        GameState.GetCellphone()?.UpdateNotifications();
        if (GameState.FindChild<DownloadContent>("Popups/Download Content Popup") is { } downloads && !downloads.OnDownloadComplete.Contains(CheckForCache))
            downloads.OnDownloadComplete.Add(CheckForCache);

        bool IsMissing(PhoneModel contact) =>
            !bundles.IsCached(PictureBundle(contact)) || (contact.HasPhoneCall && !bundles.IsCached(contact.PhoneCallAssetBundle));
    }

    /// <param name="id">The contact.</param>
    /// <param name="seconds">How long the next message took when the chat was stored; -4 when none is under way.</param>
    public static int HasNotification(short id, out int seconds)
    {
        seconds = PhoneModel.PhonePrefs.Paused;
        if (!Universe.CellphoneGirls.TryGetValue(id, out var contact)) return (int)NotificationType.None;
        var tokens = contact.PathPref.Tokens;
        if (tokens > contact.MessageCount) return (int)NotificationType.None;
        if (tokens > 0) seconds = contact.PathPref.Pref!.CurrentTime;
        return (int)StateOf(contact, tokens, seconds);
    }

    /// <summary>Badges, names and the bottom bar.</summary>
    public void UpdateNotifications()
    {
        ListContacts();
        var all = 0;
        var news = 0;
        foreach (var id in availableFlings)
        {
            if (!Universe.CellphoneGirls.TryGetValue(id, out var contact)) continue;
            // What happens in the open chat is seen there.
            if (contact == CurrentGirl && !contact.HasPhoneCall) continue;
            var state = HasNotification(id, out _);
            if (IsRunning && rows.GetValueOrDefault(id) is { } row) UpdateRow(row, contact, (NotificationType)state);
            all |= state;
            if (state == (int)NotificationType.NewMessage) news++;
        }
        ShowInBar(all, news);
        if ((all & 1) != 0 && (currentNotification & 1) == 0) Utilities.PlaySound(Audio.AudioFile.PhoneVibrate);
        currentNotification = all;
    }

    /// <summary>Countdowns in the list go on by the second, however few frames a quiet game needs.</summary>
    void RefreshList()
    {
        var second = Time.UtcNow.Second;
        if (second == shownSecond) return;
        shownSecond = second;
        UpdateNotifications();
    }

    static NotificationType StateOf(PhoneModel contact, int tokens, int seconds)
    {
        var date = contact.DatePref.GetLong(0);
        var next = contact.NextStored;
        if (date is not (0 or Waiting) && seconds != PhoneModel.PhonePrefs.Paused)
        {
            if (IsDownloadRequired(contact.Id)) return NotificationType.DownloadRequired;
            // Since then a reset may have taken away what they were about to talk about.
            if (next != null && IsHeldBack(next)) return NotificationType.None;
            if (seconds == 0) return NotificationType.PendingReply;
            return contact.SecondsLeft <= 0 ? NotificationType.NewMessage : NotificationType.None;
        }
        if (IsDownloadRequired(contact.Id)) return IsUnlocked(contact.Id) ? NotificationType.DownloadRequired : NotificationType.None;
        if (tokens == 0) return IsUnlocked(contact.Id) ? NotificationType.NewMessage : NotificationType.None;
        return next != null && HasConversation(contact.Id, next.ConversationId) ? NotificationType.NewMessage : NotificationType.None;
    }

    void ShowInBar(int all, int news)
    {
        if (GameState.currentState?.Object.Find("Bottom UI/FlingsBTN") is not { } button) return;
        if (button.Find<Image>("Icon") is { } icon && (all != 0 ? CellphoneNotificationSprite : CellphoneSprite) is { } sprite) icon.Sprite = sprite;
        if (button.Find("Notification") is not { } badge) return;
        badge.Active = news > 0;
        badge.Write("Text", news.ToString(CultureInfo.InvariantCulture));
    }
}
