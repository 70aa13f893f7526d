using System.Collections.Concurrent;

namespace Swoonly.Engine;

/// <summary>
/// Tests start the program hundreds of times in one process. What they all read and nobody changes is kept from one host to the
/// next: the plans of scenes and decoded sounds.
/// </summary>
static class ReadBefore
{
    static readonly ConcurrentDictionary<string, (Stamp Files, object Value)> kept = new();

    /// <param name="options">Only hosts of tests keep anything.</param>
    /// <param name="path">The file, or the folder of all files that count.</param>
    /// <param name="name">What is made of them.</param>
    /// <param name="read">Makes it.</param>
    public static T Get<T>(HostOptions options, string path, string name, Func<T> read) where T : class
    {
        if (!options.Inline) return read();
        var key = $"{path}|{name}";
        var files = Stamp.Of(path);
        if (kept.TryGetValue(key, out var known) && known.Files == files) return (T)known.Value;
        var value = read();
        kept[key] = (files, value);
        return value;
    }

    readonly record struct Stamp(DateTime LastChange, long Bytes)
    {
        public static Stamp Of(string path)
        {
            FileInfo[] files = Directory.Exists(path) ? new DirectoryInfo(path).GetFiles("*", SearchOption.AllDirectories) : [new(path)];
            return new(files.Select(static f => f.LastWriteTimeUtc).DefaultIfEmpty().Max(), files.Sum(static f => f.Exists ? f.Length : 0));
        }
    }
}
