using System.Net;
using System.Text;

namespace Swoonly.Engine;

/// <summary>What the program of a test gets from the network: the replies that the test laid out, and nothing else.</summary>
public sealed class TestWeb : HttpMessageHandler
{
    readonly Dictionary<string, (int Status, byte[] Body)> replies = [];

    /// <summary>Method and address of every request, in order.</summary>
    public List<string> Asked { get; } = [];

    public void Answer(string url, string text, int status = 200) => Answer(url, Encoding.UTF8.GetBytes(text), status);

    public void Answer(string url, byte[] body, int status = 200) => replies[url] = (status, body);

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var url = request.RequestUri!.OriginalString;
        Asked.Add($"{request.Method} {url}");
        return replies.TryGetValue(url, out var reply)
            ? Task.FromResult(new HttpResponseMessage((HttpStatusCode)reply.Status) { Content = new ByteArrayContent(reply.Body) })
            : Task.FromException<HttpResponseMessage>(new HttpRequestException("there is no network in tests"));
    }
}
