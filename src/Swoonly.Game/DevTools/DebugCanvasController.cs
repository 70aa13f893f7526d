namespace Swoonly.Game;

/// <summary>The panel of test devices.</summary>
public sealed partial class DebugCanvasController : Component
{
    public void ShowTemporaryPopup(string title, string text, float durationInSeconds, float delay, Action? callback) { }
}
