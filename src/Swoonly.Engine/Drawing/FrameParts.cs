using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>
/// Stretches frames: corners keep their size, edges grow along their side, the middle both ways. The nine parts meet on whole
/// pixels, so no seam shows; the outer edge may lie between two pixels, so that bars grow smoothly.
/// </summary>
static class FrameParts
{
    /// <summary>The finished frame for one size in pixels.</summary>
    public static SKImage Compose(in PictureKey key)
    {
        using var surface = SKSurface.Create(new SKImageInfo(key.Width, key.Height, SKColorType.Bgra8888, SKAlphaType.Premul));
        Draw(surface.Canvas, key.Texture, new SKRect(0, 0, key.Width, key.Height), key.Borders, key.Scale);
        return surface.Snapshot();
    }

    /// <param name="canvas">In pixels.</param>
    /// <param name="texture">The frame's picture.</param>
    /// <param name="box">Where it goes.</param>
    /// <param name="borders">In the picture's own units.</param>
    /// <param name="scale">Pixels per unit of the borders.</param>
    /// <param name="sunk">How many pixels lower than usual the box begins: the lower border is pressed together by as much.</param>
    public static void Draw(SKCanvas canvas, Texture texture, SKRect box, Edges borders, float scale, float sunk = 0)
    {
        // A box smaller than its borders shrinks them alike, so that a short bar is a dot and not a splinter.
        var squeeze = Math.Min(scale, Math.Min(box.Width / (borders.Left + borders.Right), box.Height / (borders.Top + borders.Bottom)));
        Span<Part> columns = stackalloc Part[3];
        Span<Part> rows = stackalloc Part[3];
        columns = Parts(columns, texture.Width, box.Left, box.Right, borders.Left, borders.Right, squeeze, 0);
        rows = Parts(rows, texture.Height, box.Top, box.Bottom, borders.Top, borders.Bottom, squeeze, sunk);
        foreach (var row in rows)
            foreach (var column in columns)
            {
                var room = new SKRect(MathF.Floor(column.To), MathF.Floor(row.To), MathF.Ceiling(column.ToEnd), MathF.Ceiling(row.ToEnd));
                if (room.IsEmpty || canvas.QuickReject(room)) continue;
                canvas.Save();
                canvas.ClipRect(room);
                texture.Draw(canvas, new SKRect(column.Start, row.Start, column.Start + texture.Width * column.Scale, row.Start + texture.Height * row.Scale));
                canvas.Restore();
            }
    }

    static Span<Part> Parts(Span<Part> parts, float length, float from, float to, float near, float far, float scale, float sunk)
    {
        // What is as long as it was drawn needs no parts: most bars are as high as their picture.
        if (Math.Abs(to - from - length * scale) < 0.01f)
        {
            parts[0] = new Part(0, length, from, to);
            return parts[..1];
        }
        var first = MathF.Round(from + near * scale);
        var last = Math.Max(first, MathF.Floor(to - Math.Max(0, far * scale - sunk)));
        // The far border keeps its distance from the end, wherever its first pixel begins.
        var farStart = length - (sunk > 0 ? far : (to - last) / scale);
        parts[0] = new Part(0, near, from, first);
        parts[1] = new Part(near, farStart, first, last);
        parts[2] = new Part(farStart, length, last, to);
        return parts;
    }

    /// <summary>A stretch of the picture, in its own units, and where it goes, in pixels.</summary>
    readonly record struct Part(float From, float End, float To, float ToEnd)
    {
        public float Scale => End > From ? (ToEnd - To) / (End - From) : 1;
        public float Start => To - From * Scale;
    }
}
