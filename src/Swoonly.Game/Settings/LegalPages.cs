using System.Xml.Linq;

namespace Swoonly.Game;

/// <summary>The game's own short pages: on terms, on privacy, and on what a phone's store would tell. Where no browser comes, a message shows the text: nobody agrees to what can't be read.</summary>
public static class LegalPages
{
    /// <param name="page">A file of "content/pages", such as "privacy.html#third-party".</param>
    public static void Open(string page)
    {
        var own = InOwnWords(page);
        if (!App.OpenPage(own)) Show(own);
    }

    /// <summary>"privacy.de.html" is the German one.</summary>
    internal static string InOwnWords(string page)
    {
        var own = page.Replace(".html", $".{Translations.GetCurrentLanguageCode()}.html", StringComparison.Ordinal);
        return File.Exists(PathOf(own)) ? own : page;
    }

    static string PathOf(string page) => Path.Combine(Host.Current.Options.Content, "pages", page.Split('#')[0]);

    internal static void Show(string page)
    {
        const string end = "</main>";
        var source = File.ReadAllText(PathOf(page));
        var parts = XElement.Parse(source[source.IndexOf("<main>", StringComparison.Ordinal)..(source.IndexOf(end, StringComparison.Ordinal) + end.Length)]).Elements().ToArray();
        // Links lead to other pages.
        string[] lines = [.. parts[1..].Where(static p => p.Element("a") == null).Select(static p => p.Name == "h2" ? $"<b>{Text.Escape(p.Value)}</b>" : Text.Escape(p.Value))];
        var text = string.Join('\n', lines);
        FeedbackPopup.Tell(parts[0].Value, lines.Length > 1 ? $"<size=28>{text}</size>" : text);
    }
}
