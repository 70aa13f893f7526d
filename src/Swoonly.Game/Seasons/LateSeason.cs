namespace Swoonly.Game;

/// <summary>A season with prizes that nobody has claimed, or read about. Kept outside of its own save, which goes when it begins anew.</summary>
sealed class LateSeason
{
    internal const string SaveKey = "LatePrizes";

    public int Id { get; set; }

    /// <summary>The bundle that knows its name.</summary>
    public string Sheets { get; set; } = "";

    /// <summary>A bit for each goal that was reached and not claimed.</summary>
    public int Reached { get; set; }

    /// <summary>Items that came home without a word.</summary>
    public List<string> Arrived { get; set; } = [];

    internal static List<LateSeason> All => PlayerPrefs.GetRecord<List<LateSeason>>(SaveKey, ignorePes: true) ?? [];

    internal static void Change(int id, Action<LateSeason> change)
    {
        var all = All;
        if (all.Find(s => s.Id == id) is not { } late) all.Add(late = new() { Id = id });
        change(late);
        all.RemoveAll(static s => s is { Reached: 0, Arrived.Count: 0 });
        if (all.Count == 0) PlayerPrefs.DeleteKey(SaveKey, ignorePes: true);
        else PlayerPrefs.SetRecord(SaveKey, all, ignorePes: true);
    }
}
