namespace Swoonly.Game;

/// <summary>The list of languages. What is picked waits until the settings are confirmed.</summary>
public sealed class LanguageDropdownSelector : Component
{
    protected override void OnEnabled()
    {
        Object.Get<DropDown>()?.Options = [.. Translations.OfferedLanguages.Select(Translations.OwnName)];
        SetLanguage(Translations.SelectedLanguage);
    }

    public void SetLanguage(Translations.Language language)
    {
        Object.Parent?.Find<Text>("Disclaimer")?.Value = Translations.GetDisclaimer(language);
        SettingsUI.NextLanguage = language;
        if (Object.Get<DropDown>() is { } list) list.SetQuietly(list.Options.IndexOf(Translations.OwnName(language)));
    }

    public void SetLanguage(string language) => SetLanguage(Translations.LanguageCalled(language));

    /// <summary>Bound to the list.</summary>
    public void SetLanguageFromDropdown(int index) => SetLanguage(Object.Get<DropDown>()?.Options.ElementAtOrDefault(index) ?? "");

    public void SetLanguageFontCheck(Translations.Language language) => SetLanguage(language);
}
