namespace Swoonly.Game;

/// <summary>Short messages, one at a time: the newest slides in from the right, older ones move up and fade.</summary>
public sealed class Notifications : Component
{
    public enum NotificationType
    {
        Achievement,
        Message,
        TimeBlock,

        /// <summary>What a tap has led to, or why it led to nothing.</summary>
        Answer,
    }

    /// <param name="Shown">For how long it was seen before something else came, in seconds.</param>
    public readonly record struct Notification(NotificationType Type, string Text, string LocalizationId, string TextToInterpolate, float Shown = 0);

    // Seconds.
    const float ToastTime = 3.5f;
    const float MoveTime = 0.25f;
    const float SlideEnd = 1;
    const float ReadAfter = 2.5f;
    const float LastStays = 2;
    const float LastFades = 0.5f;

    // Places in the parent's units.
    internal const float RowHeight = 19;
    internal static readonly Vector2 Rest = new(-50, 240);
    static readonly Vector2 Outside = new(940, 240);

    static Queue<Notification> pendingNotifications = new();
    static readonly Queue<Notification> answers = new();

    float notificationTime = ToastTime;
    float idleTime;

    /// <summary>Null before the first one, and once news was taken away.</summary>
    Notification? newest;

    /// <summary>Each lies in the pill that moves and fades with it.</summary>
    public Text[] NotificationTexts { get; set; } = [];

    /// <summary>The same rows, the newest toast first.</summary>
    public Text[] NotificationOrder { get; private set; } = [];

    internal static void StartRun() => Clear();

    public static void AddNotification(NotificationType type, string locaId, string text, string interpolatedText = "")
    {
        if (type == NotificationType.Achievement) Log.Error("Achievement is calling AddNotification incorrectly!");
        else pendingNotifications.Enqueue(new(type, text, locaId, interpolatedText));
    }

    /// <summary>For news that replaces older news of its kind.</summary>
    /// <returns>Whether any was still waiting.</returns>
    public static bool TakeBack(string locaId)
    {
        var all = pendingNotifications;
        pendingNotifications = new(all.Where(n => n.LocalizationId != locaId));
        return pendingNotifications.Count < all.Count;
    }

    /// <summary>It goes before all news, or nobody would know what is meant.</summary>
    public static void Answer(string locaId, string text, string interpolatedText = "") => answers.Enqueue(new(NotificationType.Answer, text, locaId, interpolatedText));

    /// <summary>What was earned is kept at once: the toast is the player's receipt.</summary>
    public static void AddNotification(Achievements.Achievement achievement)
    {
        pendingNotifications.Enqueue(new(NotificationType.Achievement, achievement.Data.Name, $"{achievement.Localization}_0", ""));
        GameState.GetAchievements()?.StoreState();
        GameState.currentState?.QueueSave();
    }

    /// <summary>Achievements have brought a time block.</summary>
    public static void AddAchievement() => pendingNotifications.Enqueue(new(NotificationType.TimeBlock, "New time block!", "scene_new_time_block", ""));

    public static void Clear()
    {
        pendingNotifications.Clear();
        answers.Clear();
    }

    protected override void OnStart()
    {
        notificationTime = ToastTime;
        NotificationOrder = [.. NotificationTexts];
        foreach (var row in NotificationOrder)
        {
            row.Value = "";
            Fade(row, 0);
        }
    }

    protected override void OnFrame()
    {
        // Behind the title nobody reads.
        if (!GameState.UniverseReady.Value) return;
        // Whatever is being told goes before news. Whoever taps in a popup is answered there.
        var newsWaits = ToastPlace.HasToWait;
        if (answers.Count > 0 && notificationTime is >= SlideEnd and < ToastTime) GiveWay();
        if (notificationTime < ToastTime) MoveToasts();
        else if (NotificationOrder.Length > 0 && (answers.TryDequeue(out var next) || (!newsWaits && pendingNotifications.TryDequeue(out next)))) Begin(next);
        else Leave();
    }

    /// <summary>Whatever has opened in this frame is drawn without news on it.</summary>
    protected override void OnLateFrame()
    {
        if (newest is { Type: not NotificationType.Answer } && GameState.UniverseReady.Value && ToastPlace.HasToWait) TakeNewsAway();
    }

