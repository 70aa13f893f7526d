namespace Swoonly.Game;

/// <summary>The languages that can be chosen: English, and those that a player's first week speaks, as long as some font has the letters.</summary>
public static partial class Translations
{
    /// <summary>A line that was just written waits for its translators, and no language disappears because of it.</summary>
    const float Enough = 0.95f;

    static readonly Dictionary<Language, bool> spoken = [];
    static string[]? firstWeek;

    /// <summary>Each in its own words, so that whoever can't read the others finds it.</summary>
    static readonly Dictionary<Language, string> OwnNames = new()
    {
        [Language.English] = "English", [Language.German] = "Deutsch", [Language.Spanish] = "Español (España)", [Language.MexicanSpanish] = "Español (México)", [Language.French] = "Français",
        [Language.Italian] = "Italiano", [Language.Polish] = "Polski", [Language.BrazilianPortuguese] = "Português (Brasil)", [Language.Portuguese] = "Português (Portugal)",
        [Language.Russian] = "Русский", [Language.Japanese] = "日本語", [Language.Chinese] = "简体中文", [Language.TraditionalChinese] = "繁體中文",
    };

    public static IEnumerable<Language> OfferedLanguages => OwnNames.Keys.Where(IsOffered);

    public static bool IsOffered(Language language) => language == Language.English || (OwnNames.TryGetValue(language, out var name) && Font.Main.CanWrite(name) && SpeaksFirstWeek(language));

    /// <summary>The store, the events and the phone bring anybody into that week, so everybody's lines count.</summary>
    static bool SpeaksFirstWeek(Language language)
    {
        if (spoken.TryGetValue(language, out var known)) return known;
        if (ShippedBundles.FilesOf(BundleOf(language), "*.txt") is not [var file, ..]) return spoken[language] = false;
        var table = LoadTranslationsSource(File.ReadAllText(file));
        firstWeek ??= [.. ShippedBundles.FilesOf("universe/gamedata", "dialogue/*.csv").SelectMany(LinesOf)];
        return spoken[language] = firstWeek.Count(table.ContainsKey) >= Enough * firstWeek.Length;

        static IEnumerable<string> LinesOf(string sheet) => Universe.FromCsv(File.ReadAllText(sheet))
            .Where(static row => row.Length > 3 && int.TryParse(row[2], out _)).Select(row => $"{Path.GetFileNameWithoutExtension(sheet)}_{row[2]}");
    }

    public static string OwnName(Language language) => OwnNames.GetValueOrDefault(language, OwnNames[Language.English]);

    /// <summary>English for a name that belongs to none.</summary>
    public static Language LanguageCalled(string ownName) => OwnNames.FirstOrDefault(l => l.Value == ownName).Key;

    static string BundleOf(Language language) => "lang/" + GetLanguageId(language).ToLowerInvariant();
}
