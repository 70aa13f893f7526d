using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Swoonly.Game;

/// <summary>One report on its way. The members are named as the relay reads them.</summary>
/// <param name="eventType">What happened.</param>
/// <param name="eventTimeLocal">The player's own clock, with its distance from UTC.</param>
/// <param name="client_event_count">Numbers the reports of this installation.</param>
/// <param name="payload">One of the records in EventPayloads, or nothing.</param>
public readonly record struct AnalyticsEvent(string eventType, string eventTimeLocal, ulong client_event_count, object? payload)
{
    static readonly JsonSerializerOptions Rules = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    public static byte[] Write(IReadOnlyList<AnalyticsEvent> events) => JsonSerializer.SerializeToUtf8Bytes(events, Rules);

    internal static string WriteText(object record) => JsonSerializer.Serialize(record, record.GetType(), Rules);
}
