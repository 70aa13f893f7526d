namespace Swoonly.Game;

public sealed partial class Achievements : Component
{
    public static void HandleDates(int count) { }
    public static void HandleGifts(int count) { }
    public static void HandleTotalIncome() { }
    public static void HandleHearts() { }
}
