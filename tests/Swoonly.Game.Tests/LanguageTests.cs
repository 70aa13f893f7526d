using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Swoonly.Game.Tests;

/// <summary>The tables in content/languages. A missing text is mended by one line in the table that the failure names.</summary>
public sealed partial class LanguageTests : IDisposable
{
    /// <summary>What was just added shows its English name until a translator comes by.</summary>
    const int patience = 5;

    const string Japanese = "[\u3040-\u30ff\u4e00-\u9fff]";

    readonly TestHost host = Worlds.Load();

    public void Dispose() => host.Dispose();

    [GeneratedRegex(@"\{\d+(:[^{}]*)?\}")]
    private static partial Regex Placeholder();

    [GeneratedRegex(": [^{]*[A-Za-z]{3}")]
    private static partial Regex Sentence();

    [Theory]
    [InlineData(Translations.Language.German, "Schnellimbiss", "Große Liebe")]
    [InlineData(Translations.Language.Japanese, "ファストフード", "最愛の人")]
    public void Everything_on_the_main_screens_has_a_name(Translations.Language language, string firstJob, string lover)
    {
        Choose(language);
        Assert.Equal(firstJob, Translations.TranslateJob(Requirement.JobType.Burger, 0));
        Assert.Equal(lover, Girl.LoveLevel.Lover.ToFriendlyString());

        var (screens, things) = (Missing(SceneKeys()), Missing(Things()));
        var code = Translations.GetLanguageId(language);
        Assert.True(screens.Length == 0 && things.Length <= patience, $"content/languages/lang/{code}/{code}.txt lacks {string.Join(", ", screens.Concat(things))}");

        static string[] Missing(IEnumerable<string> keys) => [.. keys.Distinct().Where(static key => Translations.TryGetTranslation(key) == null)];
    }

    [Theory]
    [InlineData(Translations.Language.English, "It's 2027.")]
    [InlineData(Translations.Language.German, "Es ist 2027.")]
    public void A_time_traveler_hears_which_year_it_is(Translations.Language language, string answer)
    {
        Choose(language);
        var honey = Universe.CellphoneGirls[PhoneModel.Honey];
        Assert.Contains(answer, honey.Messages.OfType<PhoneModel.PhoneResponse>().Select(r => r.Response1.GetTranslatedMessage(honey)));
    }

    /// <summary>A pattern that can't be filled falls back to English in the middle of a sentence.</summary>
    [Theory]
    [InlineData("de")]
    [InlineData("ja")]
    [InlineData("fr")]
    public void Every_line_can_be_read_and_filled(string code)
    {
        string[] lines = File.ReadAllLines(Path.Combine(Checkout.Content, "languages", "lang", code, code + ".txt"));
        Assert.Equal(lines.Length, lines.Select(static l => l.Split(' ')[0].ToLowerInvariant()).Distinct().Count());
        Assert.All(lines, static line =>
        {
            Assert.Matches("^[a-z0-9_]+ [^ ]", line);
            Assert.DoesNotContain(Placeholder().Replace(line, ""), static c => c is '{' or '}');
        });
    }

    /// <summary>A season puts its own number in the place of the digit: x16 for x5, and 16倍 for 5倍.</summary>
    [Theory]
    [InlineData("everything_else_98_0", '5')]
    [InlineData("text_job_gild_confirm", '5')]
    [InlineData("the_rest_gildingfyi_text2_107", '5')]
    [InlineData("scene_you_are_as_fast", '2')]
    public void A_number_that_changes_is_written_in_digits(string key, char digit)
    {
        foreach (var code in new[] { "de", "ja", "fr" })
            Assert.Single(File.ReadLines(Path.Combine(Checkout.Content, "languages", "lang", code, code + ".txt")).Single(l => l.StartsWith(key + " ", StringComparison.Ordinal))[key.Length..], c => c == digit);
    }

