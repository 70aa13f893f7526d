namespace Swoonly.Engine;

public static class Web
{
    /// <summary>
    /// Answers the requests of the running host: the network, a test's replies, or a backend inside the program. It is asked on
    /// other threads, about several requests at once.
    /// </summary>
    public static HttpMessageHandler Handler { get => Host.Current.Web.Handler; set => Host.Current.Web.Handler = value; }
}
