namespace Swoonly.Game;

using static KorvaneResponseError;

/// <summary>The ten best players, and where the player stands among them or below.</summary>
public sealed class LeaderboardUI : Component
{
    const string Board = "PESN";
    const int Places = 10;

    LeaderboardGetRankResponse? _rankResponse;

    /// <summary>Its first ten children are the places.</summary>
    public SceneObject? Content { get; set; }

    public SceneObject? ErrorPanel { get; set; }
    public Text? ErrorTitle { get; set; }
    public Text? ErrorContent { get; set; }

    /// <summary>Turns until the board is there.</summary>
    public SceneObject? Loading { get; set; }

    LeaderboardEntry[] Rows => [.. (Content?.Children ?? []).Take(Places).Select(static r => r.Get<LeaderboardEntry>()!)];

    /// <summary>7d 03:12:00.00; without days 03:12:00.00</summary>
    public static string FormatScore(double seconds)
    {
        // Rounded first: the last hundredth may begin a new minute.
        var time = TimeSpan.FromMilliseconds(Math.Round(seconds * 100) * 10);
        return (time.Days > 0 ? Translations.TimerOf($"{time.Days}d") + " " : "") + time.ToString(@"hh\:mm\:", CultureInfo.InvariantCulture) + (time.Seconds + time.Milliseconds / 1000m).ToString("00.00", Translations.CultureContext);
    }

    public void Init()
    {
        ErrorPanel?.Active = false;
        Loading?.Active = true;
        _rankResponse = null;
        KorvaneClient.LeaderboardGetRank(new() { Event = Board }, OnRank);
    }

    protected override void OnFrame()
    {
        LoadingIndicator.Turn(Loading);
    }

    void OnRank(LeaderboardGetRankResponse reply)
    {
        if (!Object.Exists) return;
        if (reply.Succeeded) _rankResponse = reply;
        else if (reply.Error!.ErrorType != KorvaneError.NoLeaderboardScore)
        {
            ShowError(reply.Error.ErrorType);
            return;
        }
        KorvaneClient.LeaderboardGetTopRanking(new() { Event = Board, Count = Places }, OnTopRanking);
    }

    void OnTopRanking(LeaderboardGetRankingsResponse reply)
    {
        if (!Object.Exists) return;
        if (!reply.Succeeded) ShowError(reply.Error!.ErrorType);
        else if (reply.Users is not { Length: > 0 } users)
            ShowMessage(Translations.GetTranslation("scene_no_leaderboard", "No Leaderboard Data"), Translations.GetTranslation("scene_be_the_first", "Complete this event and be the first!"));
        else ShowBoard(users);
    }

    void ShowBoard(LeaderboardUser[] users)
    {
        Loading?.Active = false;
        LeaderboardEntry? own = null;
        var rows = Rows;
        foreach (var (i, row) in rows.Index())
        {
            row.Object.Active = i < users.Length;
            if (i >= users.Length) continue;
            var isOwn = _rankResponse?.Rank == users[i].Ranking;
            row.Show(users[i].Ranking, Leaderboard.DecodeUsername(users[i].Username), users[i].Score, users[i].Money);
            row.Bold = row.Highlight = isOwn;
            if (isOwn) own = row;
        }
        if (_rankResponse is not { } rank) return;
        // Whoever is not among the ten stands in the last row.
        own ??= rows[^1];
        own.Object.Active = own.Bold = own.Highlight = true;
        own.Show(rank.Rank, Leaderboard.Username, rank.Score, PlayerResources.Cash);
    }

    void ShowError(KorvaneError error)
    {
        // Whoever writes to the support can name the number, and the log knows the rest.
        var number = Chance.Range(0, int.MaxValue);
        ShowMessage(Translations.GetTranslation("scene_leaderboard_error", "Error Getting Leaderboard Data"), $"{Translations.GetTranslation("scene_try_again_later", "Please try again later.")}\n{number}");
        Log.Error($"Error getting leaderboard data: {number} {error} ({error})");
    }

    void ShowMessage(string title, string text)
    {
        foreach (var row in Rows) row.Object.Active = false;
        Loading?.Active = false;
        ErrorTitle?.Value = title;
        ErrorContent?.Value = text;
        ErrorPanel?.Active = true;
    }
}
