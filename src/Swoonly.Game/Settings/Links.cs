namespace Swoonly.Game;

/// <summary>Pages outside the game. A button that opens none says so.</summary>
public static class Links
{
    public static void Open(string address)
    {
        if (!App.OpenLink(address))
            Tell(Translations.GetTranslation("text_no_page_title", "Page Not Found"), Translations.Format("text_no_page", "This can't be opened from here:\n{0}", Text.Escape(address)));
    }

    /// <summary>At the title too, where there is no game yet.</summary>
    internal static void Tell(string title, string text) =>
        (GameState.currentState?.Object ?? Scenes.Find("Title Screen"))?.Get<FeedbackPopup>()?.Show(new FeedbackPopupData { CenterPopup = true }.SetText(title, text));
}
