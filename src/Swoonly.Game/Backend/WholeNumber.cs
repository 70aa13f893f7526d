using System.Text.Json;
using System.Text.Json.Serialization;

namespace Swoonly.Game;

/// <summary>60.0 is 60: there are tools that write every number with a point, and one of them must not cost the player all the news.</summary>
sealed class WholeNumber<T> : JsonConverter<T> where T : struct, INumber<T>
{
    public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        try
        {
            return T.CreateChecked(reader.GetDecimal());
        }
        catch (OverflowException e)
        {
            throw new JsonException(null, e);
        }
    }

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteNumberValue(long.CreateChecked(value));
}
