namespace Swoonly.Game;

/// <summary>Every text the player reads passes through here. The caller brings the English text, so English needs no table.</summary>
public static partial class Translations
{
    static Dictionary<string, string>? translations;
    static Dictionary<string, string>? PEStranslations;

    public static ReactiveProperty<int> CurrentLanguage { get; private set; } = new();

    /// <summary>How whole numbers are grouped in the selected language.</summary>
    public static CultureInfo CultureContext { get; private set; } = CultureInfo.InvariantCulture;

    public static Language SelectedLanguage { get => (Language)CurrentLanguage.Value; set => CurrentLanguage.Value = (int)value; }

    internal static void StartRun()
    {
        translations = PEStranslations = null;
        CurrentLanguage = new();
        CultureContext = CultureInfo.InvariantCulture;
        loads = 0;
        NumberFormatter.UpdatePrefixes(Language.English);
        Text.Translate = GetTranslation;
    }

    public static string GetTranslation(string? id, string english)
    {
        if (SelectedLanguage == Language.English || string.IsNullOrEmpty(id) || translations == null) return english;
        if (Universe.PES)
        {
            if (PEStranslations is not { Count: > 0 }) return english;
            if (PEStranslations.TryGetValue(id, out var seasonal)) return WithLineBreaks(seasonal);
        }
        if (translations.TryGetValue(id, out var text)) return WithLineBreaks(text);
        // The guide's lines are filed under both of her names.
        const string guide = "vezara_";
        if (id.StartsWith(guide, StringComparison.Ordinal) && translations.TryGetValue("ruravizuru_" + id[guide.Length..], out text)) return WithLineBreaks(text);
        return english;
    }

    /// <summary>Also answers while English is selected; null when no table holds the key.</summary>
    public static string? TryGetTranslation(string id)
    {
        if (Universe.PES && PEStranslations?.TryGetValue(id, out var text) == true) return WithLineBreaks(text);
        return translations?.TryGetValue(id, out text) == true ? WithLineBreaks(text) : null;
    }

    public static string GetDialogueTranslation(string id, string english) => GetTranslation(id == "karma_0" ? "sutra_4" : id, english);

    public static string GetRandomTranslation(Dialogue[] dialogues)
    {
        var usable = Array.FindAll(dialogues, static d => !string.IsNullOrEmpty(d.Id) && !string.IsNullOrEmpty(d.English));
        if (usable.Length == 0) return "";
        var chosen = usable[Chance.Range(0, usable.Length)];
        return GetDialogueTranslation(chosen.Id, chosen.English);
    }

    public static string GetVedovaDLCTranslation(string id) => translations?.TryGetValue(id, out var text) == true ? WithLineBreaks(text) : "Error: No translation";

    /// <summary>
    /// Fills a translated pattern. Translations come from outside: one stray brace must not end a countdown, so a broken pattern
    /// gives way to the English one, and a broken English one is shown as it is.
    /// </summary>
    public static string Format(string? id, string english, params object[] values) => Fill(GetTranslation(id, english), english, values);

    internal static string Fill(string pattern, string english, params object[] values)
    {
        foreach (var candidate in new[] { pattern, english })
            try
            {
                return string.Format(CultureContext, candidate, values);
            }
            catch (FormatException)
            {
                Log.Warning($"[Translations] a pattern can't be filled: {candidate}");
            }
        return english;
    }

    public static string WithLineBreaks(string text) => text.Replace("\\n", "\n", StringComparison.Ordinal);

    public readonly record struct Dialogue(string Id, string English, string VoiceId, string Text)
    {
        public Dialogue(string id, string english) : this(id, english, id, "") { }
        public Dialogue(string id, string english, string voiceid) : this(id, english, voiceid, "") { }
    }
}
