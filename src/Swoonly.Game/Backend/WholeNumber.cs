using System.Text.Json;
using System.Text.Json.Serialization;

namespace Swoonly.Game;

/// <summary>60.0 is 60: there are tools that write every number with a point, and one of them must not cost the player all the news.</summary>
sealed class WholeNumber : JsonConverterFactory
{
    /// <summary>Enumerations travel as numbers, too.</summary>
    public override bool CanConvert(Type type) => Type.GetTypeCode(type) is >= TypeCode.SByte and <= TypeCode.UInt64;

    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) => (JsonConverter)Activator.CreateInstance(typeof(Of<>).MakeGenericType(type))!;

    sealed class Of<T> : JsonConverter<T> where T : struct
    {
        /// <summary>Keys are texts.</summary>
        static readonly JsonConverter<T> asKey = (JsonConverter<T>)JsonSerializerOptions.Default.GetConverter(typeof(T));

        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            try
            {
                return (T)Convert.ChangeType(decimal.Truncate(reader.GetDecimal()), Type.GetTypeCode(type), CultureInfo.InvariantCulture);
            }
            catch (OverflowException e)
            {
                throw new JsonException(null, e);
            }
        }

        public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => asKey.ReadAsPropertyName(ref reader, type, options);
        public override void WriteAsPropertyName(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => asKey.WriteAsPropertyName(writer, value, options);

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteNumberValue(Convert.ToDecimal(value, CultureInfo.InvariantCulture));
    }
}
