using System.Collections.Concurrent;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>
/// Pictures as they were drawn for their size on the screen. Drawing vector art takes a thousand times longer than copying it.
/// What was shown least recently goes first when the room is used up.
/// </summary>
sealed class PictureCache(long room) : IDisposable
{
    readonly ConcurrentDictionary<object, Entry> entries = new();
    long used;
    int clock;

    public long Used => used;

    public SKImage Get(object key, Func<SKImage> draw)
    {
        if (!entries.TryGetValue(key, out var entry))
        {
            var image = draw();
            entry = entries.GetOrAdd(key, new Entry(image));
            if (entry.Image == image) Interlocked.Add(ref used, Size(image));
        }
        entry.LastUsed = clock;
        return entry.Image;
    }

    public bool TryGet(object key, out SKImage image)
    {
        image = null!;
        if (!entries.TryGetValue(key, out var entry)) return false;
        entry.LastUsed = clock;
        image = entry.Image;
        return true;
    }

    /// <summary>Once per drawn frame; nothing of the frame itself is thrown away.</summary>
    public void Frame()
    {
        clock++;
        if (used <= room) return;
        foreach (var (key, entry) in entries.ToArray().OrderBy(static e => e.Value.LastUsed))
        {
            if (used <= room * 3 / 4 || entry.LastUsed >= clock - 1) break;
            if (!entries.TryRemove(key, out _)) continue;
            Interlocked.Add(ref used, -Size(entry.Image));
            entry.Image.Dispose();
        }
    }

    public void Dispose()
    {
        foreach (var entry in entries.Values) entry.Image.Dispose();
        entries.Clear();
        used = 0;
    }

    static long Size(SKImage image) => (long)image.Info.BytesSize;

    sealed class Entry(SKImage image)
    {
        public SKImage Image => image;
        public int LastUsed { get; set; }
    }
}
