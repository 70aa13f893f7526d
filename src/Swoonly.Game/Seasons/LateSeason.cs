using System.Text.Json;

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

    internal static List<LateSeason> All
    {
        get
        {
            if (PlayerPrefs.GetString(SaveKey, ignorePes: true) is not { Length: > 0 } text) return [];
            try
            {
                return JsonSerializer.Deserialize<List<LateSeason>>(text) ?? [];
            }
            catch (JsonException)
            {
                Log.Error("What is left of past seasons can't be read");
                return [];
            }
        }
    }

    internal static void Change(int id, Action<LateSeason> change)
    {
        var all = All;
        if (all.Find(s => s.Id == id) is not { } late) all.Add(late = new() { Id = id });
        change(late);
        all.RemoveAll(static s => s is { Reached: 0, Arrived.Count: 0 });
        if (all.Count == 0) PlayerPrefs.DeleteKey(SaveKey, ignorePes: true);
        else PlayerPrefs.SetString(SaveKey, JsonSerializer.Serialize(all), ignorePes: true);
    }
}
