using System.Text.Json;
using System.Text.Json.Serialization;

namespace Swoonly.Game;

/// <summary>Leaves out what is null in a list of records: one empty place must not cost the player the whole store.</summary>
sealed class ListWithoutGaps : JsonConverterFactory
{
    public override bool CanConvert(Type type) => ElementOf(type) is { IsClass: true } element && element != typeof(string);

    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance((type.IsArray ? typeof(OfArray<>) : typeof(OfList<>)).MakeGenericType(ElementOf(type)!))!;

    static Type? ElementOf(Type type) =>
        type.IsArray ? type.GetElementType() : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;

    static List<T> Read<T>(ref Utf8JsonReader reader, JsonSerializerOptions options)
    {
        if (reader.TokenType != JsonTokenType.StartArray) throw new JsonException();
        var list = new List<T>();
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            if (JsonSerializer.Deserialize<T>(ref reader, options) is { } record) list.Add(record);
        return list;
    }

    static void Write<T>(Utf8JsonWriter writer, IEnumerable<T> list, JsonSerializerOptions options)
    {
        writer.WriteStartArray();
        foreach (var record in list) JsonSerializer.Serialize(writer, record, options);
        writer.WriteEndArray();
    }

    sealed class OfArray<T> : JsonConverter<T[]>
    {
        public override T[] Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => [.. Read<T>(ref reader, options)];
        public override void Write(Utf8JsonWriter writer, T[] value, JsonSerializerOptions options) => Write<T>(writer, value, options);
    }

    sealed class OfList<T> : JsonConverter<List<T>>
    {
        public override List<T> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => Read<T>(ref reader, options);
        public override void Write(Utf8JsonWriter writer, List<T> value, JsonSerializerOptions options) => Write<T>(writer, value, options);
    }
}
