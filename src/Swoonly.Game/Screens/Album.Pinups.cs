namespace Swoonly.Game;

public sealed partial class Album
{
    public static int MaximumPinupCount => 64;
    public static bool IsPinupUnlocked(int pinupRewardAmount) => false;
}