    /// <summary>A text without a key stays English for ever.</summary>
    [Fact]
    public void What_a_scene_says_has_a_key()
    {
        // The gallery is for developers, snoring is understood everywhere, and the store names its pages itself.
        var mute = Directory.EnumerateFiles(Path.Combine(Checkout.Content, "scenes"), "*.xml", SearchOption.AllDirectories).Where(static file => !Path.GetRelativePath(Checkout.Content, file).Contains("gallery"))
            .SelectMany(static file => XDocument.Load(file).Descendants().Where(static part => part.Attribute("Key") == null && (string?)part.Attribute("Template") != "store-page").Select(part => $"{Path.GetFileName(file)}: {Words(part)}"))
            .Where(static text => Sentence().IsMatch(text) && !text.Contains("Zzzz") && !text.Contains("<sprite")).ToArray();
        Assert.True(mute.Length == 0, $"without a Key:\n{string.Join('\n', mute)}");

        static string? Words(XElement part) => part.Name == "Text" ? part.Value : part.Name == "Use" ? (part.Attribute("Text") ?? part.Attribute("Title") ?? part.Attribute("Label"))?.Value : null;
    }

    /// <summary>A popup that the backend sends brings its own translations, and what it lacks stays English.</summary>
    [Fact]
    public void What_a_sent_popup_says_speaks_every_language()
    {
        var texts = Directory.EnumerateFiles(Path.Combine(Checkout.Content, "pictures"), "*.json", SearchOption.AllDirectories).Select(File.ReadAllText).Where(static text => text.Contains("dataContainers"))
            .SelectMany(static text => JsonDocument.Parse(text).RootElement.GetProperty("dataContainers").EnumerateArray()).Where(static step => step.GetProperty("ComponentType").GetString() == nameof(HardcodedLocalizedTextData))
            .Select(static step => step.GetProperty("DataContainer")).ToArray();
        Assert.NotEmpty(texts);
        Assert.All(texts, static text => Assert.All(Translations.OfferedLanguages, language => Assert.Contains(text.EnumerateObject(), own => own.Name.StartsWith(language.ToString(), StringComparison.Ordinal))));
    }

    [Fact]
    public void Numbers_and_patterns_speak_the_language_and_return_to_English()
    {
        Choose(Translations.Language.German);
        Assert.Equal("3 Diamanten", Translations.Format("requirements_32_0", "{0} Diamonds", 3));
        Assert.Equal("1.234", 1234.ToString("n0", Translations.CultureContext));
        Assert.Equal(("1 Tag   3 h   1 min", "Mut", "HAUPTSTRASSE"), (Utilities.ToDuration(new(27, 1, 0)), Translations.InSentence("Mut"), Translations.InCapitals("Hauptstraße")));
        Choose(Translations.Language.Japanese);
        Assert.Matches(Japanese, Translations.TranslateGirlName(Balance.GirlName.Dadive));
        Choose(Translations.Language.English);
        Assert.Equal("3 Diamonds", Translations.Format("requirements_32_0", "{0} Diamonds", 3));
        Assert.Equal(("0 Mins", "1 Hr   1 Min", "2 Days   0 Hrs   5 Mins"), (Utilities.ToDuration(default), Utilities.ToDuration(new(1, 1, 0)), Utilities.ToDuration(new(48, 5, 0))));
    }

