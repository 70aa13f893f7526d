using System.Text.Json;
using System.Text.Json.Serialization;

namespace Swoonly.Game;

/// <summary>How records travel: keys are the members' own names, enumerations are numbers, what is unset is left out.</summary>
public static class KorvaneJson
{
    static readonly JsonSerializerOptions Rules = new() { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull, Converters = { new ListWithoutGaps() } };

    public static byte[] Write(object record) => JsonSerializer.SerializeToUtf8Bytes(record, record.GetType(), Rules);

    /// <exception cref="JsonException">The text is no such record.</exception>
    public static T Read<T>(ReadOnlySpan<byte> json) => JsonSerializer.Deserialize<T>(json, Rules) ?? throw new JsonException("nothing but null");
}
