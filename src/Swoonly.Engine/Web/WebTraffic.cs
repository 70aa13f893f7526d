namespace Swoonly.Engine;

/// <summary>Through what a host's requests go.</summary>
sealed class WebTraffic
{
    HttpClient? client;

    public HttpMessageHandler Handler
    {
        // Most runs never use the network; its parts are large.
        get => field ??= new SocketsHttpHandler { AllowAutoRedirect = true, MaxAutomaticRedirections = 5, UseCookies = false };
        set
        {
            field = value;
            client = null;
        }
    }

    /// <summary>No time-out: the game watches the progress.</summary>
    public HttpClient Client => client ??= new HttpClient(Handler, disposeHandler: false) { Timeout = Timeout.InfiniteTimeSpan };
}
