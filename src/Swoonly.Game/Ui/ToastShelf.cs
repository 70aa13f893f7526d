namespace Swoonly.Game;

/// <summary>Toasts stand on top of this while it is shown.</summary>
public sealed class ToastShelf : Component;
