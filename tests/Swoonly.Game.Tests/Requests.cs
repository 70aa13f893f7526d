namespace Swoonly.Game.Tests;

/// <summary>Counts what the game asks for on its way to whoever answers.</summary>
sealed class Requests : DelegatingHandler
{
    readonly List<string> paths = [];

    public int Count(string path) => paths.Count(p => p == path);

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
    {
        paths.Add(request.RequestUri!.AbsolutePath[1..]);
        return base.SendAsync(request, cancel);
    }
}
