using System.IO.Compression;

namespace Swoonly.Game;

/// <summary>Reports leave in batches: a burst after its last one, a steady stream at fifty.</summary>
public sealed partial class AnalyticsManager
{
    const string ANALYTICS_URI = "tracking/v1/TrackEvent";
    const float SEND_DELAY_SECONDS = 5;
    const int MAX_QUEUE_SIZE = 50;

    /// <summary>Bytes; below that gzip gains nothing.</summary>
    const int SmallBody = 128;

    /// <summary>Seconds, without those that the computer slept. A relay that never answers must not hold back all later batches.</summary>
    const float LongestUpload = 30;

    static readonly List<AnalyticsEvent> s_eventQueue = [];
    static double s_lastQueueTime;

    Routine? _currentSendRoutine;

    static void TrackEvent(string name, object? payload)
    {
        if (!IsInitialized) return;
        s_eventQueue.Add(new(name, Time.Now.ToString("o", CultureInfo.InvariantCulture), s_currentEventCount++, payload));
        s_lastQueueTime = Time.RealSinceStart;
    }

    void SendWhatIsDue()
    {
        var isDue = s_eventQueue.Count >= MAX_QUEUE_SIZE || Time.RealSinceStart - s_lastQueueTime > SEND_DELAY_SECONDS;
        if (isDue && _currentSendRoutine == null) SendNow();
    }

    void SendNow()
    {
        if (s_eventQueue.Count > 0) _currentSendRoutine = Run(SendQueue());
    }

    IEnumerator SendQueue()
    {
        AnalyticsEvent[] batch = [.. s_eventQueue];
        s_eventQueue.Clear();
        WebRequest? request = null;
        App.Work(() => BuildAnalyticsSendRequest(batch, s_authToken), built => request = built.Send());
        for (var waited = 0f; request is not { Done: true } && waited < LongestUpload; waited += Time.RealDelta) yield return null;
        if (request is not { Done: true }) request?.Cancel();
        // A login lasts a day.
        if (request is { Status: 401 }) KorvaneClient.LogInAgain();
        else if (request is not { Done: true, Error: null })
            Log.Error($"[AnalyticsManager] Error sending analytics data: ({request?.Status ?? 0}) {request?.Error ?? "no answer"}\n(No further information)");
        _currentSendRoutine = null;
    }

    internal static WebRequest BuildAnalyticsSendRequest(AnalyticsEvent[] events, string? token)
    {
        var body = AnalyticsEvent.Write(events);
        var isCompressed = body.Length > SmallBody;
        return WebRequest.Post(KorvaneClient.BaseUrl + ANALYTICS_URI, isCompressed ? Compress(body) : body, "application/json")
            .Header("Content-Encoding", isCompressed ? "gzip" : null).Header("X-Authorization", token);
    }

    static byte[] Compress(byte[] body)
    {
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest)) gzip.Write(body);
        return packed.ToArray();
    }
}
