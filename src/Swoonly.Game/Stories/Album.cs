namespace Swoonly.Game;

/// <summary>The memory album: every picture that the player has earned. What counts is kept without the popup.</summary>
public sealed partial class Album : Component
{
    public const int IMAGES_PER_PAGE = 8;

    const int PinupsOfGirl = 4;
    const int FirstDate = 4096;
    const int DatesOfGirl = 32;

    /// <summary>Numbers of pictures, in the order in which they were earned. The girls' state fills it at every start.</summary>
    public static List<int> AlbumPictures { get; } = [];

    public static int AlbumCount => AlbumPictures.Count;

    internal static void StartRun() => Clear();

    public static void Clear() => AlbumPictures.Clear();

    /// <param name="data">Whose memory it is.</param>
    /// <param name="pinup">0 how she was met, 1 friendship, 2 the first kiss, 3 love.</param>
    public static void Add(GirlModel data, int pinup) => Add(NumberOf(data.Id - 1, pinup));

    public static void Add(Requirement.DateType date, Girl girl)
    {
        if (girl.GirlName < 0) Log.Error($"Could not find a girl with the name {girl.GirlName.ToFriendlyString()}.");
        else Add(NumberOf((int)girl.GirlName, PinupsOfGirl + Requirement.IndexFromDateType(date)));
    }

    static void Add(int picture)
    {
        if (!AlbumPictures.Contains(picture)) AlbumPictures.Add(picture);
    }

    /// <summary>The picture in a slot of a girl's page: four memories, four dates.</summary>
    static int NumberOf(int girl, int slot) => slot < PinupsOfGirl ? girl * PinupsOfGirl + slot : FirstDate + girl * DatesOfGirl + slot - PinupsOfGirl;
}
