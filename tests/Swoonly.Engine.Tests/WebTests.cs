using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Swoonly.Engine.Tests;

/// <summary>Requests go through a real socket to a server that speaks whatever the test wants.</summary>
public sealed class WebTests : IDisposable
{
    readonly Host host = new(new HostOptions());
    readonly TcpListener server = new(IPAddress.Loopback, 0);

    public WebTests() => server.Start();

    public void Dispose()
    {
        server.Dispose();
        host.Dispose();
    }

    string Address => $"http://{server.LocalEndpoint}";

    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\ntext", 200, "text", false, false)]
    [InlineData("HTTP/1.1 304 Not Modified\r\n\r\n", 304, "", false, false)]
    [InlineData("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone", 404, "gone", false, true)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\ntext", 0, "", true, false)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 999999999\r\n\r\ntext", 0, "", true, false)]
    [InlineData("nonsense\r\n\r\n", 0, "", true, false)]
    public async Task Every_outcome_is_told_once_in_a_later_frame(string reply, int status, string text, bool networkError, bool httpError)
    {
        var answers = 0;
        var request = WebRequest.Get($"{Address}/path?token=secret").Header("X-Authorization", "secret").Send(r =>
        {
            answers++;
            Assert.True(r.Done);
        });
        await Serve(reply);
        // Nothing changes between two frames.
        Assert.False(request.Done);
        Run(request);
        for (var i = 0; i < 3; i++) host.Frame();
        Assert.Equal((1, status, text, networkError, httpError), (answers, request.Status, request.Text, request.NetworkError, request.HttpError));
        Assert.Equal(networkError || httpError, request.Error != null);
        Assert.DoesNotContain(Log.Recent, static l => l.Text.Contains("secret", StringComparison.Ordinal));
        Assert.Equal(request.Error == null ? [] : [$"[Web] GET 127.0.0.1/path: {status}"], Log.Recent.Select(static l => l.Text));
    }

    [Fact]
    public async Task Headers_go_out_in_order_without_the_empty_ones()
    {
        var request = WebRequest.Post($"{Address}/a", "old"u8.ToArray(), "text/plain")
            .Header("X-Second", "2").Header("X-Empty", "").Header("X-First", "1").Header("Content-Type", "application/json").Header("Content-Encoding", "gzip");
        request.Body = "new"u8.ToArray();
        request.Send();
        var asked = await Serve("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n");
        Assert.Matches("(?s)^POST /a .*X-Second: 2\r\nX-First: 1\r\n.*\r\n\r\nnew$", asked);
        Assert.Contains("Content-Type: application/json\r\nContent-Encoding: gzip\r\n", asked, StringComparison.Ordinal);
        Assert.DoesNotContain("X-Empty", asked, StringComparison.Ordinal);
        Run(request);
    }

    [Theory]
    [InlineData("ftp://localhost/a", "")]
    [InlineData("file:///etc/hosts", "")]
    [InlineData("/relative", "")]
    [InlineData("http://localhost/a", "1\r\nX-Other: 2")]
    public void What_must_not_be_sent_is_an_error_like_any_other(string url, string header)
    {
        var request = WebRequest.Get(url).Header("X-Header", header).Send();
        Assert.False(request.Done);
        Run(request);
        Assert.Equal((0, true), (request.Status, request.NetworkError));
    }

    [Fact]
    public async Task Progress_moves_and_a_canceled_request_ends()
    {
        var request = WebRequest.Get(Address).Send();
        using var client = await server.AcceptTcpClientAsync();
        var stream = client.GetStream();
        await stream.WriteAsync("HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n4\r\ntext\r\n"u8.ToArray());
        Until(() => request.Progress > 0);
        var before = request.Progress;
        await stream.WriteAsync("4\r\nmore\r\n"u8.ToArray());
        Until(() => request.Progress > before);
        Assert.False(request.Done);
        request.Cancel();
        Run(request);
        Assert.Equal((true, "canceled"), (request.NetworkError, request.Error));
    }

    /// <summary>Answers one request.</summary>
    /// <returns>What was asked.</returns>
    async Task<string> Serve(string reply)
    {
        using var client = await server.AcceptTcpClientAsync();
        var stream = client.GetStream();
        var asked = "";
        var part = new byte[4096];
        while (!asked.Contains("\r\n\r\n", StringComparison.Ordinal) || (asked.StartsWith("POST", StringComparison.Ordinal) && asked.EndsWith("\r\n\r\n", StringComparison.Ordinal)))
        {
            var read = await stream.ReadAsync(part);
            if (read == 0) throw new EndOfStreamException(asked);
            asked += Encoding.ASCII.GetString(part, 0, read);
        }
        await stream.WriteAsync(Encoding.ASCII.GetBytes(reply));
        return asked;
    }

    void Run(WebRequest request) => Until(() => request.Done);

    void Until(Func<bool> condition) => TestHost.InRealTime(() =>
    {
        host.Frame();
        return condition();
    });
}
