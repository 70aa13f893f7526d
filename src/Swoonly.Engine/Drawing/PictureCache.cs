using System.Collections.Concurrent;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>
/// Pictures as they were drawn for their size on the screen: drawing vector art takes a thousand times longer than copying it.
/// Missing ones are drawn by all cores at once between two passes of a frame. What was shown least recently goes first when the
/// room is used up.
/// </summary>
sealed class PictureCache(long room) : IDisposable
{
    /// <summary>In degrees.</summary>
    const int TurnStep = 3;

    readonly ConcurrentDictionary<PictureKey, Entry> entries = new();

    /// <summary>What stands in for another size. A white disc is no help to a plum one.</summary>
    readonly Dictionary<(Texture, SKColor Tint, Edges Borders), PictureKey> latest = [];
    readonly List<PictureKey> missing = [];
    readonly ConcurrentDictionary<PictureKey, Task> underWay = new();

    /// <summary>Drawn beside the frame, and not looked at yet.</summary>
    readonly ConcurrentQueue<PictureKey> arrived = new();

    /// <summary>No longer found, but somebody who tints on another thread may still read them.</summary>
    readonly List<SKImage> retired = [];
    long used;
    int clock;
    bool disposed;

    public long Used => Interlocked.Read(ref used);

    /// <summary>In bytes, for all of them together.</summary>
    public long Room { get; set; } = room;

    /// <summary>Set when something was asked for that is not there yet; the renderer looks at it after each component.</summary>
    public bool Missed { get; set; }

    /// <summary>The picture for this size. While it is being drawn, one of another size, or null.</summary>
    /// <param name="key">What is wanted.</param>
    /// <param name="rough">Its size changes with every frame: any size will do until it rests.</param>
    public SKImage? Get(in PictureKey key, bool rough = false)
    {
        if (key.Tint == SKColors.White && key.Part.IsEmpty && key.Texture.AsItIs(key.Width, key.Height) is { } own) return own;
        if (Find(key) is { } image) return image;
        while (arrived.TryDequeue(out var done))
            if (entries.ContainsKey(done)) latest[Kind(done)] = done;
        // Tinting what is there takes less time than showing it through a filter once.
        var hasLast = latest.TryGetValue(Kind(key), out var last);
        if (hasLast && last.Version != key.Version) Remove(last);
        if (Host.Current.Options.Inline || key.Texture.AsItIs(key.Width, key.Height) != null || entries.ContainsKey(key with { Tint = SKColors.White }))
        {
            latest[Kind(key)] = key;
            return Add(key);
        }
        Missed = true;
        var standIn = hasLast && last.Part.IsEmpty && key.Part.IsEmpty ? Find(last) : null;
        if (standIn == null || !rough || standIn.Width * 2 < key.Width)
        {
            // Small ones of it may fly about a large one that beats.
            if (rough && standIn != null && Near(key) is { } near) return near;
            // What grows asks for another size with every frame: one at a time, or none is ever ready.
            if (!rough || !IsUnderWay(key)) missing.Add(key);
        }
        return standIn;
    }

    /// <summary>For whoever will ask for it soon.</summary>
    public void Prepare(in PictureKey key)
    {
        if (!Host.Current.Options.Inline && !entries.ContainsKey(key) && !underWay.ContainsKey(key) && key.Texture.AsItIs(key.Width, key.Height) == null) Start(key);
    }

    /// <summary>In any size.</summary>
    bool IsUnderWay(in PictureKey key)
    {
        foreach (var (other, _) in underWay)
            if (Kind(other) == Kind(key) && other.Part == key.Part) return true;
        return false;
    }

    /// <summary>One of nearly this size: whatever beats is never asked for twice with the same.</summary>
    SKImage? Near(in PictureKey key)
    {
        foreach (var (near, _) in entries)
            if (near.Texture == key.Texture && near.Version == key.Version && near.Borders == key.Borders && near.Tint == key.Tint && near is { Turn: 0, Part.IsEmpty: true } && Math.Abs(near.Width - key.Width) * 10 <= key.Width)
                return Find(near);
        return null;
    }

    /// <summary>
    /// The same picture turned about its middle. Turning takes five times as long as copying, so what is small is turned once, in
    /// steps that nobody sees while it flies.
    /// </summary>
    /// <param name="key">What the picture was asked for with.</param>
    /// <param name="upright">The picture.</param>
    /// <param name="degrees">Counter-clockwise.</param>
    public SKImage Turned(in PictureKey key, SKImage upright, float degrees)
    {
        var turn = (int)MathF.Round(degrees / TurnStep) % (360 / TurnStep);
        if (turn == 0) return upright;
        var turned = key with { Turn = turn };
        if (!entries.TryGetValue(turned, out var entry)) return Keep(turned, Turn(upright, turn * TurnStep));
        entry.LastUsed = clock;
        return entry.Image;
    }

