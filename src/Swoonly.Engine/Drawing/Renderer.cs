using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>
/// Lists what lies in view, compares it with the frame before, and draws only the rectangles that differ. Nobody reports where
/// something was or is.
/// </summary>
sealed class Renderer : IDisposable
{
    const long MostPictureRoom = 256L << 20;

    /// <summary>So many windows full of pictures are kept for whoever goes back to a page or a girl.</summary>
    const int KeptWindows = 64;

    /// <summary>How long a frame waits for pictures that were never drawn before. Those that take longer appear a frame or two later.</summary>
    static readonly TimeSpan PictureTime = TimeSpan.FromMilliseconds(8);

    /// <summary>In milliseconds. A page, a popup or a scene comes with its pictures, and not as words on an empty wall.</summary>
    const int PageTime = 250;

    readonly List<CaptureRequest> captures = [];
    readonly HashSet<IDrawn> unfinished = [];
    readonly Painter painter;
    List<Seen> now = [];
    List<Seen> before = [];
    int seenChanges = -1;
    int seenOrder = -1;
    int seenQuality;

    /// <summary>The list before is that of the last frame.</summary>
    bool hasListed;

    public Renderer() => painter = new Painter(Pictures);

    public PictureCache Pictures { get; } = new(MostPictureRoom);

    /// <summary>Counts frames in which something was drawn.</summary>
    public int Frame { get; private set; }

    /// <summary>Somebody waits for a picture of the next frame.</summary>
    public bool IsAskedForPicture => captures.Count > 0;

    public CaptureRequest Capture(SceneObject? area)
    {
        var request = new CaptureRequest(area);
        captures.Add(request);
        return request;
    }

    /// <summary>Brings the picture up to date and tells which pixels changed; none when the frame looks like the last one.</summary>
    /// <param name="target">Holds the picture of the frame before.</param>
    /// <param name="whole">Draws everything: the memory is new, or was painted over.</param>
    public IReadOnlyList<SKRectI> Draw(SKSurface target, bool whole)
    {
        IReadOnlyList<SKRectI> dirty = [];
        var quality = Host.Current.Screen.Quality;
        whole |= quality != seenQuality;
        if (whole || seenChanges != Changes.All || unfinished.Count > 0)
        {
            seenQuality = quality;
            var all = SKRectI.Create((int)Host.Current.Screen.Pixels.X, (int)Host.Current.Screen.Pixels.Y);
            var different = Look(all);
            seenChanges = Changes.All;
            dirty = whole ? [all] : different;
            if (dirty.Count > 0) Paint(target, dirty);
        }
        if (captures.Count > 0) HandOut(target);
        return dirty;
    }

    IReadOnlyList<SKRectI> Look(SKRectI all)
    {
        var dirty = new DirtyArea(all);
        var items = Host.Current.DrawOrder.Items;
        hasListed = seenOrder != Host.Current.DrawOrder.Stamp;
        if (!hasListed)
        {
            LookAgain(dirty);
            return dirty.Parts;
        }
        seenOrder = Host.Current.DrawOrder.Stamp;
        List(items);
        Compare(dirty);
        return dirty.Parts;
    }

    /// <summary>Nothing came, went or moved: only looks can differ.</summary>
    void LookAgain(DirtyArea dirty)
    {
        var items = CollectionsMarshal.AsSpan(now);
        for (var i = 0; i < items.Length; i++)
        {
            ref var item = ref items[i];
            var (version, step, cutLook) = (item.Who.Version, item.Who.Step(item.Pen), LookOf(item.Cut));
            if (unfinished.Count > 0 && unfinished.Contains(item.Who)) dirty.Add(item.Box);
            if (version == item.Version && step == item.Step && cutLook == item.CutLook) continue;
            var last = item;
            var box = SKRect.Intersect(Skia.Around(item.Who.Extent(item.Size.X, item.Size.Y), item.Matrix), item.Clip);
            item = item with { Version = version, Step = step, CutLook = cutLook, Box = box, IsSolid = item.Who.IsSolid(item.Pen), Pieces = PiecesOf(item.Who, item.Size, item.Matrix) };
            AddDifference(dirty, last, item, items[(i + 1)..]);
        }
    }

