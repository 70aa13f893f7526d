namespace Swoonly.Game;

/// <summary>Switching the language. Everything is read first and exchanged together, so that a failed load changes nothing.</summary>
public static partial class Translations
{
    static readonly string[] Codes = ["en-US", "zh-CN", "fr", "de", "it", "pl", "pt-PT", "pt-BR", "ru", "es-ES", "ja", "en-US", "es-MX", "zh-TW"];

    static readonly Dictionary<Language, string> Fonts = new()
    {
        [Language.Chinese] = "NotoSansZH", [Language.Russian] = "russiannoto", [Language.Japanese] = "NotoSansJA", [Language.TraditionalChinese] = "TraditionalChineseBuilt1024x2048",
    };

    static readonly Dictionary<string, Language> DeviceLanguages = new()
    {
        ["French"] = Language.French, ["German"] = Language.German, ["Italian"] = Language.Italian, ["Japanese"] = Language.Japanese, ["Polish"] = Language.Polish,
        ["Russian"] = Language.Russian, ["ChineseSimplified"] = Language.Chinese, ["ChineseTraditional"] = Language.TraditionalChinese,
    };

    // The last choice wins, not the last arrival.
    static int loads;

    public static Language GetDeviceLanguage() => DeviceLanguageOf(Device.Language, Device.Region);

    internal static Language DeviceLanguageOf(string language, string region) => language switch
    {
        "Portuguese" => region == "BR" ? Language.BrazilianPortuguese : Language.Portuguese,
        "Spanish" => region == "MX" ? Language.MexicanSpanish : Language.Spanish,
        _ => DeviceLanguages.GetValueOrDefault(language, Language.English),
    };

    public static string GetLanguageId(Language language) => Codes.ElementAtOrDefault((int)language) ?? Codes[0];
    public static string GetLanguageCodeFromLanguageId(int languageId) => GetLanguageId((Language)languageId);
    public static string GetCurrentLanguageCode() => GetLanguageId(SelectedLanguage);

    public static void InitLanguage(Language language, Action? onSuccess = null)
    {
        var load = ++loads;
        if (Universe.PES && PesManager.ActivePES is { IsPesLoaded: true } season && language != Language.English)
            ReadSeason(season, language, forceDownload: false, LoadMain);
        else LoadMain(null);

        void LoadMain(Dictionary<string, string>? seasonal)
        {
            if (load == loads) LoadLanguage(language, seasonal, load, onSuccess);
        }
    }

    static void LoadLanguage(Language language, Dictionary<string, string>? seasonal, int load, Action? onSuccess)
    {
        if (language == Language.English)
        {
            Exchange(language, NewTable(), seasonal, null);
            onSuccess?.Invoke();
            return;
        }
        if (!GameState.AssetManager!.IsInManifest(BundleOf(language)))
        {
            TellMissing(language);
            return;
        }
        GameState.AssetManager.GetBundle(BundleOf(language), downloadWithoutPrompt: false, bundle =>
        {
            if (load != loads) return;
            if (bundle?.Load<string>(GetLanguageId(language) + ".txt") is not { } source)
            {
                TellMissing(language);
                return;
            }
            try
            {
                Exchange(language, LoadTranslationsSource(source), seasonal, FontOf(language, bundle));
                onSuccess?.Invoke();
            }
            catch (Exception e)
            {
                Log.Exception(e, $"Language : {language}");
            }
        });
    }

    /// <summary>The title speaks before there is anybody who manages bundles.</summary>
    internal static void InitShipped(Language language)
    {
        if (language == SelectedLanguage || ShippedBundles.PathOf(BundleOf(language)) is not { } path || Bundles.Open(path, BundleOf(language)).Bundle is not { } bundle) return;
        if (bundle.Load<string>(GetLanguageId(language) + ".txt") is { } source) Exchange(language, LoadTranslationsSource(source), null, FontOf(language, bundle));
        bundle.Close(withAssets: false);
    }

    static Font? FontOf(Language language, Bundle bundle) => Fonts.TryGetValue(language, out var font) ? bundle.Load<Font>(font) : null;

    static void TellMissing(Language language)
    {
        Log.Warning($"[Translations] {language} can't be had; {SelectedLanguage} stays");
        FeedbackPopup.Tell(OwnName(language), Format("scene_language_missing", "This language can't be loaded right now. {0} stays.", OwnName(SelectedLanguage)));
    }

    static void Exchange(Language language, Dictionary<string, string> table, Dictionary<string, string>? seasonal, Font? font)
    {
        translations = table;
        PEStranslations = seasonal ?? PEStranslations;
        CultureContext = CultureInfo.CreateSpecificCulture(GetLanguageId(language));
        NumberFormatter.UpdatePrefixes(language);
        Font.Main.Fallbacks.Clear();
        if (font != null) Font.Main.Fallbacks.Add(font);
        FinishInit(language);
    }

    /// <summary>Tells everybody, and writes again what the main scene shows.</summary>
    static void FinishInit(Language language)
    {
        SelectedLanguage = language;
        Text.TranslateAll();
        if (GameState.currentState is not { Object: var root }) return;
        UpdateUI(root);
        GameState.GetGirlScreen()?.SetGirl();
        UpdateGirlNames();
        root.Find<FontSizesNormalizer>("Bottom UI")?.UpdateTextSizes();
    }

    /// <summary>For the way into a season, which goes on whether or not it has texts in this language.</summary>
    public static void LoadPesLocalizations(PesManager pes, Language language, Action? onSuccess, bool forceDownload)
    {
        var awaited = PEStranslations = NewTable();
        ReadSeason(pes, language, forceDownload, table =>
        {
            // Meanwhile another language may have been chosen.
            if (PEStranslations == awaited) PEStranslations = table;
            onSuccess?.Invoke();
        });
    }

    static void ReadSeason(PesManager pes, Language language, bool forceDownload, Action<Dictionary<string, string>> done)
    {
        var code = GetLanguageId(language).ToLowerInvariant();
        if (pes.GetLocalizationBundles()?.GetValueOrDefault(code) is not { } name) done(NewTable());
        else GameState.AssetManager!.GetBundle(name, forceDownload, bundle => done(LoadTranslationsSource(bundle?.Load<string>(code + ".txt") ?? "")));
    }

    /// <summary>A line is a key, a blank and the text. Of two lines with one key the later counts.</summary>
    static Dictionary<string, string> LoadTranslationsSource(string source)
    {
        var table = NewTable();
        using var lines = new StringReader(source);
        while (lines.ReadLine() is { } line)
        {
            if (line.IsNullOrWhiteSpace()) continue;
            var blank = line.IndexOf(' ');
            if (blank < 0) Log.Error($"Invalid translation pair:\n{line}");
            else table[line[..blank]] = line[(blank + 1)..].Trim();
        }
        return table;
    }

    /// <summary>Adds the lines of a file of English texts, without replacing what the table holds.</summary>
    public static void AddTokens(string textAsset)
    {
        translations ??= NewTable();
        foreach (var line in textAsset.Split('\n'))
            if (line.IndexOf(' ') is > 0 and var blank) translations.TryAdd(line[..blank], line[(blank + 1)..].Trim(' ', '\r'));
    }

    static Dictionary<string, string> NewTable() => new(StringComparer.OrdinalIgnoreCase);
}