    /// <summary>Draws what was missed. False when nothing new has arrived in that time; the rest comes when it is ready.</summary>
    /// <param name="within">How long to wait for it.</param>
    /// <param name="begunToo">Waits as well for what was begun before.</param>
    public bool DrawMissing(TimeSpan within, bool begunToo = false)
    {
        if (missing.Count == 0) return false;
        var tasks = missing.Distinct().Select(key => !underWay.TryGetValue(key, out var begun) ? Start(key) : begunToo ? begun : null).OfType<Task>().ToArray();
        missing.Clear();
        if (tasks.Length == 0) return false;
        Task.WaitAll(tasks, within);
        return tasks.Any(static t => t.IsCompleted);
    }

    /// <summary>Once per drawn frame; nothing of the frame itself is thrown away.</summary>
    public void Frame()
    {
        clock++;
        if (underWay.IsEmpty) DisposeRetired();
        if (Used <= Room) return;
        foreach (var (key, entry) in entries.ToArray().OrderBy(static e => e.Value.LastUsed))
        {
            if (Used <= Room * 3 / 4 || entry.LastUsed >= clock - 1) break;
            Remove(key);
        }
    }

    /// <summary>For pictures whose bundle was closed.</summary>
    public void Forget(IEnumerable<Texture> textures)
    {
        var gone = textures.ToHashSet();
        if (gone.Count == 0) return;
        foreach (var key in entries.Keys)
            if (gone.Contains(key.Texture)) Remove(key);
    }

    public void Dispose()
    {
        disposed = true;
        Task.WaitAll(underWay.Values.ToArray());
        DisposeRetired();
        foreach (var entry in entries.Values) entry.Image.Dispose();
        entries.Clear();
        latest.Clear();
        used = 0;
    }

    void Remove(in PictureKey key)
    {
        if (!entries.TryRemove(key, out var entry)) return;
        if (latest.TryGetValue(Kind(key), out var last) && last == key) latest.Remove(Kind(key));
        Interlocked.Add(ref used, -entry.Image.Info.BytesSize64);
        retired.Add(entry.Image);
    }

    void DisposeRetired()
    {
        foreach (var image in retired) image.Dispose();
        retired.Clear();
    }

    static (Texture, SKColor Tint, Edges Borders) Kind(in PictureKey key) => (key.Texture, key.Tint, key.Borders);

    SKImage? Find(in PictureKey key)
    {
        if (!entries.TryGetValue(key, out var entry)) return null;
        entry.LastUsed = clock;
        latest[Kind(key)] = key;
        return entry.Image;
    }

    Task Start(PictureKey key)
    {
        var task = new Task(() =>
        {
            try
            {
                if (!disposed) Add(key);
                arrived.Enqueue(key);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"[Picture] {key.Texture.Name}");
            }
            underWay.TryRemove(key, out _);
        });
        underWay[key] = task;
        task.Start(TaskScheduler.Default);
        return task;
    }

    SKImage Add(PictureKey key) => Keep(key, key.Tint == SKColors.White ? Draw(key) : Tinted(key));

    SKImage Keep(PictureKey key, SKImage image)
    {
        var entry = entries.GetOrAdd(key, new Entry(image) { LastUsed = clock });
        if (entry.Image != image)
        {
            // Two tints of one picture can need the plain one at the same moment.
            image.Dispose();
            return entry.Image;
        }
        Interlocked.Add(ref used, image.Info.BytesSize64);
        return image;
    }

    SKImage Tinted(in PictureKey key)
    {
        var plain = key with { Tint = SKColors.White };
        var image = key.Texture.AsItIs(key.Width, key.Height) ?? (entries.TryGetValue(plain, out var known) ? known.Image : Add(plain));
        using var tinted = new SKBitmap(new SKImageInfo(image.Width, image.Height, SKColorType.Bgra8888, image.AlphaType));
        image.ReadPixels(tinted.Info, tinted.GetPixels(), tinted.RowBytes, 0, 0);
        PixelMath.Tint(tinted.GetPixelSpan(), key.Tint.Red, key.Tint.Green, key.Tint.Blue);
        tinted.SetImmutable();
        return SKImage.FromBitmap(tinted);
    }

    static SKImage Turn(SKImage upright, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        var width = (int)MathF.Ceiling(Math.Abs(cos) * upright.Width + Math.Abs(sin) * upright.Height) + 1;
        var height = (int)MathF.Ceiling(Math.Abs(sin) * upright.Width + Math.Abs(cos) * upright.Height) + 1;
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        surface.Canvas.Translate(width / 2f, height / 2f);
        surface.Canvas.RotateDegrees(-degrees);
        surface.Canvas.DrawImage(upright, -upright.Width / 2f, -upright.Height / 2f, Skia.Smooth);
        return surface.Snapshot();
    }

    static SKImage Draw(in PictureKey key)
    {
        try
        {
            return key.Draw();
        }
        catch (Exception e)
        {
            // Kept like any other, or the next frame would try again.
            Log.Exception(e, $"[Picture] {key.Texture.Name} at {key.Width} x {key.Height}");
            return SKImage.Create(new SKImageInfo(1, 1));
        }
    }

    sealed class Entry(SKImage image)
    {
        public SKImage Image => image;
        public int LastUsed { get; set; }
    }
}
