namespace Swoonly.Local;

/// <summary>Stands in for the phone platform's games service. Off by default: then the device id alone logs in.</summary>
public sealed class LocalGamesService(LocalBackend backend, string player) : IGamesService
{
    public void SignIn(Action<string?> done) => App.Post(() => done(backend.IssueCode(player)));
}
