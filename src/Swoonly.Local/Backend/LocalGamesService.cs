using System.Text.Json;

namespace Swoonly.Local;

/// <summary>Stands in for the phone platform's games service. Off by default: then the device id alone logs in.</summary>
public sealed class LocalGamesService(LocalBackend backend, string player) : IGamesService
{
    const string File = "games-service.json";

    public bool IsSignedIn { get; private set; }

    public void SignIn(Action<string?> done) => App.Post(() =>
    {
        IsSignedIn = true;
        done(backend.IssueCode(player));
    });

    public void LoadAchievements(Action<IReadOnlyList<MobileAchievements.JsonAchievement>?> done) =>
        App.Post(() => done([.. Earned().GetValueOrDefault(player, []).Select(static id => new MobileAchievements.JsonAchievement { id = id, completed = true, percentCompleted = 100 })]));

    public void Report(string achievement, double percentCompleted, Action<bool> done) => App.Post(() =>
    {
        var players = Earned();
        if (percentCompleted >= 100) players[player] = [.. players.GetValueOrDefault(player, []).Append(achievement).Distinct()];
        done(Files.Write(File, KorvaneJson.Write(players)));
    });

    public void ShowAchievements()
    {
        var table = Scenes.First<MobileAchievements>(hiddenToo: true);
        var names = Earned().GetValueOrDefault(player, []).Select(id => table?.GetAchievementByID(id)?.Name).OfType<string>().Select(Text.Escape);
        FeedbackPopup.Tell(Text.Escape(player), string.Join('\n', names.DefaultIfEmpty("…")));
    }

    static Dictionary<string, string[]> Earned()
    {
        try
        {
            return Files.Read(File) is { } json ? KorvaneJson.Read<Dictionary<string, string[]>>(json) ?? [] : [];
        }
        catch (JsonException e)
        {
            // The game reports again what holds.
            Log.Warning($"[Games] the list can't be read: {e.Message}");
            return [];
        }
    }
}
