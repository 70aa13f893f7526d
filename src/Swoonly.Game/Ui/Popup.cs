namespace Swoonly.Game;

/// <summary>For popups that only come and go: Click="Popup.Close", and from elsewhere Click="Popup.Open(@/Canvas/Popups/Credits)".</summary>
public sealed class Popup : Component
{
    public static void Open(SceneObject popup) => popup.Active = true;

    public void Close() => Object.Active = false;
}
