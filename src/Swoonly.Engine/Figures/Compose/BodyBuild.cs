using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>How wide a build is at each height; the body's points move sideways from the spine.</summary>
sealed class BodyBuild(ArtRow row)
{
    const float Spine = 540;

    readonly (float Y, float Width)[] heights =
        [.. row.Columns.Where(static c => c.StartsWith('y')).Select(c => (Values.Number(c[1..]), row.Number(c)))];

    public bool IsPlain => heights.All(static h => h.Width == 1);

    public SKPoint Bend(SKPoint point) => new(Spine + (point.X - Spine) * WidthAt(point.Y), point.Y);

    float WidthAt(float y)
    {
        var above = Array.FindLastIndex(heights, h => h.Y <= y);
        if (above < 0) return heights[0].Width;
        if (above == heights.Length - 1) return heights[above].Width;
        var (from, to) = (heights[above], heights[above + 1]);
        var t = (y - from.Y) / (to.Y - from.Y);
        return from.Width + t * t * (3 - 2 * t) * (to.Width - from.Width);
    }

    public SKPath Bend(SKPath path)
    {
        var bent = new SKPath { FillType = path.FillType };
        using var walk = path.CreateRawIterator();
        var p = new SKPoint[4];
        for (var verb = walk.Next(p); verb != SKPathVerb.Done; verb = walk.Next(p))
        {
            for (var i = 0; i < 4; i++) p[i] = Bend(p[i]);
            switch (verb)
            {
                case SKPathVerb.Move: bent.MoveTo(p[0]); break;
                case SKPathVerb.Line: bent.LineTo(p[1]); break;
                case SKPathVerb.Quad: bent.QuadTo(p[1], p[2]); break;
                case SKPathVerb.Conic: bent.ConicTo(p[1], p[2], walk.ConicWeight()); break;
                case SKPathVerb.Cubic: bent.CubicTo(p[1], p[2], p[3]); break;
                case SKPathVerb.Close: bent.Close(); break;
            }
        }
        return bent;
    }
}
