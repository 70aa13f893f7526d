using System.Text.Json;

namespace Swoonly.Game;

/// <summary>The event bundle comes with the login, or from the address that title data names.</summary>
public static partial class KorvaneIntegration
{
    /// <summary>The last good text of each address, and when it came.</summary>
    static readonly Dictionary<string, byte[]> _cache = [];
    static readonly Dictionary<string, DateTime> _cacheLastUpdated = [];

    static void PublishEventData(BundleEventData? fromLogin)
    {
        if (fromLogin != null) OnEventDataReady.Value = fromLogin;
        else if (s_jsonDataUrl.Length > 0) DownloadBundleEventData(s_jsonDataUrl);
        Scenes.Lasting<TitleDataUpdater>("TitleDataUpdater");
    }

    public static void DownloadBundleEventData(string url) => WebRequest.Get(url).Send(reply => ReadEventData(url, reply));

    /// <summary>Transfers nothing when nothing has changed, and still publishes the bundle anew.</summary>
    public static void DownloadBundleEventDataCached(string url)
    {
        var since = _cacheLastUpdated.TryGetValue(url, out var at) ? at.ToString("ddd, dd MMM yyyy HH:mm:ss 'GMT'", CultureInfo.InvariantCulture) : null;
        WebRequest.Get(url).Header("If-Modified-Since", since).Send(reply => ReadEventData(url, reply));
    }

    static void ReadEventData(string url, WebRequest reply)
    {
        if (reply.Error != null)
        {
            Log.Warning($"Error: {reply.Error}");
            return;
        }
        var isUnchanged = reply.Status == 304;
        if (isUnchanged && !_cache.ContainsKey(url)) return;
        try
        {
            var text = isUnchanged ? _cache[url] : reply.Bytes;
            var read = KorvaneJson.Read<BundleEventData>(text);
            // Only now: a torn download must not be kept as the newest state.
            if (!isUnchanged) (_cache[url], _cacheLastUpdated[url]) = (text, Time.UtcNow);
            OnEventDataReady.Value = read;
        }
        catch (JsonException e)
        {
            Log.Warning($"[KorvaneIntegration] the event bundle can't be read: {e.Message}");
        }
    }
}
