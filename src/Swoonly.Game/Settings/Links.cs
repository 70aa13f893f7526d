namespace Swoonly.Game;

/// <summary>Pages outside the game. A button that opens none says so.</summary>
public static class Links
{
    public static void Open(string address)
    {
        if (!App.OpenLink(address))
            FeedbackPopup.Tell(Translations.GetTranslation("text_no_page_title", "Page Not Found"), Translations.Format("text_no_page", "This can't be opened from here:\n{0}", Text.Escape(address)));
    }
}
