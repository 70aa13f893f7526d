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
    readonly List<(string Name, string Value)> headers = [];
    readonly CancellationTokenSource cancel = new();
    bool sent;

    WebRequest(HttpMethod method, string url)
    {
        this.method = method;
        this.url = url;
    }

    public static WebRequest Get(string url) => new(HttpMethod.Get, url);
    public static WebRequest Post(string url, byte[] body, string contentType) => new WebRequest(HttpMethod.Post, url) { Body = body }.Header("Content-Type", contentType);

    /// <summary>May be replaced until it is sent.</summary>
    public byte[]? Body { get; set; }

    public bool Done { get; private set; }

    /// <summary>Moves whenever something arrives, also when nobody knows how much there is. 1 means that the answer is here.</summary>
    public float Progress { get; private set; }

    /// <summary>0 without a reply.</summary>
    public int Status { get; private set; }
    public string? Error { get; private set; }
    public bool NetworkError { get; private set; }
    public bool HttpError { get; private set; }
    public byte[] Bytes { get; private set; } = [];
    public string Text => AssetKinds.Text(Bytes);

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
        var (client, body) = (host.Web.Client, Body);
        if (host.Options.Inline) _ = Exchange();
        else Task.Run(Exchange);
        return this;

        async Task Exchange()
        {
            var reply = await Answer(client, body).ConfigureAwait(false);
            host.Work.Post(() => Finish(reply, done));
        }
    }

    public void Cancel() => cancel.Cancel();

    void Finish(WebReply reply, Action<WebRequest>? done)
    {
        (Status, Bytes, Error) = reply;
        HttpError = Status >= 400;
        NetworkError = Status == 0;
        Progress = 1;
        Done = true;
        // Queries, headers, bodies and error texts may hold what nobody else should read.
        if (Error != null) Log.Warning($"[Web] {method} {(Uri.TryCreate(url, UriKind.Absolute, out var address) ? address.Host + address.AbsolutePath : "?")}: {Status}");
        done?.Invoke(this);
    }

    async Task<WebReply> Answer(HttpClient client, byte[]? body)
    {
        try
        {
            using var message = Message(body);
            using var reply = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancel.Token).WaitAsync(cancel.Token).ConfigureAwait(false);
            var status = (int)reply.StatusCode;
            return new WebReply(status, await Read(reply.Content).ConfigureAwait(false), status >= 400 ? $"status {status}" : null);
        }
        catch (Exception e)
        {
            return new WebReply(0, [], e is OperationCanceledException ? "canceled" : e.Message);
        }
    }

    HttpRequestMessage Message(byte[]? body)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https")) throw new ArgumentException("only whole http and https addresses are asked");
        var message = new HttpRequestMessage(method, address);
        if (body != null) message.Content = new ByteArrayContent(body);
        foreach (var (name, value) in headers)
        {
            if (value.AsSpan().ContainsAny('\r', '\n')) throw new ArgumentException($"{name} holds a line break");
            if (message.Headers.TryAddWithoutValidation(name, value)) continue;
            // "Content-…" belongs to the body, even to one that isn't there.
            message.Content ??= new ByteArrayContent([]);
            message.Content.Headers.Remove(name);
            message.Content.Headers.TryAddWithoutValidation(name, value);
        }
        return message;
    }

    async Task<byte[]> Read(HttpContent content)
    {
        const int usual = 1 << 20;
        var length = content.Headers.ContentLength;
        if (length > LargestReply) throw new InvalidDataException("the reply is too large");
        var stream = await content.ReadAsStreamAsync(cancel.Token).ConfigureAwait(false);
        await using var _ = stream.ConfigureAwait(false);
        using var all = new MemoryStream((int)(length ?? 0));
        var part = new byte[81920];
        int count;
        while ((count = await stream.ReadAsync(part, cancel.Token).ConfigureAwait(false)) > 0)
        {
            if (all.Length + count > LargestReply) throw new InvalidDataException("the reply is too large");
            all.Write(part, 0, count);
            // 1 is left to the moment when the answer can be read.
            Progress = Math.Min(0.99f, all.Length / (float)(length ?? all.Length + usual));
        }
        return all.Capacity == all.Length ? all.GetBuffer() : all.ToArray();
    }
}
