using System.Collections.Concurrent;
using System.Text.Json;

namespace Swoonly.Local;

/// <summary>The lists in content/backend. A missing list counts as empty: the game must cope with a backend that has nothing to say.</summary>
sealed class BackendContent(string folder)
{
    readonly ConcurrentDictionary<string, Goal[]?> goals = [];

    public Dictionary<string, string> TitleData { get; } = Read<Dictionary<string, string>>(folder, "title-data");
    public CatalogItem[] Catalog { get; } = [.. Read<List<CatalogItem>>(folder, "catalog")];
    public List<Poll> Polls { get; } = Read<List<Poll>>(folder, "polls");
    public List<Coupon> Coupons { get; } = Read<List<Coupon>>(folder, "coupons");
    public List<LeaderboardUser> Leaderboard { get; } = Read<List<LeaderboardUser>>(folder, "leaderboard");
    public List<Advert> Adverts { get; } = Read<List<Advert>>(folder, "adverts");
    public Calendar Calendar { get; } = Read<Calendar>(folder, "calendar");

    public CatalogItem? Find(string? itemId) => Array.Find(Catalog, i => i.ItemID == itemId);

    /// <summary>What the calendar says, and whom the seasons to come bring home.</summary>
    public BundleEventData News(DateTime now)
    {
        var news = Calendar.At(now);
        news.SeasonGirls = [];
        foreach (var (season, start) in Calendar.NextSeasons(now))
            foreach (var goal in Goals(season) ?? [])
                if (goal.Kind == "girl") news.SeasonGirls.TryAdd(goal.What, start.ToBinary());
        return news;
    }

    /// <summary>The goals of a season, from the sheet that the game reads too. Every login asks for those of all seasons.</summary>
    public Goal[]? Goals(PESData season) => goals.GetOrAdd(
        Path.Combine(folder, "sheets", season.AssetBundle, Path.ChangeExtension(season.GoalsVersion.Length > 0 ? season.GoalsVersion : "Goals", ".csv")),
        static sheet => File.Exists(sheet) ? [.. Universe.FromCsv(File.ReadAllText(sheet)).Select(Goal.Read).OfType<Goal>()] : null);

    static T Read<T>(string folder, string list) where T : new()
    {
        var path = Path.Combine(folder, "backend", list + ".json");
        if (!File.Exists(path)) return new T();
        try
        {
            return KorvaneJson.Read<T>(File.ReadAllText(path));
        }
        catch (JsonException e)
        {
            Log.Error($"[Backend] {list}.json, line {e.LineNumber + 1}: {e.Message}");
            return new T();
        }
    }

    /// <param name="Kind">What is won, in small letters: "ticket", "girl", "deluxeoutfit"…</param>
    /// <param name="What">How much of it, or whose.</param>
    public sealed record Goal(int Id, string Kind, string What)
    {
        /// <summary>Ids beyond 31 share the bits of the first ones.</summary>
        public bool IsIn(int claimed) => (claimed & 1 << Id) != 0;

        /// <returns>Null for the names of the columns.</returns>
        public static Goal? Read(string[] row) =>
            row is [var id, _, _, _, var kind, var what, ..] && int.TryParse(id, CultureInfo.InvariantCulture, out var number) ? new(number, kind.ToLowerInvariant(), what) : null;
    }

    public sealed record Poll(uint Id, string[] Questions, ulong[] Responses);

    /// <param name="Code">In small letters.</param>
    /// <param name="Items">What it brings.</param>
    /// <param name="Until">The last day, if there is one.</param>
    public sealed record Coupon(string Code, InventoryItem[] Items, DateTime? Until = null);
}
