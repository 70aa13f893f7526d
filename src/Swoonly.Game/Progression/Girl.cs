namespace Swoonly.Game;

/// <summary>One girl as the player knows her.</summary>
public sealed partial class Girl : Component
{
    public static List<Girl?> ActiveGirls { get; } = [];

    public Balance.GirlName GirlName { get; set; } = Balance.GirlName.Unknown;
    public Requirement.OutfitType LifetimeOutfits { get; set; }

    public static Girl? FindGirl(Balance.GirlName girl) => ActiveGirls.ElementAtOrDefault((int)girl);
    public static void Reset(bool keepGirls) { }
    public void StoreState() { }
}
