using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>The parts of the screen that have to be drawn again: a few whole rectangles that do not touch each other.</summary>
sealed class DirtyArea(SKRectI all)
{
    const int Most = 24;

    readonly List<SKRectI> parts = [];

    public IReadOnlyList<SKRectI> Parts => parts;

    /// <summary>Widened to whole pixels and one more, for soft edges.</summary>
    public void Add(SKRect box)
    {
        if (box.IsEmpty) return;
        var part = new SKRectI((int)MathF.Floor(box.Left) - 1, (int)MathF.Floor(box.Top) - 1, (int)MathF.Ceiling(box.Right) + 1, (int)MathF.Ceiling(box.Bottom) + 1);
        part.Intersect(all);
        if (!part.IsEmpty) Put(part);
    }

    void Put(SKRectI part)
    {
        for (var i = parts.Count - 1; i >= 0; i--)
        {
            if (parts[i].Contains(part)) return;
            if (!parts[i].IntersectsWithInclusive(part)) continue;
            Join(i);
            // The larger rectangle may reach others.
            i = parts.Count;
        }
        if (parts.Count == Most)
        {
            Join(Nearest(part));
            Put(part);
            return;
        }
        parts.Add(part);

        void Join(int i)
        {
            part.Union(parts[i]);
            parts.RemoveAt(i);
        }
    }

    /// <summary>The one that takes in the least of what did not change.</summary>
    int Nearest(SKRectI part)
    {
        var (nearest, least) = (0, long.MaxValue);
        for (var i = 0; i < parts.Count; i++)
        {
            var growth = Area(SKRectI.Union(part, parts[i])) - Area(parts[i]);
            if (growth < least) (nearest, least) = (i, growth);
        }
        return nearest;
    }

    static long Area(SKRectI r) => (long)r.Width * r.Height;
}
