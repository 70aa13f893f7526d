namespace Swoonly.Game;

/// <summary>One girl as the player knows her.</summary>
public sealed partial class Girl : Component
{
    public static List<Girl?> ActiveGirls { get; } = [];

    public Balance.GirlName GirlName { get; set; } = Balance.GirlName.Unknown;
    public GirlModel Data { get; set; } = null!;
    public int Love { get; set; }
    public long Hearts { get; set; }
    public int[] GiftCount { get; } = new int[4];
    public int[] DateCount { get; } = new int[4];
    public Requirement.DateType LifetimeDates { get; set; }
    public Requirement.OutfitType LifetimeOutfits { get; set; }

    public static Girl? FindGirl(Balance.GirlName girl) => ActiveGirls.ElementAtOrDefault((int)girl);
    internal static void StartRun() => ActiveGirls.Clear();
    public static Girl? FindGirl(short id) => ActiveGirls.Find(g => g?.Data.Id == id);
    public static int GetLove(Balance.GirlName name) => FindGirl(name)?.Love ?? 0;
    public static void Init() { }
    public static void Reset(bool keepClothing) { }
    public void ClearState(bool keepClothing) { }
    public void SetSpriteType(SpriteType type) { }
    public static void InitDeeplinking() { }
    public void StoreState() { }
}
