namespace Swoonly.Game;

/// <summary>
/// Who was quickest in a season. Nobody types a name: it is put together from two lists, so the backend keeps two places in them and
/// nothing rude can ever stand on the board.
/// </summary>
public sealed class Leaderboard : Component
{
    const string NamesBundle = "universe/gamedata";

    static ushort s_username;
    static IReadOnlyList<string[]>? s_usernames;

    public LeaderboardUI? LeaderboardUI { get; set; }
    public LeaderboardUsernamePicker? UsernameUI { get; set; }

    /// <summary>The player's own name, once there is one.</summary>
    public static string? Username => DecodeUsername(s_username);

    internal static void StartRun()
    {
        s_username = 0;
        s_usernames = null;
    }

    /// <param name="username">The first name's row in the upper byte, the last name's in the lower one, both counted from 1.</param>
    public static string? DecodeUsername(ushort username)
    {
        if (!IsUsernameValid(username)) return null;
        GetUsernameParts(username, out var first, out var last);
        return $"{s_usernames![first][0]} {s_usernames[last][1]}";
    }

    public static bool IsUsernameValid(ushort username)
    {
        GetUsernameParts(username, out var first, out var last);
        return s_usernames != null && first >= 0 && last >= 0 && first < s_usernames.Count && last < s_usernames.Count;
    }

    /// <returns>0 for a name that is not on the lists.</returns>
    public static ushort EncodeUsername(string first, string last)
    {
        var (row, column) = (RowOf(first, 0), RowOf(last, 1));
        return row == 0 || column == 0 ? (ushort)0 : (ushort)(row << 8 | column);

        static int RowOf(string name, int column) => (s_usernames ?? []).TakeWhile(r => r[column] != name).Count() is var i && i < (s_usernames?.Count ?? 0) ? i + 1 : 0;
    }

    /// <summary>Rows counted from 0; -1 where nothing is chosen.</summary>
    public static void GetUsernameParts(ushort username, out int first, out int last) => (first, last) = ((username >> 8) - 1, (username & 0xff) - 1);

    public static IEnumerator LoadUsernames()
    {
        var request = GameState.AssetManager!.GetBundleAsync(NamesBundle, downloadWithoutPrompt: false);
        yield return request;
        if (request.AssetBundle is not { } bundle)
        {
            Log.Error($"[Leaderboard] Failed to load {NamesBundle}");
            yield break;
        }
        var sheet = bundle.LoadAsync<string>("Leaderboard Names");
        yield return sheet;
        if (sheet.Asset == null) Log.Error("[Leaderboard] Failed to load usernames");
        else s_usernames = [.. Universe.FromCsv(sheet.Asset).Where(static r => r.Length > 1)];
    }

    public void InitLeaderboardUI()
    {
        Show(UsernameUI, false);
        Show(LeaderboardUI, true);
        LeaderboardUI?.Init();
    }

    public void InitUsernameUI()
    {
        Show(LeaderboardUI, false);
        Show(UsernameUI, true);
        UsernameUI!.OnUsernameSelected.Clear();
        UsernameUI.OnUsernameSelected.Add(UsernameSelected);
        UsernameUI.Init(s_usernames!);
    }

    /// <summary>The board does not wait for the backend to agree.</summary>
    public void UsernameSelected(ushort username)
    {
        KorvaneClient.SetUsername(new() { Username = username }, static reply =>
        {
            if (!reply.Succeeded) Log.Error($"Error setting username: {reply.Error!.ErrorType} ({reply.Error.ErrorType})");
        });
        s_username = username;
        InitLeaderboardUI();
    }

    // Others play on: every visit asks anew.
    protected override void OnEnabled() => Run(Init());

    IEnumerator Init()
    {
        // A game that stays open logs in every day, and not always with success.
        var login = KorvaneClient.LoggedIn ? KorvaneClient.OnKorvaneLogin.Value : null;
        // The token is older than a name that was chosen a minute ago.
        if (login?.GetAuthTokenData().Username is { } known and not 0) s_username = known;
        if (s_usernames == null) yield return LoadUsernames();
        // Without the lists or the backend there is nothing to choose from, but still a board, or the reason why there is none.
        if (Username != null || s_usernames is not { Count: > 0 } || login == null) InitLeaderboardUI();
        else InitUsernameUI();
    }

    static void Show(Component? part, bool shown) => part?.Object.Active = shown;
}
