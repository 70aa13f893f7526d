using System.Text.Json;

namespace Swoonly.Game;

/// <summary>The event bundle comes with the login, or from the address that title data names.</summary>
public static partial class KorvaneIntegration
{
    /// <summary>The last good text of each address, and when it came.</summary>
    static readonly Dictionary<string, byte[]> _cache = [];
    static readonly Dictionary<string, DateTime> _cacheLastUpdated = [];

    /// <param name="url">Of the bundle.</param>
    /// <param name="since">Transfers nothing when nothing has changed since then.</param>
    public static void DownloadBundleEventData(string url, string? since = null) =>
        WebRequest.Get(url).Header("If-Modified-Since", since).Send(reply => Announce(ReadEventData(url, reply)));

    /// <summary>Publishes the bundle anew, also when it is the old one.</summary>
    public static void DownloadBundleEventDataCached(string url) =>
        DownloadBundleEventData(url, _cacheLastUpdated.TryGetValue(url, out var at) ? at.ToString("ddd, dd MMM yyyy HH:mm:ss 'GMT'", CultureInfo.InvariantCulture) : null);

    /// <returns>Null when there is nothing new to be had.</returns>
    static BundleEventData? ReadEventData(string url, WebRequest reply)
    {
        if (reply.Error != null)
        {
            Log.Warning($"Error: {reply.Error}");
            return null;
        }
        var isUnchanged = reply.Status == 304;
        if (isUnchanged && !_cache.ContainsKey(url)) return null;
        try
        {
            var text = isUnchanged ? _cache[url] : reply.Bytes;
            var read = KorvaneJson.Read<BundleEventData>(text);
            // Only now: a torn download must not be kept as the newest state.
            if (!isUnchanged) (_cache[url], _cacheLastUpdated[url]) = (text, Time.UtcNow);
            return read;
        }
        catch (JsonException e)
        {
            Log.Warning($"[KorvaneIntegration] the event bundle can't be read: {e.Message}");
            return null;
        }
    }
}