    void TakeNewsAway()
    {
        KeepUnread();
        foreach (var row in NotificationOrder) Empty(row);
        TakeTurns();
        newest = null;
    }

    void GiveWay()
    {
        KeepUnread();
        TakeTurns();
    }

    /// <summary>News that goes before anybody has read it comes again, but not at every pause of somebody who is busy.</summary>
    void KeepUnread()
    {
        if (newest is not { Type: not NotificationType.Answer } news || news.Shown + notificationTime >= ReadAfter) return;
        pendingNotifications = new([news with { Shown = news.Shown + notificationTime }, .. pendingNotifications]);
        Empty(NotificationOrder[0]);
    }

    void Begin(Notification toast)
    {
        newest = toast;
        // Several may have come at once, or behind the title.
        if (toast.Type == NotificationType.TimeBlock) Utilities.PlaySound(Audio.AudioFile.TimeBlock);
        var row = NotificationOrder[0];
        var hasValue = !toast.TextToInterpolate.IsNullOrWhiteSpace();
        var binding = row.Object.Get<LocalizedText>() ?? row.Object.Add<LocalizedText>();
        binding.TranslationKey = toast.LocalizationId.IsNullOrWhiteSpace() ? "placeholder_loca" : toast.LocalizationId;
        if (hasValue) binding.InitInterpolated(toast.Text, toast.TextToInterpolate);
        else binding.InitWithEnglishDefault(toast.Text);
        // A trophy for what was done, a heart for what is new.
        Pill(row).Find<Image>("Disc/Icon")?.Sprite = Assets.Find<Sprite>(toast.Type switch { NotificationType.Achievement => "trophy", NotificationType.TimeBlock => "time-block", _ => "heart" });
        Pill(row).Show("Done", toast.Type == NotificationType.Achievement);
        Pill(row).Position = Outside;
        Fade(row, 1);
        notificationTime = idleTime = 0;
    }

    /// <summary>When nothing follows, what was said makes room for the screen below.</summary>
    void Leave()
    {
        idleTime += Time.Delta;
        if (idleTime < LastStays) return;
        foreach (var row in NotificationOrder)
        {
            if (row.Value.Length == 0 || Pill(row).Get<Group>() is not { } group) continue;
            group.Alpha = Math.Max(0, group.Alpha - Time.Delta / LastFades);
            if (group.Alpha == 0) Empty(row);
        }
    }

    static void Empty(Text row)
    {
        row.Object.Get<LocalizedText>()?.Destroy();
        row.Value = "";
    }

    void MoveToasts()
    {
        var t = notificationTime = Math.Min(notificationTime + Time.Delta, ToastTime);
        if (t < MoveTime) MoveUp(t / MoveTime);
        else if (t < SlideEnd) Pill(NotificationOrder[0]).Position = Vector2.Lerp(Outside, Rest, ZestroEasings.Cubic.InOut((t - MoveTime) * 1.33f));
        else if (t >= ToastTime) TakeTurns();
    }

    void MoveUp(float share)
    {
        for (var i = 1; i < NotificationOrder.Length; i++)
        {
            Fade(NotificationOrder[i], 1 - (share + i) / NotificationOrder.Length);
            Pill(NotificationOrder[i]).Position = Rest + new Vector2(0, RowHeight * (share + i - 1));
        }
    }

    void TakeTurns()
    {
        notificationTime = ToastTime;
        for (var i = 0; i < NotificationOrder.Length; i++) Pill(NotificationOrder[i]).Position = Rest + new Vector2(0, RowHeight * i);
        NotificationOrder = [NotificationOrder[^1], .. NotificationOrder[..^1]];
        // The oldest comes first now and has already faded: it is shown again when the next toast needs it.
        Fade(NotificationOrder[0], 0);
        // The older ones stay as pale as they have become: they would flash whenever another one follows.
        for (var i = 1; i < NotificationOrder.Length; i++) Fade(NotificationOrder[i], i == 1 ? 1 : 1 - (float)i / NotificationOrder.Length);
    }

    static SceneObject Pill(Text row) => row.Object.Parent ?? row.Object;

    /// <summary>A row without a text shows nothing of itself.</summary>
    static void Fade(Text row, float alpha)
    {
        var group = Pill(row).Get<Group>() ?? Pill(row).Add<Group>();
        group.Alpha = row.Value.Length == 0 ? 0 : alpha;
    }
}
