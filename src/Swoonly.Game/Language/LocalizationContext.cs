namespace Swoonly.Game;

/// <summary>An English text and the key under which its translations stand.</summary>
public sealed class LocalizationContext(string english, string id = "")
{
    public static readonly LocalizationContext Empty = new("");

    public string English { get; } = english;

    /// <summary>Empty when the text is never translated.</summary>
    public string Id { get; } = id;

    public string GetText() => Id.Length == 0 ? Translations.WithLineBreaks(English) : Translations.GetTranslation(Id, Translations.WithLineBreaks(English));

    public override string ToString() => English;
}

/// <summary>A thing with a name for one and a name for many.</summary>
public class LocalizedModel
{
    public LocalizedModel() { }

    public LocalizedModel(LocalizationContext singular, LocalizationContext plural)
    {
        Singular = singular;
        Plural = plural;
    }

    public LocalizationContext? Singular { get; set; }
    public LocalizationContext? Plural { get; set; }

    public string GetLocalizedToken(int quantity) => (quantity == 1 ? Singular : Plural)?.English ?? "";
}
