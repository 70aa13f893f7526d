namespace Swoonly.Game;

/// <summary>The memory album.</summary>
public sealed partial class Album : Component
{
    public static Dictionary<string, Sprite> AlbumSprites { get; } = [];

    internal static void StartRun() => AlbumSprites.Clear();

    public static void Add(Requirement.DateType date, Balance.GirlName girl) { }
    public static void Add(GirlModel girl, int picture) { }
    public static void Clear() { }
    public void InitPage(Balance.GirlName girl) { }
    public void InitDatePopup(Girl girl, int dateIndex) { }
}
