namespace Swoonly.Game.Tests;

/// <summary>What stands on the screen follows the language, and a season brings texts of its own.</summary>
public sealed class LocalizedTests : IDisposable
{
    const string GermanBundle = "lang/de";

    readonly TestHost host = Worlds.Load();

    public void Dispose() => host.Dispose();

    void Choose(Translations.Language language)
    {
        Translations.InitLanguage(language);
        host.Until(() => Translations.SelectedLanguage == language);
    }

    static (T Part, Text Label) Labelled<T>(string text, Action<T>? fill = null) where T : Component, new()
    {
        var o = SceneObject.New(typeof(T).Name);
        var label = o.Add<Text>();
        label.Value = text;
        var part = o.Add<T>();
        fill?.Invoke(part);
        return (part, label);
    }

    [Fact]
    public void Everything_follows_the_language()
    {
        var (key, byKey) = Labelled<LocalizedText>("Lover");
        key.SetText("everything_else_4_9");
        var (filled, interpolated) = Labelled<LocalizedText>("");
        filled.TranslationKey = "requirements_32_0";
        filled.InitInterpolated("{0} Diamonds", "7");
        var (hardcoded, typed) = Labelled<HardcodedLocalizedText>("as it was");
        Assert.Equal("as it was", typed.Value);
        (hardcoded.English_US, hardcoded.German) = ("Hello\\nyou", "Hallo");
        hardcoded.Init();
        var (number, amount) = Labelled<LocalizedNumber>("");
        host.Frame();
        number.SetNumber(1_500_000);
        var (_, price) = Labelled<LocalizedPrice>("soon", static p => p.ItemId = "pack");
        Assert.Equal(["Lover", "7 Diamonds", "Hello\nyou", "1.50 Million", "soon"], Shown());

        Choose(Translations.Language.German);
        Assert.Equal(["Große Liebe", "7 Diamanten", "Hallo", "1,50 Millionen", "soon"], Shown());
        // What has no Japanese text keeps what it shows.
        Choose(Translations.Language.Japanese);
        Assert.Equal("Hallo", typed.Value);
        hardcoded.SetText(Translations.Language.Hindi);
        Assert.Equal("Hello\nyou", typed.Value);

        string[] Shown() => [byKey.Value, interpolated.Value, typed.Value, amount.Value, price.Value];
    }

    [Fact]
    public void A_drawn_word_is_for_English_only()
    {
        var image = SceneObject.New("Image").Add<Image>();
        var text = Labelled<LocalizedText>("Sale").Part;
        var either = SceneObject.New("Both").Add<LocalizedImage>();
        (either.EnglishImage, either.Text) = (image, text);
        Choose(Translations.Language.German);
        Assert.Equal((false, true), (image.Object.Active, text.Object.Active));
        Choose(Translations.Language.English);
        Assert.Equal((true, false), (image.Object.Active, text.Object.Active));
    }

    [Fact]
    public void A_table_is_read_line_by_line()
    {
        host.Expect("Invalid translation pair:\nalone");
        Translations.AddTokens("Greeting_1 Hello\\nthere  you \r\nalone\ngreeting_1 again\nruravizuru_intro Mine\nnothing ");
        Assert.Equal("Hello\nthere  you", Translations.TryGetTranslation("greeting_1"));
        Assert.Equal("Error: No translation", Translations.GetVedovaDLCTranslation("missing"));
        Assert.Equal("English", Translations.GetTranslation("greeting_1", "English"));

        Choose(Translations.Language.German);
        Translations.AddTokens("everything_else_4_9 Lover\nruravizuru_intro Mine\nnothing ");
        Assert.Equal(["Große Liebe", "Mine", "English", ""], new[] { "EVERYTHING_ELSE_4_9", "vezara_intro", "VEZARA_intro", "nothing" }.Select(static key => Translations.GetTranslation(key, "English")));
    }

    [Fact]
    public void A_season_speaks_for_itself_and_its_late_texts_change_no_other_language()
    {
        Universe.PES = true;
        PesManager.ActivePES = new PesManager(new() { Id = 3 }, new() { localizations = new() { ["de"] = GermanBundle } });
        Choose(Translations.Language.Japanese);
        // It has no Japanese texts, and the main game's don't fit.
        Assert.Equal("Lover", Translations.GetTranslation("everything_else_4_9", "Lover"));
        Choose(Translations.Language.German);
        Assert.Equal("Große Liebe", Translations.GetTranslation("everything_else_4_9", "Lover"));

        // The French texts come from the network. Before they are here, Japanese is chosen.
        host.Web.Answer($"http://localhost/{Utility.GetPlatformName()}/season/fr_1f", PackedBundle.Of("fr.txt", "everything_else_4_9 Grand amour"));
        var season = new PesManager(new() { Id = 4 }, new() { localizations = new() { ["fr"] = "season/fr_1f" } });
        var goesOn = false;
        Translations.LoadPesLocalizations(season, Translations.Language.French, () => goesOn = true, forceDownload: true);
        Choose(Translations.Language.Japanese);
        Assert.False(goesOn);
        host.Until(() => goesOn);
        Assert.Equal("Lover", Translations.GetTranslation("everything_else_4_9", "Lover"));
    }

