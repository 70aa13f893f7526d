namespace Swoonly.Game;

/// <summary>The languages that can be chosen: English, and those that come with the game, as long as some font has the letters.</summary>
public static partial class Translations
{
    /// <summary>Each in its own words, so that whoever can't read the others finds it.</summary>
    static readonly Dictionary<Language, string> OwnNames = new()
    {
        [Language.English] = "English", [Language.German] = "Deutsch", [Language.Spanish] = "Español (España)", [Language.MexicanSpanish] = "Español (México)", [Language.French] = "Français",
        [Language.Italian] = "Italiano", [Language.Polish] = "Polski", [Language.BrazilianPortuguese] = "Português (Brasil)", [Language.Portuguese] = "Português (Portugal)",
        [Language.Russian] = "Русский", [Language.Japanese] = "日本語", [Language.Chinese] = "简体中文", [Language.TraditionalChinese] = "繁體中文",
    };

    public static IEnumerable<Language> OfferedLanguages => OwnNames.Keys.Where(IsOffered);

    public static bool IsOffered(Language language) => language == Language.English || (OwnNames.TryGetValue(language, out var name) && Font.Main.CanWrite(name) && ShippedBundles.PathOf(BundleOf(language)) != null);

    public static string OwnName(Language language) => OwnNames.GetValueOrDefault(language, OwnNames[Language.English]);

    /// <summary>English for a name that belongs to none.</summary>
    public static Language LanguageCalled(string ownName) => OwnNames.FirstOrDefault(l => l.Value == ownName).Key;

    static string BundleOf(Language language) => "lang/" + GetLanguageId(language).ToLowerInvariant();
}
