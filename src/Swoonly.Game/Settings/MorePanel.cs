namespace Swoonly.Game;

/// <summary>The menu "More", below the popups that it opens.</summary>
static class MorePanel
{
    /// <summary>Its close button stands aside while a popup with answers of its own lies above it.</summary>
    public static void ShowCloseButton(bool shown)
    {
        GameState.currentState?.Object.Show("Popups/More/More Panel/Close Button", shown);
    }
}
