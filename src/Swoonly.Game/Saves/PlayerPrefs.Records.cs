using System.Text;
using System.Text.Json;

namespace Swoonly.Game;

/// <summary>Records that are kept whole, as one value.</summary>
public static partial class PlayerPrefs
{
    /// <returns>Null when there is none, or none that can be read: whoever asks begins anew.</returns>
    internal static T? GetRecord<T>(string name, bool ignorePes = false) where T : class
    {
        var text = GetString(name, ignorePes: ignorePes);
        if (text.IsNullOrWhiteSpace()) return null;
        try
        {
            return KorvaneJson.Read<T>(text);
        }
        catch (JsonException e)
        {
            Log.Exception(e, $"[PlayerPrefs] {name} can't be read");
            return null;
        }
    }

    internal static void SetRecord(string name, object record, bool ignorePes = false) => SetString(name, Encoding.UTF8.GetString(KorvaneJson.Write(record)), ignorePes);
}
