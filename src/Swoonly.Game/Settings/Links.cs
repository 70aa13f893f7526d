namespace Swoonly.Game;

/// <summary>Pages outside the game. A button that opens none says so.</summary>
public static class Links
{
    public static void Open(string address) => Tell(App.OpenLink(address), address);

    /// <param name="page">A file of "content/pages", such as "privacy.html#third-party".</param>
    public static void OpenPage(string page) => Tell(App.OpenPage(page), page);

    static void Tell(bool isOpen, string what)
    {
        if (isOpen) return;
        GameState.currentState?.Object.Get<FeedbackPopup>()?.Show(new FeedbackPopupData { CenterPopup = true }.SetText(
            Translations.GetTranslation("text_no_page_title", "No page came"),
            Translations.Format("text_no_page", "This can't be opened from here:\n{0}", Text.Escape(what))));
    }
}