    [Fact]
    public void Texts_of_a_season_fall_back_to_English()
    {
        var texts = new AssetBundleLocalizationData();
        texts.ParseJSON("""{ "pes_name": { "en": "Wild West", "de": "", "fr": "Far West" }, "broken": null }""");
        host.Expect("Failed to parse JSON");
        texts.ParseJSON("{ oops");
        Assert.Equal(["Wild West", "Far West", null, null], new[] { ("pes_name", "de"), ("pes_name", "fr"), ("broken", "de"), ("missing", "de") }.Select(t => texts.TryGetTranslation(t.Item1, t.Item2, out var text) ? text : null));
    }

    [Theory]
    [InlineData("Portuguese", "BR", Translations.Language.BrazilianPortuguese, Translations.Language.English)]
    [InlineData("Portuguese", "PT", Translations.Language.Portuguese, Translations.Language.English)]
    [InlineData("Spanish", "MX", Translations.Language.MexicanSpanish, Translations.Language.English)]
    [InlineData("German", "AT", Translations.Language.German, Translations.Language.German)]
    [InlineData("Chinese", "", Translations.Language.English, Translations.Language.English)]
    [InlineData("Japanese", "JP", Translations.Language.Japanese, Translations.Language.English)]
    public void The_device_chooses_the_first_language_only(string language, string region, Translations.Language device, Translations.Language first)
    {
        Assert.Equal(device, Translations.DeviceLanguageOf(language, region));
        // Somebody played before a language was ever stored.
        PlayerPrefs.SetString("GameStateDate", "638400000000000000");
        Assert.Equal(Translations.Language.English, Settings.StartLanguage(device));

        PlayerPrefs.DeleteAll();
        Assert.Equal(first, Settings.StartLanguage(device));
        PlayerPrefs.SetString("GameStateDate", "638400000000000000");
        Assert.Equal(first, Settings.StartLanguage(device));
        PlayerPrefs.SetInt("SettingsLanguage", (int)Translations.Language.Italian);
        Assert.Equal(Translations.Language.Italian, Settings.StartLanguage(device));
    }

    [Fact]
    public void Things_are_named_by_their_sheets()
    {
        var job = Universe.Jobs[1];
        Assert.Equal([job.Name, job.States[0].Name, job.States[^1].Name], new[] { 0, 1, 99 }.Select(static level => Translations.TranslateJob(Requirement.JobType.Burger, level)));
        Assert.Equal("NONE", Translations.TranslateJob(Requirement.JobType.None, 1));
        Assert.Equal(["Sorry", "Sorry", "Talk", "Talk", "Flirt", "Flirt", "Seduce"], new[] { -1, 2, 3, 4, 5, 8, 9 }.Select(Translations.TranslateTalkText));
        Assert.Equal(["Pink", "Unknown Date", "Unknown Gift", "Unknown", "Unknown"],
            [Translations.TranslateBlood("Pink"), Translations.TranslateDate(Requirement.DateType.CoffeeShop), Translations.TranslateOutfit(Requirement.OutfitType.Human), Translations.TranslateGirlName(""), Translations.TranslateGirlName(Balance.GirlName.ReneePF)]);
        Assert.Equal("DD", Translations.TranslateBust("DD"));
        Translations.SelectedLanguage = Translations.Language.French;
        Assert.Equal(["E", "F", "D"], new[] { "DD", "E", "D" }.Select(Translations.TranslateBust));
        Assert.Equal(Translations.GetDisclaimer(Translations.Language.Portuguese), Translations.GetDisclaimer(Translations.Language.BrazilianPortuguese));
    }

    [Fact]
    public void Girls_and_contacts_say_what_it_takes_to_meet_them()
    {
        Assert.Equal("<b>Requires:</b>\n", Wish(Balance.GirlName.Dadive));
        Assert.Equal("<b>Requires:</b>\nWork as\nHat Holder\n(Wizard)", Wish(Balance.GirlName.Eva));
        Assert.Equal("<b>Requires:</b>\nKaiju Bundle", Wish(Balance.GirlName.Sephia));
        KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.Mortha);
        Assert.Equal("<b>Requires:</b>\nMortha\nFriendzoned", Wish(Balance.GirlName.Sephia));

        var doz = Translations.TranslateGirlName(Balance.GirlName.Doz);
        Assert.Equal([$"{doz} Lover", $"{doz} Lover", ""], new short[] { 4, 24, 47 }.Select(static id => Translations.GetCellphoneRequirement(id).Split('\n')[1]));
        Assert.Equal($"<b>{Translations.GetCellphoneName(Universe.CellphoneGirls[11])} Requires:</b>\n", Translations.GetCellphoneConvoRequirement(11, 5));

        static string Wish(Balance.GirlName name)
        {
            var girl = SceneObject.New(name.ToString()).Add<Girl>();
            (girl.GirlName, girl.Data) = (name, Universe.MainUniverse!.Girls[name.MainId()]);
            return Translations.GetGirlRequirement(girl);
        }
    }
}
