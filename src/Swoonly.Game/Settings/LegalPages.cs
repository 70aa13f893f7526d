namespace Swoonly.Game;

/// <summary>The game's own short pages on terms, privacy and the store, shown in the browser.</summary>
public static class LegalPages
{
    /// <param name="page">A file of "content/pages", such as "privacy.html#third-party".</param>
    public static void Open(string page) => Links.OpenPage(page);
}