    void Paint(SKSurface target, IReadOnlyList<SKRectI> dirty)
    {
        Frame++;
        painter.Paint(target, now, dirty);
        if (HasToWait())
        {
            var end = Environment.TickCount64 + PageTime;
            // Each pass may ask for more: a tint needs the plain picture first.
            while (end - Environment.TickCount64 is > 0 and var left && Pictures.DrawMissing(TimeSpan.FromMilliseconds(left), begunToo: true)) painter.Paint(target, now, dirty);
        }
        if (Pictures.DrawMissing(PictureTime)) painter.Paint(target, now, dirty);
        unfinished.Clear();
        unfinished.UnionWith(painter.Unfinished);
        var window = Host.Current.Screen.Pixels;
        Pictures.Room = Math.Min(MostPictureRoom, (long)(KeptWindows * window.X * window.Y * sizeof(int)));
        Pictures.Frame();
    }

    /// <summary>Pictures are missing for what has just come, and there is much of it. A list that scrolls goes on.</summary>
    bool HasToWait()
    {
        // Shares of the canvas, however wide the window is: what has come with a page, and of it what can't be seen yet.
        const float page = 0.75f;
        const float gap = 0.2f;
        if (painter.Unfinished.Count == 0) return false;
        // Whoever breathes is always a little behind: in most frames nothing has come.
        if (!hasListed && !painter.Unfinished.Any(static who => who.IsExchanged)) return false;
        var known = (hasListed ? before : now).Select(static item => item.Who).ToHashSet();
        var canvas = Host.Current.Screen.Canvas * Host.Current.Screen.PixelsPerUnit;
        var (come, missing) = (0f, 0f);
        foreach (var item in now)
        {
            var isMissing = painter.Unfinished.Contains(item.Who);
            if (known.Contains(item.Who) && !(isMissing && item.Who.IsExchanged)) continue;
            var share = item.Box.Width * item.Box.Height / (canvas.X * canvas.Y);
            come += share;
            if (isMissing) missing += share;
        }
        return missing > gap || (missing > 0 && come > page);
    }

    /// <summary>From box units (the upper left corner of the object's rectangle, y down) to pixels.</summary>
    public static Matrix3x2 ToPixels(SceneObject o, Rect own)
    {
        var screen = Host.Current.Screen;
        var scale = screen.PixelsPerUnit;
        var matrix = new Matrix3x2(1, 0, 0, -1, own.X, own.Top) * o.World * new Matrix3x2(scale, 0, 0, -scale, screen.Pixels.X / 2, screen.Pixels.Y / 2);
        // Less than a quarter of a pixel is no movement.
        matrix.M31 = MathF.Round(matrix.M31 * 4) / 4;
        matrix.M32 = MathF.Round(matrix.M32 * 4) / 4;
        return matrix;
    }

    void List(List<DrawItem> items)
    {
        (now, before) = (before, now);
        now.Clear();
        var order = Host.Current.DrawOrder;
        var clipIndex = -1;
        var clip = SKRect.Empty;
        var cutLook = 0;
        foreach (ref readonly var item in CollectionsMarshal.AsSpan(items))
        {
            if (item.Alpha <= 0) continue;
            if (item.Clip != clipIndex)
            {
                clipIndex = item.Clip;
                clip = ClipPixels(order.ClipOf(item).Box);
                cutLook = LookOf(order.ClipOf(item).Cut);
            }
            if (clip.IsEmpty) continue;
            var own = item.Object.OwnRect;
            var matrix = ToPixels(item.Object, own);
            foreach (var component in item.Object.Components)
            {
                if (component is not IDrawn drawn || !component.IsRunning) continue;
                // Asked first: whoever has changed her pose takes it now, and only then knows how far it reaches.
                var version = drawn.Version;
                var box = SKRect.Intersect(Skia.Around(drawn.Extent(own.Width, own.Height), matrix), clip);
                // Kept even when it is out of view: a text may grow into it.
                var size = new Vector2(own.Width, own.Height);
                var pen = Seen.PenOf(matrix, size, item.Alpha);
                now.Add(new Seen(drawn, version, drawn.Step(pen), matrix, size, item.Object.Sunk, item.Alpha, order.ClipOf(item).Cut, cutLook, clip, box, drawn.IsSolid(pen), PiecesOf(drawn, size, matrix)));
            }
        }
    }

