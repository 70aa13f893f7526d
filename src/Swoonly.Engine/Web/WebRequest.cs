namespace Swoonly.Engine;

public static class Web { public static HttpMessageHandler? Handler { get; set; } }
public sealed class WebRequest : IWait
{
    public static WebRequest Get(string url) => new();
    public static WebRequest Post(string url, byte[] body, string contentType) => new();
    public byte[]? Body { get; set; }
    public WebRequest Header(string name, string? value) => this;
    public WebRequest Send(Action<WebRequest>? done = null) => this;
    public void Cancel() { }
    public bool Done { get; private set; }
    public float Progress { get; private set; }
    public int Status { get; private set; }
    public string? Error { get; private set; }
    public bool NetworkError { get; private set; }
    public bool HttpError { get; private set; }
    public byte[] Bytes => [];
    public string Text => "";
}
