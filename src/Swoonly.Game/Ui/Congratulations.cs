namespace Swoonly.Game;

/// <summary>The photo, the hearts and the words when something was reached. Everybody shares the popup, so everybody says all of it.</summary>
static class Congratulations
{
    /// <param name="headline">The news, or where it happened.</param>
    /// <param name="reason">What was done.</param>
    /// <param name="prize">What it brings.</param>
    /// <param name="icons">The same in up to two pictures.</param>
    /// <returns>The popup, still hidden. Null outside of the main scene.</returns>
    public static SceneObject? Write(string headline, string reason, string prize, params Sprite?[] icons)
    {
        if (GameState.FindChild("Popups/Affection Milestone") is not { } popup) return null;
        popup.Write("Headline", headline);
        popup.Write("Top Text", reason);
        popup.Write("Bottom Text", prize);
        var shown = icons.OfType<Sprite>().ToArray();
        for (var i = 0; i < 2; i++)
        {
            if (popup.Find<Image>($"Icons/Icon {i + 1}") is not { } icon) continue;
            icon.Sprite = shown.ElementAtOrDefault(i);
            icon.Object.Active = icon.Sprite != null;
        }
        // Beside the pictures, or alone in the middle.
        if (popup.Find("Bottom Text") is { } words) (words.At, words.Width) = shown.Length switch
        {
            0 => (words.At with { X = 0 }, 610),
            1 => (words.At with { X = 44 }, 520),
            _ => (words.At with { X = 70 }, 390),
        };
        if (popup.Find("Icons") is { } row)
        {
            row.Active = shown.Length > 0;
            row.Scale = new(prize.Contains('\n') ? 0.8f : 1);
        }
        popup.Show("+1 Diamond", false);
        return popup;
    }
}
