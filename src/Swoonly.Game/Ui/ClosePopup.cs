namespace Swoonly.Game;

/// <summary>For popups that have nothing else to do than to be closed.</summary>
public sealed class ClosePopup : Component
{
    public void Close() => Object.Active = false;
}