    static SKRect ClipPixels(SKRect canvasBox)
    {
        var screen = Host.Current.Screen;
        // On whole pixels an edge looks the same however the picture is put together.
        SKRect box = SKRectI.Round(screen.ToPixelBox(canvasBox));
        return SKRect.Intersect(box, new SKRect(0, 0, screen.Pixels.X, screen.Pixels.Y));
    }

    static int LookOf(Cut? cut) => cut == null ? 0 : HashCode.Combine(((IDrawn?)cut.Mask.Get<Image>())?.Version, cut.Mask.World, cut.Mask.OwnRect, LookOf(cut.Outer));

    void Compare(DirtyArea dirty)
    {
        ReadOnlySpan<Seen> next = CollectionsMarshal.AsSpan(now);
        ReadOnlySpan<Seen> last = CollectionsMarshal.AsSpan(before);
        if (unfinished.Count > 0)
            foreach (ref readonly var item in next)
                if (unfinished.Contains(item.Who)) dirty.Add(item.Box);
        if (next.Length != last.Length)
        {
            // Something came or went: what is alike at both ends did not change.
            var same = next.CommonPrefixLength(last);
            next = next[same..];
            last = last[same..];
            while (next.Length > 0 && last.Length > 0 && next[^1] == last[^1])
            {
                next = next[..^1];
                last = last[..^1];
            }
        }
        for (var i = 0; i < Math.Max(next.Length, last.Length); i++)
        {
            if (i < next.Length && i < last.Length && next[i] == last[i]) continue;
            // What lies in front isn't asked here: a list that scrolls moves so much that it takes longer than it saves.
            if (i < next.Length && i < last.Length) AddDifference(dirty, last[i], next[i]);
            else dirty.Add(i < next.Length ? next[i].Box : last[i].Box);
        }
    }

    static SKRect[]? PiecesOf(IDrawn who, Vector2 size, in Matrix3x2 matrix)
    {
        var pieces = who.Pieces(size.X, size.Y);
        foreach (ref var piece in pieces.AsSpan()) piece = Skia.Around(piece, matrix);
        return pieces;
    }

    static void AddDifference(DirtyArea dirty, in Seen last, in Seen next, ReadOnlySpan<Seen> inFront = default)
    {
        if (last.Pieces != null || next.Pieces != null)
        {
            AddPieces(dirty, last);
            AddPieces(dirty, next);
            return;
        }
        if (next.OnlyLooksDifferFrom(last) && next.Who.Touched(last.Version) is { } part)
        {
            dirty.Add(Uncovered(SKRect.Intersect(Skia.Around(part, next.Matrix), next.Clip), inFront));
            return;
        }
        dirty.Add(Uncovered(next.Box, inFront));
        dirty.Add(Uncovered(last.Box, inFront));
    }

    /// <summary>Whoever stands behind a counter breathes behind it, too: only what is seen of her is drawn again, and nothing that lies on the counter.</summary>
    static SKRect Uncovered(SKRect box, ReadOnlySpan<Seen> inFront)
    {
        // Where both end within the same pixel, it shows some of each.
        box = new SKRect(MathF.Floor(box.Left), MathF.Floor(box.Top), MathF.Ceiling(box.Right), MathF.Ceiling(box.Bottom));
        foreach (ref readonly var item in inFront) box = item.Leave(box);
        return box;
    }

    static void AddPieces(DirtyArea dirty, in Seen item)
    {
        if (item.Pieces == null) dirty.Add(item.Box);
        foreach (var piece in item.Pieces.AsSpan()) dirty.Add(SKRect.Intersect(piece, item.Clip));
    }

    void HandOut(SKSurface target)
    {
        foreach (var request in captures)
        {
            using var picture = request.Area == null ? target.Snapshot() : Alone(request.Area);
            request.Answer(picture);
        }
        captures.Clear();
    }

    /// <summary>An object and what belongs to it, where it stands in this frame, but nothing that lies over it.</summary>
    SKImage Alone(SceneObject area)
    {
        var all = SKRectI.Create((int)Host.Current.Screen.Pixels.X, (int)Host.Current.Screen.Pixels.Y);
        using var surface = SKSurface.Create(new SKImageInfo(all.Width, all.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        painter.Paint(surface, now.FindAll(item => item.Who is Component { Object: var o } && (o == area || o.IsBelow(area))), [all]);
        return surface.Snapshot();
    }

    public void Dispose() => Pictures.Dispose();
}
