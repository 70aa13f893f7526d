namespace Swoonly.Game;

/// <summary>Opens and closes another object of the main scene.</summary>
public sealed class ShowPopup : Component
{
    /// <summary>From the scene's root.</summary>
    public string Path { get; set; } = "";

    public void Show()
    {
        if (GameState.FindChild(Path) is { } popup) popup.Active = !popup.Active;
    }
}
