using System.IO.Compression;
using System.Net;
using System.Security.Cryptography;
using System.Text;

namespace Swoonly.Local;

/// <summary>
/// The host of bundles that don't ship with the program: the folders in content/online, packed when somebody asks. The game fetches
/// them like anything from the network, with its dialog, its progress and its cache.
/// </summary>
public sealed class ContentHost : HttpMessageHandler
{
    /// <summary>The ending can't exist on any network.</summary>
    public const string Address = "https://content.invalid/";

    readonly HttpMessageInvoker outside;
    readonly Lazy<Dictionary<string, byte[]>> bundles;

    ContentHost(string folder, HttpMessageHandler others)
    {
        outside = new(others, disposeHandler: false);
        bundles = new(() => Pack(folder).ToDictionary(static b => $"{b.Name}_{b.Version}", static b => b.File));
    }

    /// <summary>The one that this run of the program uses.</summary>
    public static ContentHost? Current { get; private set; }

    /// <summary>For tests: nobody answers.</summary>
    public bool IsAway { get; set; }

    public static ContentHost Start()
    {
        Current = new ContentHost(Path.Combine(Host.Current.Options.Content, "online"), Web.Handler);
        Web.Handler = Current;
        GameState.ContentHosts = [Address];
        return Current;
    }

    /// <summary>Every bundle in the folder, as content/bundles.json must list it.</summary>
    public static IEnumerable<(string Name, string Version, byte[] File)> Pack(string folder)
    {
        if (!Directory.Exists(folder)) yield break;
        foreach (var path in Directory.EnumerateDirectories(folder).SelectMany(Directory.EnumerateDirectories).Order(StringComparer.Ordinal))
        {
            using var file = new MemoryStream();
            // Over the assets alone: the zip differs a little from system to system.
            using var version = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
            using (var zip = new ZipArchive(file, ZipArchiveMode.Create, leaveOpen: true))
                foreach (var asset in Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
                {
                    var name = Path.GetRelativePath(path, asset).Replace('\\', '/');
                    var data = File.ReadAllBytes(asset);
                    version.AppendData(Encoding.UTF8.GetBytes(name));
                    version.AppendData(data);
                    using var into = zip.CreateEntry(name, CompressionLevel.NoCompression).Open();
                    into.Write(data);
                }
            yield return (Path.GetRelativePath(folder, path).Replace('\\', '/'), Convert.ToHexStringLower(version.GetHashAndReset()), file.ToArray());
        }
    }

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
    {
        var address = request.RequestUri!.AbsoluteUri;
        if (!address.StartsWith(Address, StringComparison.Ordinal)) return outside.SendAsync(request, cancel);
        if (IsAway) return Task.FromException<HttpResponseMessage>(new HttpRequestException("the content host is away"));
        // The first part names the kind of system; these bundles fit all of them.
        var name = address[Address.Length..].Split('/', 2)[^1];
        return Task.FromResult(bundles.Value.TryGetValue(name, out var file)
            ? new HttpResponseMessage(HttpStatusCode.OK) { Content = new ByteArrayContent(file) }
            : new HttpResponseMessage(HttpStatusCode.NotFound));
    }
}
