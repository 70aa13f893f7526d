namespace Swoonly.Game;

public sealed partial class HobbyGild : Component
{
    public static int JobGildCost { get; set; } = 10;
    public static int HobbyGildCost { get; set; } = 10;
}
