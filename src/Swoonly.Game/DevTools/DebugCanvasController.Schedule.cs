using System.Text;
using System.Text.Json;

namespace Swoonly.Game;

/// <summary>A tester writes the list of notifications that otherwise the backend sends. It holds until it is erased, also after a new start.</summary>
public sealed partial class DebugCanvasController
{
    const string EditorButtons = "Editor Buttons";
    const string Dismissable = "You can dismiss this popup at any time";

    /// <summary>By the texts of the list; a row with any other is left out.</summary>
    static readonly Dictionary<string, MobileNotificationType> ScheduledTypes = new()
    {
        ["LTE Girl"] = MobileNotificationType.LteGirl, ["LTE Outfits"] = MobileNotificationType.LteOutfits, ["LTE Pinup"] = MobileNotificationType.LtePinup,
        ["Sale"] = MobileNotificationType.Sale, ["New Girl"] = MobileNotificationType.NewGirl, ["New Phone Fling"] = MobileNotificationType.NewPhoneFlingAvailable,
    };

    readonly List<SceneObject> NotificationsList = [];

    /// <summary>The tester's list takes the place of the backend's. Either is reported.</summary>
    public void ReplaceSchedule(ref ScheduledNotification[]? notifications, ref MobileNotificationType[]? notificationsToCancel)
    {
        var own = ReadSchedule();
        if (own != null) (notifications, notificationsToCancel) = (own.Notifications, own.NotificationsToCancel);
        if (notifications is { Length: > 0 })
            ShowTemporaryPopup("Scheduled Notifications " + (own != null ? "- Debug" : "- Remote"), GetNotificationsReport(notifications, notificationsToCancel), UntilTapped);
    }

    BundleEventData? ReadSchedule()
    {
        var saved = PlayerPrefs.GetString(ScheduleKey, ignorePes: true);
        if (saved.Length == 0) return null;
        try
        {
            return KorvaneJson.Read<BundleEventData>(saved);
        }
        catch (JsonException)
        {
            ShowTemporaryPopup("Error", $"Could not load Scheduled notifications from Json: {saved}", 5);
            return null;
        }
    }

    void EraseSchedule()
    {
        PlayerPrefs.DeleteKey(ScheduleKey, ignorePes: true);
        ShowTemporaryPopup("Scheduled Notifications Erased", "You may dismiss this dialog.", 4);
    }

    SceneObject CreateScheduleEditor()
    {
        var editor = CreatePanel(PanelToActivate!, "Schedule Notifications", isMainPanel: false);
        var panel = Content(editor);
        AddVerticalLayout(panel);
        AddScheduledNotification(panel);
        MakeHorizontalLayout(panel, EditorButtons,
            MakeDebugButton(panel, "Add", () => AddScheduledNotification(panel)), MakeDebugButton(panel, "Remove", RemoveScheduledNotification),
            MakeDebugButton(panel, "Schedule", ScheduleDebugNotifications), MakeDebugButton(panel, "Help", ShowNotificationsHelp));
        return editor;
    }

    void AddScheduledNotification(SceneObject panel)
    {
        NotificationsList.Add(Make("Notification Template", panel, "Notification"));
        panel.Find(EditorButtons)?.MoveToTop();
    }

    void RemoveScheduledNotification()
    {
        if (NotificationsList.Count < 2) return;
        NotificationsList[^1].Destroy();
        NotificationsList.RemoveAt(NotificationsList.Count - 1);
    }

    void ScheduleDebugNotifications()
    {
        ScheduledNotification[] scheduled = [.. NotificationsList.Select(GetScheduledNotification).OfType<ScheduledNotification>()];
        var report = GetNotificationsReport(scheduled, null);
        if (scheduled.Length == 0)
        {
            ShowTemporaryPopup("Notifications Report", report, 15, 0.3f);
            return;
        }
        PlayerPrefs.SetRecord(ScheduleKey, new BundleEventData { Notifications = scheduled }, ignorePes: true);
        PlayerPrefs.Save();
        ShowTemporaryPopup("Notifications Report", report + "\n\n Game will be restarted", 15, 0.3f, static () =>
        {
            // The list is read with the next start.
            State?.StoreState(force: true);
            Current?.LoadDebugSave(PlayerPrefs.Export());
        });
    }

