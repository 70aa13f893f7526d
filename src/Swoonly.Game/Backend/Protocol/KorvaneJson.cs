using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Swoonly.Game;

/// <summary>How records travel: keys are the members' own names, enumerations are numbers, what is unset is left out.</summary>
public static class KorvaneJson
{
    static readonly JsonSerializerOptions Rules = new()
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        Converters = { new ListWithoutGaps(), new WholeNumber() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { LeaveOutNulls } },
    };

    public static byte[] Write(object record) => JsonSerializer.SerializeToUtf8Bytes(record, record.GetType(), Rules);

    /// <exception cref="JsonException">The text is no such record.</exception>
    public static T Read<T>(ReadOnlySpan<byte> json) => JsonSerializer.Deserialize<T>(json, Rules) ?? throw new JsonException("nothing but null");

    /// <summary>Of a file that somebody wrote: as a text it comes without the mark that some editors put in front.</summary>
    /// <exception cref="JsonException">The text is no such record.</exception>
    public static T Read<T>(string json) => JsonSerializer.Deserialize<T>(json, Rules) ?? throw new JsonException("nothing but null");

    /// <exception cref="JsonException">The part is no such record.</exception>
    public static object? Read(JsonElement part, Type type) => part.Deserialize(type, Rules);

    /// <summary>Null where something must be counts as left out: one such name must not cost the player every season.</summary>
    static void LeaveOutNulls(JsonTypeInfo record)
    {
        foreach (var member in record.Properties)
            if (member is { IsSetNullable: false, PropertyType.IsValueType: false, Set: { } set })
                member.Set = (to, value) =>
                {
                    if (value != null) set(to, value);
                };
    }
}
