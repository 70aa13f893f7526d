namespace Swoonly.Game;

/// <summary>Every text the player reads passes through here.</summary>
public static partial class Translations
{
    public static string GetTranslation(string? id, string english) => english;

    public static Language GetDeviceLanguage() => Language.English;
}
