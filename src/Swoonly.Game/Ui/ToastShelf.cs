namespace Swoonly.Game;

/// <summary>Toasts stand on top of this while it is shown.</summary>
public sealed class ToastShelf : Component
{
    /// <summary>It dims the screen instead: below it nothing can be pressed, and toasts lie at the bottom again.</summary>
    public bool Dims { get; set; }
}
