using System.Text.RegularExpressions;

namespace Swoonly.Game;

/// <summary>Texts of dialogue dates.</summary>
public static partial class TranslationsDlc
{
    const string DateId = "vedova_deluxe_date";
    const string InSettings = "Popups/Settings Popup/Dialog/";
    const string InExit = "Popups/Exit Popup/Dialog/";
    const string InEnd = "Popups/End Date Menu/Dialog/";

    static readonly (string Path, string Key, string English)[] Labels =
    [
        (InSettings + "Notifications Checkbox/Text", "the_rest_notificationscheckbox_text_47", "Push Notifications"),
        (InSettings + "Vibration Checkbox/Text", "the_rest_vibrationcheckbox_text_48", "Vibration"),
        (InSettings + "Buttons/OK Button/Text", "everything_else_28_6", "OK"),
        (InSettings + "Buttons/Cancel Button/Text", "everything_else_28_7", "CANCEL"),
        ("Safe Area/Canvas/Exit Button/Text", "the_rest_exit_dlc", "Exit"),
        (InSettings + "SFX Slider/Label", "everything_else_52_0", "SFX Volume"),
        (InSettings + "Music Slider/Label", "everything_else_52_1", "Music Volume"),
        (InSettings + "Voice Slider/Label", "everything_else_115_0", "Voice Volume"),
        (InSettings + "Misc Background/Misc", "everything_else_52_3", "Miscellaneous"),
        (InSettings + "Particle Checkbox/Text", "everything_else_52_4", "Particles"),
        (InSettings + "Intros Checkbox/Text", "everything_else_52_5", "Skip Intros"),
        (InSettings + "Popup Checkbox/Text", "everything_else_52_6", "Skip Image Popups"),
        ("Popups/Loading Screen/Loading", "text_loading_ellipsis", "Loading..."),
        (InExit + "Header", "the_rest_vedova_exit_header", "Are you sure you want to exit?"),
        (InExit + "Body", "the_rest_vedova_exit_body", "You'll lose all the progress\nyou made on this date!"),
        (InExit + "Exit Button/Text", "the_rest_yes_1", "Yes"),
        (InExit + "Cancel Button/Text", "everything_else_30_2", "No"),
        (InEnd + "Title", "the_rest_end_date_screen_1", "Date with Vedova"),
        (InEnd + "Stats/Date Complete/Text", "the_rest_end_date_screen_2", "Completed Date"),
        (InEnd + "Stats/Affection/Text", "the_rest_end_date_screen_3", "Vedova had a great time during your Study Date!"),
        (InEnd + "End Date Button/Text", "the_rest_end_date_screen_4", "End Date"),
    ];

    [GeneratedRegex(@"\w+(?:_\w+)+")]
    private static partial Regex TextId();

    /// <summary>An id in brackets is a text in brackets.</summary>
    public static string GetTranslation(string id) =>
        id is ['(', .. var inside, ')'] ? $"({Translations.GetVedovaDLCTranslation(inside)})" : Translations.GetVedovaDLCTranslation(id);

    public static void UpdateUI(SceneObject rootObject)
    {
        Write(rootObject, InSettings + "Header/Text", Translations.InCapitals(Translations.GetTranslation("everything_else_42_1", "Settings")));
        foreach (var (path, key, english) in Labels) Write(rootObject, path, Translations.GetTranslation(key, english));
    }

    /// <summary>A script with its texts in place of their ids.</summary>
    public static string DialogueAssembler(string template) =>
        string.Concat(template.Split('\n').Select(static line => TextId().Replace(line, static id => Translated(id.Value)) + "\n"));

    static string Translated(string id) => id.Contains(DateId, StringComparison.Ordinal) ? Translations.GetVedovaDLCTranslation(id) : id;

    static void Write(SceneObject root, string path, string text)
    {
        if (root.Find<Text>(path) is { } label) label.Value = text;
        else Log.Error($"[TranslationsDlc] there is no text at {path}");
    }
}
