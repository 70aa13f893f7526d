namespace Swoonly.Game;

/// <summary>
/// Offers, seasons and cooldowns follow the server's clock, because players move their own. The corrected time is the computer's
/// time less <see cref="TimeOffset"/>; callers act on it only after a valid answer.
/// </summary>
public static partial class Utilities
{
    const int NotRead = int.MinValue;
    static readonly TimeSpan ServerTimeLasts = TimeSpan.FromMinutes(15);
    static readonly List<Action<bool>> OnTimeReturned = [];
    static readonly Lock waiting = new();

    /// <summary>An answer and the moment it was asked for: they belong together.</summary>
    static (DateTime Asked, DateTime Server)? serverTime;
    static bool timeRequested;
    static int _dateOffset = NotRead;

    public static bool TimeRequested => timeRequested;
    public static DateTime LastTimeCache => serverTime?.Asked ?? default;
    public static DateTime ServerTime => serverTime?.Server ?? Time.UtcNow;
    public static DateTime ServerTimeWithOffset => Time.UtcNow - TimeOffset;

    /// <summary>How far this computer's clock runs ahead of the server's, by the last good answer. Zero while there was none.</summary>
    public static TimeSpan TimeOffset { get; private set; }

    /// <summary>Days by which a test device looks ahead.</summary>
    public static int DateOffset
    {
        get
        {
            if (IsRefused()) return 0;
            if (_dateOffset == NotRead) _dateOffset = PlayerPrefs.GetInt("GameStateDateOffset");
            return _dateOffset;
        }
        set
        {
            if (!IsRefused()) _dateOffset = value;
        }
    }

    /// <summary>The last answer still counts.</summary>
    internal static bool HasFreshServerTime => serverTime is { } known && (Time.UtcNow - known.Asked).Duration() <= ServerTimeLasts;

    static bool IsServerTimeValid => serverTime is { Server.Year: > 2000 };

    internal static void StartServerTime()
    {
        lock (waiting) OnTimeReturned.Clear();
        serverTime = null;
        timeRequested = false;
        _dateOffset = NotRead;
        TimeOffset = TimeSpan.Zero;
    }

    /// <summary>Says whether the server's time is known, at once or after asking for it. Without a login it is not.</summary>
    /// <param name="callback">Hears whether <see cref="TimeOffset"/> can be trusted.</param>
    /// <param name="context">The callback ends with it; by default with the main scene.</param>
    public static void CheckCachedServerTime(Action<bool>? callback = null, Component? context = null)
    {
        context ??= GameState.currentState;
        if (timeRequested)
        {
            if (callback != null) Await(callback, context);
        }
        else if (HasFreshServerTime) callback?.Invoke(IsServerTimeValid);
        else UpdateServerTime(callback, context);
    }

    public static void ForceCheckCachedServerTime() => UpdateServerTime();

    public static void UpdateServerTime(Action<bool>? callback = null, Component? context = null)
    {
        if (callback != null && !context.IsAlive()) throw new ArgumentException("callback will never be invoked if context is null");
        if (!KorvaneClient.LoggedIn)
        {
            callback?.Invoke(false);
            return;
        }
        if (callback != null) Await(callback, context);
        if (timeRequested) return;
        if (KorvaneIntegration.IsTestDevice && KorvaneIntegration.PromotionReady.Value)
        {
            TravelInTime();
            return;
        }
        var asked = Time.UtcNow;
        timeRequested = true;
        KorvaneClient.GetTime(reply =>
        {
            serverTime = reply.Succeeded ? (asked, reply.Time) : null;
            if (IsServerTimeValid) TimeOffset = asked - reply.Time;
            timeRequested = false;
            AnswerAll();
        });
    }

    /// <summary>One round trip to the backend.</summary>
    public static void CheckConnection(Action? connectedCallback = null, Action? offlineCallback = null) =>
        KorvaneClient.GetTime(reply => (reply.Succeeded ? connectedCallback : offlineCallback)?.Invoke());

    static void TravelInTime()
    {
        var now = Time.UtcNow;
        // Nobody needs to look further than a lifetime.
        if (Math.Abs((long)DateOffset) > 36500) DateOffset = 0;
        serverTime = (now, now.AddDays(DateOffset));
        TimeOffset = TimeSpan.FromDays(-DateOffset);
        DebugCanvasController.Current?.UpdateLteData();
        AnswerAll();
    }

    static void Await(Action<bool> callback, Component? context)
    {
        lock (waiting) OnTimeReturned.Add(valid =>
        {
            if (context.IsAlive()) callback(valid);
        });
    }

    static void AnswerAll()
    {
        Action<bool>[] callers;
        lock (waiting)
        {
            callers = [.. OnTimeReturned];
            OnTimeReturned.Clear();
        }
        foreach (var caller in callers)
            try
            {
                caller(IsServerTimeValid);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"An UpdateServerTime callback threw an exception: {e.Message}");
            }
    }

    static bool IsRefused()
    {
        if (!KorvaneIntegration.IsTestDevice) Log.Error("Tried calling DateOffset without being in test mode!");
        return !KorvaneIntegration.IsTestDevice;
    }
}
