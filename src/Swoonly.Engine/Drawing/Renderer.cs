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
    const long PictureRoom = 256L << 20;
    const int MostRectangles = 12;
    const int PixelsForBands = 900_000;

    readonly List<Seen> now = [];
    readonly List<CaptureRequest> captures = [];
    List<Seen> before = [];
    int seenChanges = -1;

    public PictureCache Pictures { get; } = new(PictureRoom);

    /// <summary>What lies beside the canvas in a window of an unusual shape.</summary>
    public SKColor Bars { get; set; } = new(0x4B, 0x23, 0x46);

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
        if (whole || seenChanges != Changes.All)
        {
            seenChanges = Changes.All;
            List();
            var all = SKRectI.Create((int)Host.Current.Screen.Pixels.X, (int)Host.Current.Screen.Pixels.Y);
            dirty = whole ? [all] : Different(all);
            Paint(target, dirty);
            before = [.. now];
            Pictures.Frame();
        }
        if (captures.Count > 0) HandOut(target);
        return dirty;
    }

    void List()
    {
        now.Clear();
        var host = Host.Current;
        var screen = host.Screen;
        var order = host.DrawOrder;
        var scale = screen.PixelsPerUnit;
        var middle = screen.Pixels / 2;
        var seenSize = new SKRect(0, 0, screen.Pixels.X, screen.Pixels.Y);
        foreach (ref readonly var item in CollectionsMarshal.AsSpan(order.Items))
        {
            if (item.Alpha <= 0) continue;
            var clip = order.ClipOf(item);
            var clipPixels = SKRect.Intersect(new SKRect(middle.X + clip.Box.Left * scale, middle.Y - clip.Box.Bottom * scale, middle.X + clip.Box.Right * scale, middle.Y - clip.Box.Top * scale), seenSize);
            if (clipPixels.IsEmpty) continue;
            var own = item.Object.OwnRect;
            var world = item.Object.World;
            // From box units (upper left corner, y down) to pixels.
            var matrix = new Matrix3x2(1, 0, 0, -1, own.X, own.Top) * world * new Matrix3x2(scale, 0, 0, -scale, middle.X, middle.Y);
            foreach (var component in item.Object.Components)
            {
                if (component is not IDrawn drawn || !component.IsRunning) continue;
                var extent = drawn.Extent(own.Width, own.Height);
                var box = SKRect.Intersect(Around(extent, matrix), clipPixels);
                if (!box.IsEmpty) now.Add(new Seen(drawn, drawn.Version, matrix, own.Width, own.Height, item.Object.Sunk, item.Alpha, clip.Picture, clipPixels, box));
            }
        }
    }

    static SKRect Around(SKRect box, in Matrix3x2 m)
    {
        var a = Vector2.Transform(new Vector2(box.Left, box.Top), m);
        var b = Vector2.Transform(new Vector2(box.Right, box.Bottom), m);
        var c = Vector2.Transform(new Vector2(box.Right, box.Top), m);
        var d = Vector2.Transform(new Vector2(box.Left, box.Bottom), m);
        var min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        var max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return new SKRect(min.X, min.Y, max.X, max.Y);
    }

    List<SKRectI> Different(SKRectI all)
    {
        var dirty = new List<SKRectI>();
        ReadOnlySpan<Seen> next = CollectionsMarshal.AsSpan(now);
        ReadOnlySpan<Seen> last = CollectionsMarshal.AsSpan(before);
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
            if (i < next.Length && i < last.Length && next[i].OnlyLooksDifferFrom(last[i]) && next[i].Who.Touched(last[i].Version) is { } part)
            {
                Add(dirty, SKRect.Intersect(Around(part, next[i].Matrix), next[i].Clip), all);
                continue;
            }
            if (i < next.Length) Add(dirty, next[i].Box, all);
            if (i < last.Length) Add(dirty, last[i].Box, all);
        }
        return dirty;
    }

    /// <summary>Joins rectangles that touch, widened to whole pixels and one more for soft edges.</summary>
    static void Add(List<SKRectI> dirty, SKRect box, SKRectI all)
    {
        if (box.IsEmpty) return;
        var rect = new SKRectI((int)MathF.Floor(box.Left) - 1, (int)MathF.Floor(box.Top) - 1, (int)MathF.Ceiling(box.Right) + 1, (int)MathF.Ceiling(box.Bottom) + 1);
        rect.Intersect(all);
        if (rect.IsEmpty) return;
        for (var i = dirty.Count - 1; i >= 0; i--)
        {
            if (!dirty[i].IntersectsWithInclusive(rect) && dirty.Count < MostRectangles) continue;
            rect.Union(dirty[i]);
            dirty.RemoveAt(i);
            // The larger rectangle may reach others.
            i = dirty.Count;
        }
        dirty.Add(rect);
    }

    void Paint(SKSurface target, IReadOnlyList<SKRectI> dirty)
    {
        foreach (var rect in dirty)
            if ((long)rect.Width * rect.Height < PixelsForBands || Environment.ProcessorCount < 2) Paint(target.Canvas, rect);
            else PaintBands(target, rect);
    }

    /// <summary>Large areas are drawn in bands, each on its own thread and its own surface over the same memory.</summary>
    void PaintBands(SKSurface target, SKRectI rect)
    {
        using var pixels = target.PeekPixels();
        if (pixels == null)
        {
            Paint(target.Canvas, rect);
            return;
        }
        var bands = Math.Min(4, Environment.ProcessorCount);
        var height = (rect.Height + bands - 1) / bands;
        Parallel.For(0, bands, band =>
        {
            var part = new SKRectI(rect.Left, rect.Top + band * height, rect.Right, Math.Min(rect.Bottom, rect.Top + (band + 1) * height));
            using var surface = SKSurface.Create(pixels.Info, pixels.GetPixels(), pixels.RowBytes);
            Paint(surface.Canvas, part);
        });
    }

    void Paint(SKCanvas canvas, SKRectI rect)
    {
        canvas.Save();
        canvas.SetMatrix(SKMatrix.Identity);
        canvas.ClipRect(rect);
        canvas.Clear(Bars);
        SceneObject? cutBy = null;
        foreach (ref readonly var seen in CollectionsMarshal.AsSpan(now))
        {
            if (!seen.Box.IntersectsWith(rect)) continue;
            if (seen.Picture != cutBy)
            {
                EndCut(canvas, cutBy);
                cutBy = seen.Picture;
                if (cutBy != null) canvas.SaveLayer();
            }
            canvas.Save();
            canvas.ClipRect(seen.Clip);
            var m = seen.Matrix;
            canvas.SetMatrix(new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1));
            var upright = m.M12 == 0 && m.M21 == 0 && m.M11 > 0 && m.M22 > 0;
            seen.Who.Draw(canvas, new Pen(seen.Width, seen.Height, seen.Alpha, new Vector2(m.M11, m.M12).Length(), upright));
            canvas.Restore();
        }
        EndCut(canvas, cutBy);
        canvas.Restore();
    }

    /// <summary>Keeps of what was drawn since the layer began only what lies on the mask's picture.</summary>
    void EndCut(SKCanvas canvas, SceneObject? mask)
    {
        if (mask == null) return;
        if (mask.Get<Image>()?.Sprite is { } sprite)
        {
            var screen = Host.Current.Screen;
            var box = DrawOrder.Box(mask);
            var (from, to) = (screen.ToPixels(new Vector2(box.Left, box.Bottom)), screen.ToPixels(new Vector2(box.Right, box.Top)));
            using var keep = new SKPaint { BlendMode = SKBlendMode.DstIn };
            canvas.SaveLayer(keep);
            sprite.Texture.Draw(canvas, new SKRect(from.X, from.Y, to.X, to.Y));
            canvas.Restore();
        }
        canvas.Restore();
    }

    void HandOut(SKSurface target)
    {
        using var all = target.Snapshot();
        foreach (var request in captures.ToArray()) request.Answer(all);
        captures.Clear();
    }

    public void Dispose() => Pictures.Dispose();

    readonly record struct Seen(IDrawn Who, int Version, Matrix3x2 Matrix, float Width, float Height, float Sunk, float Alpha, SceneObject? Picture, SKRect Clip, SKRect Box)
    {
        public bool OnlyLooksDifferFrom(in Seen other) => this == other with { Version = Version };
    }
}
