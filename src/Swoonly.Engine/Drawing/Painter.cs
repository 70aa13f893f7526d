using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>Draws what a frame lists into parts of the screen, back to front.</summary>
sealed class Painter(PictureCache pictures)
{
    const int PixelsForBands = 900_000;
    static readonly int Bands = Math.Min(4, Environment.ProcessorCount);

    readonly Stack<CutLayer> layers = new();

    /// <summary>Whose pictures were not ready, or only roughly: they are drawn again in the next frame.</summary>
    public HashSet<IDrawn> Unfinished { get; } = [];

    /// <summary>What lies beside the canvas in a window of an unusual shape.</summary>
    public static SKColor Bars { get; } = new(0x4B, 0x23, 0x46);

    public void Paint(SKSurface target, List<Seen> all, IReadOnlyList<SKRectI> parts)
    {
        Unfinished.Clear();
        foreach (var part in parts)
            if ((long)part.Width * part.Height < PixelsForBands || Bands < 2) Paint(target.Canvas, all, part);
            else PaintBands(target, all, part);
    }

    /// <summary>
    /// Large areas are recorded and then played in bands, each on its own thread and its own surface over the same memory.
    /// Components are thus only ever called on the game thread.
    /// </summary>
    void PaintBands(SKSurface target, List<Seen> all, SKRectI area)
    {
        using var recorder = new SKPictureRecorder();
        Paint(recorder.BeginRecording(area, useRTree: true), all, area);
        using var picture = recorder.EndRecording();
        using var pixels = target.PeekPixels();
        if (pixels == null)
        {
            target.Canvas.DrawPicture(picture);
            return;
        }
        var height = (area.Height + Bands - 1) / Bands;
        Parallel.For(0, Bands, band =>
        {
            using var surface = SKSurface.Create(pixels.Info, pixels.GetPixels(), pixels.RowBytes);
            surface.Canvas.ClipRect(new SKRectI(area.Left, area.Top + band * height, area.Right, Math.Min(area.Bottom, area.Top + (band + 1) * height)));
            surface.Canvas.DrawPicture(picture);
        });
    }

    void Paint(SKCanvas canvas, List<Seen> all, SKRectI area)
    {
        var before = canvas.Save();
        canvas.ClipRect(area);
        var items = CollectionsMarshal.AsSpan(all);
        var first = items.Length - 1;
        while (first >= 0 && !items[first].Hides(area)) first--;
        if (first < 0) canvas.Clear(Bars);
        Cut? cut = null;
        foreach (ref readonly var item in items[Math.Max(0, first)..])
        {
            if (!item.Box.IntersectsWith(area)) continue;
            if (item.Cut != cut)
            {
                for (; cut != null && !cut.Holds(item.Cut); cut = cut.Outer) canvas = End(cut);
                canvas = Begin(canvas, area, cut, item.Cut);
                cut = item.Cut;
            }
            Draw(canvas, item);
        }
        for (; cut != null; cut = cut.Outer) canvas = End(cut);
        canvas.RestoreToCount(before);
    }

    void Draw(SKCanvas canvas, in Seen item)
    {
        var before = canvas.Save();
        if (item.ReachesClip) canvas.ClipRect(item.Clip);
        canvas.SetMatrix(Matrix(item.Matrix));
        pictures.Missed = false;
        try
        {
            item.Who.Draw(canvas, item.Pen);
        }
        catch (Exception e)
        {
            // One faulty component must not keep the others from the screen.
            Log.Exception(e, $"drawing {(item.Who as Component)?.Object.Path}");
        }
        if (pictures.Missed) Unfinished.Add(item.Who);
        canvas.RestoreToCount(before);
    }

    SKCanvas Begin(SKCanvas canvas, SKRectI area, Cut? from, Cut? to)
    {
        if (to == from || to == null) return canvas;
        canvas = Begin(canvas, area, from, to.Outer);
        area.Intersect(SKRectI.Ceiling(Host.Current.Screen.ToPixelBox(DrawOrder.Box(to.Mask)), outwards: true));
        layers.Push(new CutLayer(canvas, area));
        return layers.Peek().Canvas;
    }

    SKCanvas End(Cut cut)
    {
        using var layer = layers.Pop();
        layer.Finish(canvas =>
        {
            if (cut.Mask.Get<Image>() is not { Sprite: not null } picture)
            {
                canvas.Clear(SKColors.White);
                return;
            }
            var own = cut.Mask.OwnRect;
            var matrix = Renderer.ToPixels(cut.Mask, own);
            canvas.SetMatrix(Matrix(matrix));
            pictures.Missed = false;
            picture.DrawShape(canvas, Seen.PenOf(matrix, new Vector2(own.Width, own.Height), 1));
            if (pictures.Missed) Unfinished.Add(picture);
        });
        return layer.Below;
    }

    static SKMatrix Matrix(in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
}
