namespace Swoonly.Game;

/// <summary>What the backend's copy of the completed events needs of the events.</summary>
public sealed partial class TaskManager
{
    const string CompletedEvents = "CompletedEvents";

    /// <summary>Whether the event is in the record of completed events.</summary>
    public static bool IsCompletedEventSet(int eventId) => (AutoResizeBitArray.FromBase64(PlayerPrefs.GetString(CompletedEvents, ignorePes: true)) ?? new(0))[eventId];

    public void Init() { }

    /// <summary>Takes over what was completed on another device.</summary>
    public void CompareAgainstServer()
    {
        if (string.IsNullOrEmpty(KorvaneIntegration.CompletedEventsKorvane) || AutoResizeBitArray.FromBase64(KorvaneIntegration.CompletedEventsKorvane) is not { } server) return;
        var local = AutoResizeBitArray.FromBase64(PlayerPrefs.GetString(CompletedEvents, ignorePes: true)) ?? new(0);
        PlayerPrefs.SetString(CompletedEvents, (local | server).ToBase64(), ignorePes: true);
        LoadCompletedEvents();
    }

    public void LoadEventInternal() { }

    /// <summary>Spends <see cref="KorvaneIntegration.EventTokenRefund"/>.</summary>
    public void RefundTokens() { }
}
