using System.Text.RegularExpressions;

namespace Swoonly.Game;

/// <summary>Texts of dialogue dates.</summary>
public static partial class TranslationsDlc
{
    const string DateId = "vedova_deluxe_date";

    [GeneratedRegex(@"\w+(?:_\w+)+")]
    private static partial Regex TextId();

    /// <summary>An id in brackets is a text in brackets.</summary>
    public static string GetTranslation(string id) =>
        id is ['(', .. var inside, ')'] ? $"({Translations.GetVedovaDLCTranslation(inside)})" : Translations.GetVedovaDLCTranslation(id);

    /// <summary>The other labels have keys in the scene file. This one is written in capitals.</summary>
    public static void UpdateUI(SceneObject rootObject) =>
        rootObject.Write("Popups/Settings Popup/Dialog/Header/Text", Translations.InCapitals(Translations.GetTranslation("everything_else_42_1", "Settings")));

    /// <summary>A script with its texts in place of their ids.</summary>
    public static string DialogueAssembler(string template) =>
        string.Concat(template.Split('\n').Select(static line => TextId().Replace(line, static id => Translated(id.Value)) + "\n"));

    static string Translated(string id) => id.Contains(DateId, StringComparison.Ordinal) ? Translations.GetVedovaDLCTranslation(id) : id;
}
