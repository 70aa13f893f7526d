namespace Swoonly.Engine;

/// <summary>Through what a host's requests go. Tests and the local backend put their own handler here.</summary>
public static class Web
{
    public static HttpMessageHandler Handler { get => Host.Current.Web.Handler; set => Host.Current.Web.Handler = value; }
}

sealed class WebTraffic
{
    HttpClient? client;

    public HttpMessageHandler Handler
    {
        get;
        set
        {
            field = value;
            client = null;
        }
    } = new SocketsHttpHandler { AllowAutoRedirect = true, MaxAutomaticRedirections = 5, UseCookies = false };

    /// <summary>No time-out: the game watches the progress.</summary>
    public HttpClient Client => client ??= new HttpClient(Handler, disposeHandler: false) { Timeout = Timeout.InfiniteTimeSpan };
}
