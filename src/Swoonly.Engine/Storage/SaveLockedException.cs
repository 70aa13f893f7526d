namespace Swoonly.Engine;

/// <summary>The player's save is there and can't be read now. Whoever went on would begin a new game over it.</summary>
public sealed class SaveLockedException(string path, Exception reason) : IOException($"{path} can't be read: {reason.Message}", reason);
