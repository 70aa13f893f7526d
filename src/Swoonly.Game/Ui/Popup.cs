namespace Swoonly.Game;

/// <summary>For popups that only come and go: Click="Popup.Close", and from elsewhere Click="Popup.Open(@/Canvas/Popups/Credits)".</summary>
public sealed class Popup : Component
{
    /// <summary>The screen below is dimmed and waits.</summary>
    public static bool IsAnyOpen => GameState.currentState?.Object.Find("Popups")?.Children.Any(static popup => popup.Active && popup.Get<BackButtonView>() != null) ?? false;

    public static void Open(SceneObject popup) => popup.Active = true;

    public void Close() => Object.Active = false;
}
