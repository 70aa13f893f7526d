using Tmds.DBus.Protocol;

namespace Swoonly.Local;

/// <summary>
/// The desktop's own notifications, on systems that offer them over the session bus. There is one bubble for the whole game: a new
/// message takes the place of the last. A click on it brings the game to the front and leads to what it speaks of.
/// </summary>
public sealed class DesktopBubble
{
    const string Service = "org.freedesktop.Notifications";
    const string Path = "/org/freedesktop/Notifications";

    static readonly Dictionary<string, string> Pictures = new()
    {
        ["icon_sale"] = "store", ["icon_locked"] = "lover", ["icon_new_convo"] = "phone", ["icon_pinup"] = "album", ["icon_outfits"] = "gift",
    };

    readonly string icons = System.IO.Path.GetFullPath(System.IO.Path.Combine(Host.Current.Options.Content, "art", "icons"));
    DBusConnection? bus;
    uint shown;
    NotificationData? said;

    /// <summary>Returns at once. Where there are no bubbles the game's button lights up, and the log holds the words.</summary>
    public void Show(NotificationData data) => _ = ShowAsync(data);

    async Task ShowAsync(NotificationData data)
    {
        try
        {
            if (bus == null && await Connect().ConfigureAwait(false) is { } connected) bus = connected;
            said = data;
            if (bus != null)
                shown = await bus.CallMethodAsync(Notify(bus, data), static (Message reply, object? _) => reply.GetBodyReader().ReadUInt32(), null).ConfigureAwait(false);
            else ShowWithout(data, "this system has no bubbles");
        }
        catch (Exception e) when (e is DBusExceptionBase or IOException or InvalidOperationException)
        {
            bus?.Dispose();
            bus = null;
            ShowWithout(data, e.Message);
        }
    }

    static void ShowWithout(NotificationData data, string reason)
    {
        App.Beckon();
        Log.Info($"[Notifications] {data.Title}: {data.Text} ({reason})");
    }

    async Task<DBusConnection?> Connect()
    {
        if (!OperatingSystem.IsLinux() || DBusAddress.Session is not { } address) return null;
        var made = new DBusConnection(address);
        await made.ConnectAsync().ConfigureAwait(false);
        var clicks = new MatchRule { Type = MessageType.Signal, Interface = Service, Path = Path, Member = "ActionInvoked" };
        await made.AddMatchAsync(clicks, static (Message message, object? _) => message.GetBodyReader().ReadUInt32(), (Notification<uint> click) =>
        {
            if (!click.HasValue || click.Value != shown || said is not { } data) return;
            App.StartedAgain("");
            App.Post(() => MobileNotificationsManager.Open(data));
        }, emitOnCapturedContext: false).ConfigureAwait(false);
        return made;
    }

    MessageBuffer Notify(DBusConnection to, NotificationData data)
    {
        using var writer = to.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Path, Service, "Notify", "susssasa{sv}i");
        writer.WriteString("Swoonly");
        writer.WriteUInt32(shown);
        var usual = data.NotificationType == MobileNotificationType.PhoneFlingNewText ? "phone" : "heart";
        writer.WriteString(System.IO.Path.Combine(icons, Pictures.GetValueOrDefault(data.LargeIcon, usual) + ".svg"));
        writer.WriteString(data.Title);
        writer.WriteString(Plain(data.Text));
        writer.WriteArray(new[] { "default", "Swoonly" });
        writer.WriteDictionary(new Dictionary<string, VariantValue> { ["desktop-entry"] = "swoonly" });
        writer.WriteInt32(-1);
        return writer.CreateMessage();
    }

    /// <summary>Desktops read simple markup in the text.</summary>
    static string Plain(string text) =>
        text.Replace("&", "&amp;", StringComparison.Ordinal).Replace("<", "&lt;", StringComparison.Ordinal).Replace(">", "&gt;", StringComparison.Ordinal);
}
