using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>The parts of the screen that have to be drawn again: a few whole rectangles that do not touch each other.</summary>
sealed class DirtyArea(SKRectI all)
{
    const int Most = 12;

    readonly List<SKRectI> parts = [];

    public IReadOnlyList<SKRectI> Parts => parts;

    /// <summary>Widened to whole pixels and one more, for soft edges.</summary>
    public void Add(SKRect box)
    {
        if (box.IsEmpty) return;
        var part = new SKRectI((int)MathF.Floor(box.Left) - 1, (int)MathF.Floor(box.Top) - 1, (int)MathF.Ceiling(box.Right) + 1, (int)MathF.Ceiling(box.Bottom) + 1);
        part.Intersect(all);
        if (part.IsEmpty) return;
        for (var i = parts.Count - 1; i >= 0; i--)
        {
            if (parts[i].Contains(part)) return;
            if (!parts[i].IntersectsWithInclusive(part) && parts.Count < Most) continue;
            part.Union(parts[i]);
            parts.RemoveAt(i);
            // The larger rectangle may reach others.
            i = parts.Count;
        }
        parts.Add(part);
    }
}
