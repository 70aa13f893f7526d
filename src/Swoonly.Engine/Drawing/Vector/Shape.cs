using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>An outline with its colours, and the outlines that it must not leave.</summary>
sealed record Shape(SKPath Path, IReadOnlyList<SKPath> Clips)
{
    public string Fill { get; init; } = "";
    public float FillAlpha { get; init; } = 1;
    public Blend? Blend { get; init; }

    /// <summary>The faint group it lies in.</summary>
    public Veil? Veil { get; init; }

    public string Stroke { get; init; } = "";
    public float StrokeAlpha { get; init; } = 1;
    public float Width { get; init; }
    public SKStrokeJoin Join { get; init; }
    public SKStrokeCap Cap { get; init; }

    /// <summary>The line around a clipped shape, once it has been cut.</summary>
    SKPath? Line { get; init; }

    /// <summary>Nothing is painted outside; it may be a little too large.</summary>
    public SKRect Bounds
    {
        get
        {
            var bounds = Path.TightBounds;
            // What a clip has cut away entirely is nowhere, and not in the corner.
            if (Stroke != "" && Line == null && !Path.IsEmpty) bounds.Inflate(Width, Width);
            else if (Line != null) bounds = Skia.Both(bounds, Line.Bounds);
            foreach (var clip in Clips) bounds = SKRect.Intersect(bounds, clip.Bounds);
            return bounds;
        }
    }

    /// <summary>The same shape with another outline and cut to size, as drawing under a clip costs more than all the rest.</summary>
    /// <param name="outline">How the outline changes.</param>
    /// <param name="turned">The figure will be mirrored: fills that end with this change sides now, so that light keeps coming from the left.</param>
    /// <param name="rooms">What the clips leave free; shapes with the same clips share it.</param>
    public Shape Fit(Func<SKPath, SKPath> outline, string? turned, Dictionary<object, (SKPath Inside, float Middle)> rooms)
    {
        var path = outline(Path);
        if (Clips.Count == 0) return this with { Path = path };
        if (Blend != null) return this with { Path = path, Clips = [.. Clips.Select(outline)] };
        if (!rooms.TryGetValue(Clips, out var room))
        {
            var clips = Clips.Select(outline).ToList();
            rooms[Clips] = room = (clips.Aggregate(Common), clips[^1].TightBounds.MidX);
            GC.KeepAlive(clips);
        }
        using var line = new SKPath();
        if (Stroke != "")
        {
            using var pen = Pen();
            pen.GetFillPath(path, line);
        }
        if (turned != null && Fill.EndsWith(turned, StringComparison.Ordinal)) path.Transform(SKMatrix.CreateScale(-1, 1, room.Middle, 0));
        return this with
        {
            Path = Fill == "" ? path : Common(path, room.Inside),
            Line = Stroke == "" ? null : Common(line, room.Inside),
            Clips = [],
        };
    }

    /// <summary>
    /// What lies in both. The garbage collector doesn't see that the drawing library still reads an outline, and would delete one
    /// in the middle of it that nobody needs afterwards.
    /// </summary>
    static SKPath Common(SKPath a, SKPath b)
    {
        var common = a.Op(b, SKPathOp.Intersect) ?? new SKPath();
        GC.KeepAlive(a);
        GC.KeepAlive(b);
        return common;
    }

    public void Draw(SKCanvas canvas, IPalette palette)
    {
        using var all = new SKAutoCanvasRestore(canvas, Clips.Count > 0);
        foreach (var clip in Clips) canvas.ClipPath(clip, SKClipOperation.Intersect, true);
        using var paint = new SKPaint { IsAntialias = true };
        if (Blend != null)
        {
            using var shader = Blend.Shader(palette);
            paint.Shader = shader;
            paint.Color = SKColors.Black.WithAlpha((byte)(FillAlpha * 255));
            canvas.DrawPath(Path, paint);
        }
        else if (Fill != "")
        {
            paint.Color = palette.Find(Fill).WithAlpha((byte)(FillAlpha * 255));
            canvas.DrawPath(Path, paint);
        }
        if (Stroke == "") return;
        using var pen = Line == null ? Pen() : new SKPaint { IsAntialias = true };
        pen.Color = palette.Find(Stroke).WithAlpha((byte)(StrokeAlpha * 255));
        canvas.DrawPath(Line ?? Path, pen);
    }

    SKPaint Pen() => new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = Width, StrokeJoin = Join, StrokeCap = Cap };
}
