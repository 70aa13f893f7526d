namespace Swoonly.Game;

/// <summary>Names the device's culture for the backend login.</summary>
public static class SystemLocaleSelector
{
    static readonly Dictionary<string, string> Codes = new()
    {
        ["Afrikaans"] = "af", ["Arabic"] = "ar", ["Basque"] = "eu", ["Belarusian"] = "be", ["Bulgarian"] = "bg", ["Catalan"] = "ca", ["Chinese"] = "zh", ["Czech"] = "cs", ["Danish"] = "da",
        ["Dutch"] = "nl", ["English"] = "en", ["Estonian"] = "et", ["Faroese"] = "fo", ["Finnish"] = "fi", ["French"] = "fr", ["German"] = "de", ["Greek"] = "el", ["Hebrew"] = "he",
        ["Hungarian"] = "hu", ["Icelandic"] = "is", ["Indonesian"] = "id", ["Italian"] = "it", ["Japanese"] = "ja", ["Korean"] = "ko", ["Latvian"] = "lv", ["Lithuanian"] = "lt",
        ["Norwegian"] = "no", ["Polish"] = "pl", ["Portuguese"] = "pt", ["Romanian"] = "ro", ["Russian"] = "ru", ["SerboCroatian"] = "sr", ["Slovak"] = "sk", ["Slovenian"] = "sl",
        ["Spanish"] = "es", ["Swedish"] = "sv", ["Thai"] = "th", ["Turkish"] = "tr", ["Ukrainian"] = "uk", ["Vietnamese"] = "vi", ["ChineseSimplified"] = "zh-CN", ["ChineseTraditional"] = "zh-TW",
    };

    public static string? GetCultureInfoName()
    {
        try
        {
            return PlatformDataProvider.Singleton.GetSystemCultureInfoName() is { Length: > 0 } name ? name : SystemLanguageToCultureInfoName(Device.Language);
        }
        catch (Exception e)
        {
            Log.Exception(e);
            Log.Error($"Failed to get culture info: {e.Message}");
            return null;
        }
    }

    public static string? SystemLanguageToCultureInfoName(string language)
    {
        if (language is "" or "Unknown") return null;
        return Codes.TryGetValue(language, out var code) ? code : throw new ArgumentException($"Unhandled system language {language}");
    }
}