    [Theory]
    [InlineData(Translations.Language.English, "March 1, 2027", "1d 02h", "1.50 Thousand, 1.00 Million, 1.50 Million, 2.00 Billion", "45.2%", "0 Diamonds", "1 Diamond", "1,234 Diamonds")]
    [InlineData(Translations.Language.German, "1. März 2027", "1d 02h", "1.500, 1,00 Million, 1,50 Millionen, 2,00 Milliarden", "45,2\u00a0%", "0 Diamanten", "1 Diamant", "1.234 Diamanten")]
    [InlineData(Translations.Language.French, "1er mars 2027", "1j 02h", "1\u202f500, 1,00 million, 1,50 million, 2,00 milliards", "45,2\u00a0%", "0 diamant", "1 diamant", "1\u202f234 diamants")]
    [InlineData(Translations.Language.Japanese, "2027年3月1日", "1日2時間", "1,500, 1.00M, 1.50M, 2.00B", "45.2%", "ダイヤ0個", "ダイヤ1個", "ダイヤ1,234個")]
    public void Days_and_amounts_are_written_as_one_is_used_to(Translations.Language language, string day, string timer, string money, string share, params string[] amounts)
    {
        Choose(language);
        Assert.Equal([day, timer, money, share, .. amounts], [Translations.DateOf(new(2027, 3, 1)), Utilities.CreateCountdownPostFixShorter(new(1, 2, 3, 4)), string.Join(", ", new[] { 1500, 1e6, 1.5e6, 2e9 }.Select(NumberFormatter.ToNamedNumber)), Translations.Percent(45.2), .. new[] { 0, 1, 1234 }.Select(static n => Translations.Diamonds(n))]);
    }

    [Fact]
    public void The_last_choice_wins_and_a_failed_one_changes_nothing()
    {
        Choose(Translations.Language.German);
        // Nobody has written a table.
        Translations.InitLanguage(Translations.Language.Polish);
        host.Frame(5);
        Assert.Equal((Translations.Language.German, "Schnellimbiss"), (Translations.SelectedLanguage, Translations.TranslateJob(Requirement.JobType.Burger, 0)));

        Translations.InitLanguage(Translations.Language.French);
        Translations.InitLanguage(Translations.Language.Japanese);
        host.Frame(5);
        Assert.Equal(Translations.Language.Japanese, Translations.SelectedLanguage);
    }

    [Fact]
    public void Each_language_is_offered_by_its_own_name() =>
        Assert.Equal(["English", "Deutsch", "Français", "日本語"], Translations.OfferedLanguages.Select(Translations.OwnName));

    [Theory]
    [InlineData("{0} Tage", "3 Tage")]
    [InlineData("{0} Tage {", "3 days")]
    [InlineData("{0} of {7}", "3 days")]
    public void A_stray_brace_falls_back_to_English(string translated, string shown) => Assert.Equal(shown, Translations.Fill(translated, "{0} days", 3));

    void Choose(Translations.Language language)
    {
        Translations.InitLanguage(language);
        host.Until(() => Translations.SelectedLanguage == language);
    }

    /// <summary>What the sheets name.</summary>
    static IEnumerable<string> Things() =>
    [
        .. Universe.Jobs.Values.SelectMany(static j => Enumerable.Range(0, j.States.Length + 1).Select(level => $"jobs_{j.LocalizationId}_{level}")),
        .. Universe.Hobbies.Keys.SelectMany(static id => new[] { $"hobby_{id}_0", $"hobby_{id}_1" }),
        .. Universe.Gifts.Keys.Select(static id => $"gift_{id}"),
        .. Enumerable.Range(0, 4).Select(static date => $"requirements_10_{date}"),
        .. Enumerable.Range(0, 10).Select(static level => $"everything_else_4_{level}"),
        .. Universe.Girls.Keys.Select(static id => $"everything_else_2_{id - 1}"),
        .. Universe.Achievements.Values.SelectMany(static a => new[] { $"achievements_{a.Localization}_0", $"achievements_{a.Localization}_2" }),
    ];

    /// <summary>What stands in the scene files, except for a template's own parameters.</summary>
    static IEnumerable<string> SceneKeys() => Directory.EnumerateFiles(Path.Combine(Checkout.Content, "scenes"), "*.xml", SearchOption.AllDirectories)
        .SelectMany(static file => XDocument.Load(file).Descendants().Attributes("Key")).Select(static key => key.Value).Where(static key => key.Length > 0 && key[0] != '{');
}
