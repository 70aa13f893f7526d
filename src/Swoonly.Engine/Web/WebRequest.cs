using System.Net.Http.Headers;
using System.Text;

namespace Swoonly.Engine;

/// <summary>
/// A request and its answer, which comes at the start of a later frame, exactly once, in every outcome. It belongs to no scene:
/// a callback may find its objects gone.
/// </summary>
public sealed class WebRequest : IWait
{
    const int LargestReply = 64 << 20;

    readonly HttpMethod method;
    readonly string url;
    readonly string? contentType;
    readonly List<(string Name, string Value)> headers = [];
    readonly CancellationTokenSource cancel = new();
    bool sent;

    WebRequest(HttpMethod method, string url, byte[]? body, string? contentType)
    {
        this.method = method;
        this.url = url;
        this.contentType = contentType;
        Body = body;
    }

    public static WebRequest Get(string url) => new(HttpMethod.Get, url, null, null);
    public static WebRequest Post(string url, byte[] body, string contentType) => new(HttpMethod.Post, url, body, contentType);

    /// <summary>May be replaced until it is sent.</summary>
    public byte[]? Body { get; set; }

    public bool Done { get; private set; }
    public float Progress { get; private set; }

    /// <summary>0 without a reply.</summary>
    public int Status { get; private set; }
    public string? Error { get; private set; }
    public bool NetworkError { get; private set; }
    public bool HttpError { get; private set; }
    public byte[] Bytes { get; private set; } = [];
    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>Left out when empty.</summary>
    public WebRequest Header(string name, string? value)
    {
        if (!string.IsNullOrEmpty(value)) headers.Add((name, value));
        return this;
    }

    /// <param name="done">Runs before the routines that wait for the request.</param>
    public WebRequest Send(Action<WebRequest>? done = null)
    {
        if (sent) throw new InvalidOperationException("a request is sent once");
        sent = true;
        var host = Host.Current;
        _ = Exchange(host.Web.Client, answer => host.Work.Post(() =>
        {
            answer();
            Done = true;
            Progress = 1;
            if (Error != null) Log.Warning($"[Web] {method} {Place}: {Error}");
            done?.Invoke(this);
        }));
        return this;
    }

    public void Cancel() => cancel.Cancel();

    // Queries may hold what nobody else should read.
    string Place => Uri.TryCreate(url, UriKind.Absolute, out var address) ? address.Host + address.AbsolutePath : "?";

    async Task Exchange(HttpClient client, Action<Action> deliver)
    {
        try
        {
            if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https")) throw new HttpRequestException("only whole http and https addresses are asked");
            using var message = new HttpRequestMessage(method, address);
            if (Body != null)
            {
                message.Content = new ByteArrayContent(Body);
                if (MediaTypeHeaderValue.TryParse(contentType, out var type)) message.Content.Headers.ContentType = type;
            }
            foreach (var (name, value) in headers)
                if (!message.Headers.TryAddWithoutValidation(name, value)) message.Content?.Headers.TryAddWithoutValidation(name, value);

            using var reply = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancel.Token).ConfigureAwait(false);
            var bytes = await Read(reply).ConfigureAwait(false);
            var status = (int)reply.StatusCode;
            deliver(() =>
            {
                (Status, Bytes) = (status, bytes);
                HttpError = status >= 400;
                if (HttpError) Error = $"status {status}";
            });
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or IOException or InvalidDataException)
        {
            deliver(() =>
            {
                NetworkError = true;
                Error = e is OperationCanceledException ? "canceled" : e.Message;
            });
        }
        catch (Exception e)
        {
            deliver(() =>
            {
                NetworkError = true;
                Error = e.GetType().Name;
            });
        }
    }

    async Task<byte[]> Read(HttpResponseMessage reply)
    {
        var length = reply.Content.Headers.ContentLength;
        if (length > LargestReply) throw new InvalidDataException("the reply is too large");
        await using var stream = await reply.Content.ReadAsStreamAsync(cancel.Token).ConfigureAwait(false);
        using var all = new MemoryStream();
        var part = new byte[81920];
        int count;
        while ((count = await stream.ReadAsync(part, cancel.Token).ConfigureAwait(false)) > 0)
        {
            all.Write(part, 0, count);
            if (all.Length > LargestReply) throw new InvalidDataException("the reply is too large");
            // 1 is left to the moment when the answer can be read.
            if (length > 0) Progress = Math.Min(0.99f, all.Length / (float)length);
        }
        return all.ToArray();
    }
}
