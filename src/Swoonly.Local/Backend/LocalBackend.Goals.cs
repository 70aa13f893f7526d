namespace Swoonly.Local;

using static KorvaneResponseError;

public sealed partial class LocalBackend
{
    const int TicketsForOwnedGirl = 100;
    const string LastSeason = "PESN";

    /// <summary>How the game counts the first goal of every season.</summary>
    const string FirstGoal = "pes1";

    /// <summary>A goal's outfit, and what the girl's item is called with it.</summary>
    static readonly string[] OutfitRewards = ["deluxe", "unique", "bunny", "animated", "valentine"];

    /// <summary>The board counts from the first goal. Prizes are asked for here only from the sixth on, which may be days later.</summary>
    void BeginSeason(Call call)
    {
        if (call.Read<AddApiCountRequest>().ApiCounterName != FirstGoal || content.Calendar.LatestSeason(Now) is not { } season) return;
        var id = $"pes{season.Id}";
        if (!call.Account.Seasons.TryGetValue(id, out var record)) call.Account.Seasons[id] = record = new();
        // A bought season counts its goals by the same names.
        if (record.Claimed != 0) return;
        record.FirstClaim = Now;
        book.Save();
    }

    KorvaneResponse ClaimGoals(Call call)
    {
        var request = call.Read<UpdateEventBitmapRequest>();
        if (content.Calendar.Find(request.EventId) is not { } season || content.Goals(season) is not { } goals) return Refuse(KorvaneError.InvalidItemId);

        if (!call.Account.Seasons.TryGetValue(request.EventId!, out var record)) call.Account.Seasons[request.EventId!] = record = new();
        // Who begins a bought season anew can win everything again, and buy its packs again. The best time of all rounds stays.
        if (request.Bitmap == 0 && content.Calendar.Bought.Contains(season))
        {
            (record.Claimed, record.FirstClaim) = (0, Now);
            call.Account.Items.RemoveAll(i => Account.NameOf(i.ItemId!) == $"{request.EventId}_starterpack" || Account.NameOf(i.ItemId!) == $"{request.EventId}_finishpack");
        }
        if (record.FirstClaim == default) record.FirstClaim = Now;
        var wasComplete = goals.All(g => g.IsIn(record.Claimed));
        var given = goals.Where(g => g.IsIn(request.Bitmap) && !g.IsIn(record.Claimed)).Select(g => Reward(call.Account, g.Kind, g.What)).OfType<InventoryItem>().ToList();
        record.Claimed |= request.Bitmap;
        if (!wasComplete && goals.All(g => g.IsIn(record.Claimed))) Finish(call.Account, request.EventId!, record);
        // The game asks for this and never writes it.
        call.Account.UserData["qz_" + request.EventId] = record.Claimed.ToString(CultureInfo.InvariantCulture);
        book.Save();
        return new UpdateEventBitmapResponse { ItemIDs = [], Items = given };
    }

    InventoryItem? Reward(Account account, string kind, string what)
    {
        if (kind == "ticket") return int.TryParse(what, CultureInfo.InvariantCulture, out var count) ? Tickets(account, count) : null;
        var who = what.ToLowerInvariant();
        // Tickets replace who is owned already, except for the two of the bought season: GoalModel.IsSwappableGirlReward promises the same.
        if (kind == "girl") return account.Owns(who) && who != "rerodivevore" ? Tickets(account, TicketsForOwnedGirl) : Give(account, $"{Items}pes.girl.{who}");
        var outfit = Array.Find(OutfitRewards, o => kind.Contains(o, StringComparison.Ordinal));
        return outfit == null ? null : Give(account, $"{Items}pes.outfit.{who}{outfit}");
    }

    // Without "pes" in the id a season would pass them over.
    InventoryItem? Tickets(Account account, int count) => Give(account, $"{Items}pes.ticket{count.ToString(CultureInfo.InvariantCulture)}");

    void Finish(Account account, string season, Account.SeasonRecord record)
    {
        var score = (Now - record.FirstClaim).TotalSeconds;
        if (score >= record.Score) return;
        record.Score = score;
        var save = account.Session.Length == 0 ? [] : PlayerPrefs.Import(account.Session);
        var money = Convert.ToString(save.GetValueOrDefault(season + "GameStateMoney"), CultureInfo.InvariantCulture);
        record.Money = double.TryParse(money, CultureInfo.InvariantCulture, out var read) ? read : 0;
    }

    KorvaneResponse GetRank(Call call)
    {
        if (call.Read<LeaderboardGetRankRequest>().Event != LastSeason) return Refuse(KorvaneError.InvalidLeaderboardEvent);
        return Ranking().Find(u => u.Identifier == IdOf(call.Account)) is { } own
            ? new LeaderboardGetRankResponse { Rank = own.Ranking, Score = own.Score }
            : Refuse(KorvaneError.NoLeaderboardScore);
    }

    KorvaneResponse GetTopRanking(Call call) => Rankings(call, static (all, _, count) => all.Take(count));

    KorvaneResponse GetNeighbours(Call call) => Rankings(call, static (all, own, count) => all.Skip(Math.Max(0, own - count / 2)).Take(count));

    KorvaneResponse Rankings(Call call, Func<List<LeaderboardUser>, int, int, IEnumerable<LeaderboardUser>> choose)
    {
        var request = call.Read<LeaderboardGetRankingsRequest>();
        if (request.Event != LastSeason) return Refuse(KorvaneError.InvalidLeaderboardEvent);
        var all = Ranking();
        return new LeaderboardGetRankingsResponse { Users = [.. choose(all, all.FindIndex(u => u.Identifier == IdOf(call.Account)), request.Count)] };
    }

    /// <summary>Who was quickest in the latest season comes first. Nobody is through before it has lasted as long as he needed.</summary>
    List<LeaderboardUser> Ranking()
    {
        if (content.Calendar.LatestSeason(Now) is not { } season) return [];
        var lasted = (Now - DateTime.FromBinary(season.StartOfPES)).TotalSeconds;
        var neighbours = content.Leaderboard.Where(u => u.Score <= lasted);
        var players = from account in book.Accounts
                      let record = account.Seasons.GetValueOrDefault($"pes{season.Id}")
                      let score = record?.Score
                      where score != null
                      select new LeaderboardUser { Identifier = IdOf(account), Username = account.Username, Score = score.Value, Money = record.Money };
        var all = neighbours.Concat(players).OrderBy(static u => u.Score).ToList();
        for (var i = 0; i < all.Count; i++) all[i].Ranking = i + 1;
        return all;
    }

    static string IdOf(Account account) => account.Id.ToString("X", CultureInfo.InvariantCulture);
}
