namespace Swoonly.Game;

/// <summary>Follows the selected language from the moment it is created until it is destroyed.</summary>
public abstract class LanguageListener : Component
{
    protected override void OnCreated() => Listen();

    protected void Listen()
    {
        Translations.CurrentLanguage.RemoveLateListener(LanguageChanged);
        Translations.CurrentLanguage.Follow(LanguageChanged);
    }

    protected abstract void LanguageChanged(int language);
}

/// <summary>A text by its translation key.</summary>
public sealed class LocalizedText : LanguageListener
{
    string? interpolated;

    public string TranslationKey { get; set; } = "";
    public string EnglishDefault { get; set; } = "";

    protected override void OnCreated()
    {
        if (EnglishDefault.Length == 0) EnglishDefault = Object.Get<Text>()?.Value ?? "";
        base.OnCreated();
    }

    public void SetText(string id)
    {
        TranslationKey = id;
        if (Object.Get<Text>() is not { } label) return;
        label.Value = interpolated == null ? Translations.GetTranslation(id, EnglishDefault) : Translations.Format(id, EnglishDefault, interpolated);
    }

    public void InitWithEnglishDefault(string english)
    {
        EnglishDefault = english;
        interpolated = null;
        Listen();
    }

    public void InitInterpolated(string english, string interpolatedText)
    {
        EnglishDefault = english;
        interpolated = interpolatedText;
        Listen();
    }

    protected override void LanguageChanged(int language) => SetText(TranslationKey);
}

/// <summary>A text whose translations stand in the component itself.</summary>
public sealed class HardcodedLocalizedText : LanguageListener
{
    string[]? slots;

    public string English_US { get; set; } = "";
    public string Chinese_ZH { get; set; } = "";
    public string Chinese_TW { get; set; } = "";
    public string French { get; set; } = "";
    public string German { get; set; } = "";
    public string Italian { get; set; } = "";
    public string Polish { get; set; } = "";
    public string Portuguese_PT { get; set; } = "";
    public string Portuguese_BR { get; set; } = "";
    public string Russian { get; set; } = "";
    public string Spanish_ES { get; set; } = "";
    public string Japanese { get; set; } = "";
    public string Spanish_MX { get; set; } = "";

    protected override void OnCreated()
    {
        if (slots != null || !English_US.IsNullOrWhiteSpace()) Init();
        else Log.Info($"HardcodedLocalizedText at {Object.Parent}/ {Object.Name} isn't fully filled out");
    }

    public void Init() => Listen();

    public void SetText(Translations.Language language)
    {
        slots ??= [English_US, Chinese_ZH, French, German, Italian, Polish, Portuguese_PT, Portuguese_BR, Russian, Spanish_ES, Japanese, English_US, Spanish_MX, Chinese_TW];
        // A language without a text keeps what is shown.
        if (slots.ElementAtOrDefault((int)language) is { } text && !text.IsNullOrWhiteSpace() && Object.Get<Text>() is { } label)
            label.Value = Translations.WithLineBreaks(text);
    }

    protected override void LanguageChanged(int language) => SetText((Translations.Language)language);
}

/// <summary>A drawn word for English and a translated text for every other language.</summary>
public sealed class LocalizedImage : LanguageListener
{
    public Image? EnglishImage { get; set; }
    public LocalizedText? Text { get; set; }

    protected override void LanguageChanged(int language)
    {
        var isEnglish = language == (int)Translations.Language.English;
        EnglishImage?.Object.Active = isEnglish;
        Text?.Object.Active = !isEnglish;
    }
}

/// <summary>An amount in the number names of the language.</summary>
public sealed class LocalizedNumber : LanguageListener
{
    double number;

    public bool shortHand { get; set; }
    public bool addShortSpace { get; set; }
    public bool isAMemoryUnit { get; set; }

    protected override void OnCreated() { }
    protected override void OnStart() => Listen();

    public void SetNumber(double value)
    {
        number = value;
        Object.Get<Text>()?.Value = shortHand ? NumberFormatter.ToPrefixedNumber(value, shortHand, addShortSpace, isAMemoryUnit) : NumberFormatter.ToNamedNumber(value);
    }

    protected override void LanguageChanged(int language) => SetNumber(number);
}

/// <summary>The price of a store bundle.</summary>
public sealed class LocalizedPrice : Component
{
    /// <summary>The end of the bundle's id.</summary>
    public string ItemId { get; set; } = "";
    public string FormatEnglish { get; set; } = "";
    public string FormatKey { get; set; } = "";

    protected override void OnEnabled()
    {
        // Every id ends with nothing.
        if (ItemId.Length > 0) Object.Get<Text>().Write(Price);
    }

    /// <summary>A sale may begin or end while it stands there.</summary>
    string Price()
    {
        if (Store2.GetKorvaneItemByIdSuffix(ItemId) is not { } item) return "–";
        var price = Store2.PriceToString(item);
        return FormatEnglish.Length == 0 ? price : Translations.Format(FormatKey, Translations.WithLineBreaks(FormatEnglish), price);
    }
}
