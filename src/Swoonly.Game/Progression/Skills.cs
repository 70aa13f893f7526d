namespace Swoonly.Game;

/// <summary>The twelve skill levels.</summary>
public sealed partial class Skills : Component
{
    public static int[] SkillLevel { get; } = new int[12];

    public void UpdateStats() { }
}
