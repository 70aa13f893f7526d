namespace Swoonly.Game;

/// <summary>The list of languages. What is picked waits until the settings are confirmed.</summary>
public sealed class LanguageDropdownSelector : Component
{
    static readonly (string Option, Translations.Language Language)[] Languages =
    [
        ("English", Translations.Language.English), ("Chinese (Simplified)", Translations.Language.Chinese), ("Chinese (Traditional)", Translations.Language.TraditionalChinese),
        ("French", Translations.Language.French), ("German", Translations.Language.German), ("Italian", Translations.Language.Italian), ("Japanese", Translations.Language.Japanese),
        ("Polish", Translations.Language.Polish), ("Portuguese (Portugal)", Translations.Language.Portuguese), ("Portuguese (Brazil)", Translations.Language.BrazilianPortuguese),
        ("Russian", Translations.Language.Russian), ("Spanish (Spain)", Translations.Language.Spanish), ("Spanish (Mexico)", Translations.Language.MexicanSpanish),
    ];

    protected override void OnCreated()
    {
        if (Object.Get<DropDown>() is { } list) list.Options = [.. Languages.Select(static l => l.Option)];
    }

    protected override void OnEnabled() => SetLanguage(Translations.SelectedLanguage);

    public void SetLanguage(Translations.Language language)
    {
        if (Object.Parent?.Find<Text>("Disclaimer") is { } disclaimer) disclaimer.Value = Translations.GetDisclaimer(language);
        SettingsUI.NextLanguage = language;
        if (Object.Get<DropDown>() is { } list) list.SetQuietly(list.Options.FindLastIndex(o => LanguageOf(o) == language));
    }

    public void SetLanguage(string language) => SetLanguage(LanguageOf(language));

    /// <summary>Bound to the list.</summary>
    public void SetLanguageFromDropdown(int index) => SetLanguage(Object.Get<DropDown>()?.Options.ElementAtOrDefault(index) ?? "");

    public void SetLanguageFontCheck(Translations.Language language) => SetLanguage(language);

    static Translations.Language LanguageOf(string option) => Array.Find(Languages, l => l.Option == option).Language;
}
