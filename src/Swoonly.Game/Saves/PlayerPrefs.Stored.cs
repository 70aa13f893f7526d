using System.Text;

namespace Swoonly.Game;

/// <summary>
/// How the engine's preferences hold the store: keys in Base64, a 64-bit number as two halves, the upper one under the key and an
/// "h". Older saves are read by the same rules.
/// </summary>
public static partial class PlayerPrefs
{
    /// <summary>These stay texts even when they look like whole numbers.</summary>
    static readonly string[] TextEndings = ["GameStateDiamonds", "GameStateMoney", "GameStateTotalIncome", "GameStateDate"];

    /// <summary>The engine's key: the store's key in Base64, worked out once per run.</summary>
    public static string GetEncodedString(string pref) =>
        encodedStrings.TryGetValue(pref, out var known) ? known : encodedStrings[pref] = Convert.ToBase64String(Encoding.UTF8.GetBytes(pref));

    static string HighHalf(string key) => GetEncodedString(key) + "h";

    static void Write(string key, object value)
    {
        var encoded = GetEncodedString(key);
        // What is left of another kind must not turn the value into a 64-bit number at the next start.
        Engine.Delete(encoded + "h");
        switch (value)
        {
            case int number: Engine.Set(encoded, number); break;
            case float number: Engine.Set(encoded, number); break;
            case long number: WriteLong(key, number); break;
            case string text when IsWholeNumber(key, text, out var number): WriteLong(key, number); break;
            case string text: Engine.Set(encoded, text); break;
            default: Log.Error($"The preference {key} has an invalid type of {value.GetType().Name}"); break;
        }
    }

    static bool IsWholeNumber(string key, string text, out long number)
    {
        number = 0;
        return !TextEndings.Any(e => key.EndsWith(e, StringComparison.Ordinal))
            && long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number)
            && number.ToString(CultureInfo.InvariantCulture) == text;
    }

    static void WriteLong(string key, long number)
    {
        Engine.Set(GetEncodedString(key), (int)number);
        Engine.Set(HighHalf(key), (int)(number >> 32));
    }

    /// <summary>Everything at once: a cloud save must hold the seasons that were not entered today as well.</summary>
    static void Load()
    {
        isLoaded = true;
        var halves = Engine.Keys.Where(static k => k.EndsWith('h') && k.Length % 4 == 1).ToHashSet();
        foreach (var encoded in Engine.Keys)
        {
            if (halves.Contains(encoded) || !TryDecode(encoded, out var key)) continue;
            encodedStrings[key] = encoded;
            if (halves.Contains(encoded + "h")) prefs[key] = (long)Engine.GetInt(encoded + "h") << 32 | (uint)Engine.GetInt(encoded);
            else prefs[key] = Engine.Get(encoded)!;
        }
    }

    static bool TryDecode(string encoded, out string key)
    {
        var bytes = new byte[encoded.Length];
        var isBase64 = Convert.TryFromBase64String(encoded, bytes, out var length);
        key = isBase64 ? Encoding.UTF8.GetString(bytes, 0, length) : "";
        return isBase64;
    }
}