    /// <returns>Null for a row without a kind.</returns>
    static ScheduledNotification? GetScheduledNotification(SceneObject row)
    {
        if (!ScheduledTypes.TryGetValue(row.Find<DropDown>("Notification Type Dropdown")?.SelectedText ?? "", out var type)) return null;
        var (hours, minutes) = (Number("Hours"), Number("Minutes"));
        var delay = hours == 0 && minutes == 0 ? TimeSpan.FromMinutes(1) : TimeSpan.FromHours(Math.Max(0, hours)) + TimeSpan.FromMinutes(Math.Max(0, minutes));
        var made = new ScheduledNotification
        {
            NotificationType = type,
            TargetDateTime = MobileFeaturesUtil.AdjustDateTime(Time.Now + delay).ToBinary(),
            ItemID = Limit("Item ID"),
            CompletedLteID = Limit("LTE ID"),
            LargeIcon = row.Find<InputField>("Large Icon")!.Text,
            MinVersion = Limit("Min Version"),
            MaxVersion = Limit("Max Version"),
        };
        made.Title = (made.ItemID > 0, made.CompletedLteID > 0) switch
        {
            (true, true) => "Item and LTE IDs Notification ",
            (true, _) => "Item ID Notification ",
            (_, true) => "LTE ID Notification ",
            _ => "Regular Notification ",
        } + type;
        made.Message = "Info:" + Unless(made.ItemID, " Item: ") + Unless(made.CompletedLteID, " LTE: ") + Unless(made.MinVersion, $"Ver: {GameState.CurrentVersion} Min: ")
            + Unless(made.MaxVersion, $"Ver: {GameState.CurrentVersion} Max: ") + (made.LargeIcon.Length > 0 ? " " + made.LargeIcon : "");
        return made;

        // An empty field shows what it counts as.
        int Limit(string field)
        {
            var input = row.Find<InputField>(field)!;
            if (input.Text.Length == 0) input.Text = "-1";
            return Number(field);
        }

        int Number(string field) => int.TryParse(row.Find<InputField>(field)!.Text, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    static string Unless(long number, string label) => number > 0 ? label + number : "";

    static string GetNotificationsReport(ScheduledNotification[] notifications, MobileNotificationType[]? notificationsToCancel)
    {
        if (notifications.Length == 0) return "No notifications will be sent.\nMake sure to set Notification Types and IDs (where required)." + Dismissable;
        var text = new StringBuilder($"Client Version: {GameState.CurrentVersion}\n\n");
        if (notificationsToCancel is { Length: > 0 }) text.Append("<b>Notifications To Cancel:</b>\n").AppendJoin("", notificationsToCancel.Select(static type => $"-{type}\n")).Append('\n');
        foreach (var n in notifications)
            text.Append(CultureInfo.InvariantCulture, $"<b>[{Text.Escape(n.Title)}]</b> \n{Text.Escape(n.Message)}\n<b>Notification Type:</b> [{n.NotificationType}]\n<b>Fire time:</b> {SavedDate.FromBinary(n.TargetDateTime):MM/dd/yyyy HH:mm}")
                .Append(Unless(n.ItemID, "\n<b>Item ID:</b> ")).Append(Unless(n.CompletedLteID, "\n<b>LTE ID:</b> ")).Append(n.LargeIcon.Length > 0 ? $"\n<b>Custom Large Icon:</b> {Text.Escape(n.LargeIcon)}" : "")
                .Append(Unless(n.MinVersion, "\n<b>Min Version:</b> ")).Append(Unless(n.MaxVersion, "\n<b>Max Version:</b> ")).Append("\n\n");
        return text.Append(Dismissable).ToString();
    }

    void ShowNotificationsHelp() => ShowTemporaryPopup("Notifications Schedule Help",
        "<b>How to use this popup</b>:\n\nJust set the <b>notification types</b> and required <b>IDs</b> (where applicable).\n\n<b>Adjust hours and/or minutes</b>. If no adjustment is made, the system will trigger the notification in 1 minute (local time)\n\n"
        + "<b>Item ID</b> and <b>LTE ID</b> fields will only take numbers.\nThese IDs are used to prevent showing notifications when the user already has those items/LTEs on inventory.\n\n"
        + "<b>Min</b> and <b>Max Version</b> will filter to which clients these notifications will be sent. [Version >= Min] and/or [Version <= Max].\n\n"
        + "If any required ID is missing or no <b>Notification Type</b> is provided, notification(s) won't be scheduled.", UntilTapped);
}
