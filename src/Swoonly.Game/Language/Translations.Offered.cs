namespace Swoonly.Game;

/// <summary>The languages that can be chosen: English, and those that a player's first week speaks, as long as some font has the letters.</summary>
public static partial class Translations
{
    /// <summary>Whom everybody meets in that week.</summary>
    static readonly string[] FirstWeek = ["Dadive", "Doz", "Quill", "Elle", "Iro", "Bonnibel", "Fumi", "Bearverly"];

    /// <summary>A line that was just written waits for its translators, and no language disappears because of it.</summary>
    const float Enough = 0.95f;

    static readonly Dictionary<Language, bool> spoken = [];

    /// <summary>Each in its own words, so that whoever can't read the others finds it.</summary>
    static readonly Dictionary<Language, string> OwnNames = new()
    {
        [Language.English] = "English", [Language.German] = "Deutsch", [Language.Spanish] = "Español (España)", [Language.MexicanSpanish] = "Español (México)", [Language.French] = "Français",
        [Language.Italian] = "Italiano", [Language.Polish] = "Polski", [Language.BrazilianPortuguese] = "Português (Brasil)", [Language.Portuguese] = "Português (Portugal)",
        [Language.Russian] = "Русский", [Language.Japanese] = "日本語", [Language.Chinese] = "简体中文", [Language.TraditionalChinese] = "繁體中文",
    };

    public static IEnumerable<Language> OfferedLanguages => OwnNames.Keys.Where(IsOffered);

    public static bool IsOffered(Language language) => language == Language.English || (OwnNames.TryGetValue(language, out var name) && Font.Main.CanWrite(name) && SpeaksFirstWeek(language));

    static bool SpeaksFirstWeek(Language language)
    {
        if (spoken.TryGetValue(language, out var known)) return known;
        var table = LoadTranslationsSource(ShippedBundles.TextOf(BundleOf(language), GetLanguageId(language) + ".txt"));
        var lines = FirstWeek.SelectMany(KeysOf).ToArray();
        return spoken[language] = table.Count > 0 && lines.Count(table.ContainsKey) >= Enough * lines.Length;

        static IEnumerable<string> KeysOf(string girl) => Universe.FromCsv(ShippedBundles.TextOf("universe/gamedata", $"dialogue/{girl}.csv"))
            .Where(static row => row.Length > 3 && int.TryParse(row[2], out _)).Select(row => GirlModel.GirlText.GenerateLocaID(girl, int.Parse(row[2], CultureInfo.InvariantCulture), -1));
    }

    public static string OwnName(Language language) => OwnNames.GetValueOrDefault(language, OwnNames[Language.English]);

    /// <summary>English for a name that belongs to none.</summary>
    public static Language LanguageCalled(string ownName) => OwnNames.FirstOrDefault(l => l.Value == ownName).Key;

    static string BundleOf(Language language) => "lang/" + GetLanguageId(language).ToLowerInvariant();
}
