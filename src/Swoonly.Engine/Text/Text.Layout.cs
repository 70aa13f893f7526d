using System.Numerics;

namespace Swoonly.Engine;

public sealed partial class Text
{
    const float SmallestShare = 0.8f;
    const int SizeSteps = 6;

    /// <summary>Nothing shrinks below it on the canvas, in canvas units, unless it would lose what it says.</summary>
    const float Readable = 26;

    /// <summary>Of its least size, for what no line can hold.</summary>
    const float LastShare = 0.6f;

    // Whoever lays out asks for the width, then for the height, then the text is drawn: mostly two different layouts.
    TextLayout? latest;
    TextLayout? earlier;

    TextLayout? laid;
    Vector2 laidFor;

    TextLayout Laid
    {
        get
        {
            var room = Object.LaidSize;
            if (laid != null && laidFor == room) return laid;
            laidFor = room;
            return laid = Lay(room);
        }
    }

    internal IReadOnlyList<GlyphRun> Runs => Laid.Runs;

    /// <summary>It ends in "…".</summary>
    internal bool IsCut => Laid.IsCut;

    float IMeasured.PreferredWidth => MathF.Ceiling(Measured(Spec(LargestSize, null)).Width);
    float IMeasured.PreferredHeight(float width) => Measured(Spec(LargestSize, Wrap ? width : null)).Height;

    float LargestSize => AutoSize && MaxSize > 0 ? MaxSize : Size;

    /// <summary>Where the caret stands before a char of the text, in the object's own units.</summary>
    internal float CaretAt(int index) =>
        TextLayout.CaretAt(Laid.Spec, Letters.Count(value.AsSpan(0, index))) + Origin(Object.Width, Object.Height).X + Object.OwnRect.X;

    internal void Relay()
    {
        laid = null;
        // A sum that grows all the time is no movement: ten times a second is as often as it can be read.
        ChangedByLiving();
        Object.ContentChanged();
    }

    void Forget() => latest = earlier = null;

    TextSpec Spec(float size, float? width) => new(value, Tags, Font, size, (int)Weight, Narrow, LineHeight, width, Align, null);

    TextLayout Measured(in TextSpec spec)
    {
        if (latest?.Spec == spec) return latest;
        if (earlier?.Spec == spec) return earlier;
        earlier = latest;
        return latest = new TextLayout(spec);
    }

    TextLayout Lay(Vector2 room)
    {
        if (AutoSize) return Kept(Largest(room, LeastSize(MinSize, LargestSize), MostSize(LargestSize)), room, isNeeded: true);
        if (Overflow == TextOverflow.Show) return Measured(Spec(Size, Wrap ? room.X : null));
        var layout = Measured(Spec(MostSize(Size), Wrap ? room.X : null));
        return layout.Lines == 1 && Fits(layout, room) ? layout : Shrunk(room);
    }

    /// <summary>Smaller on the lines it was written in, then on more of them, at last without its end.</summary>
    TextLayout Shrunk(Vector2 room)
    {
        var least = LeastSize(Size * SmallestShare, Size);
        if (OnOwnLines(room, least, MostSize(Size)) is { } smaller) return smaller;
        var wrapped = Wrap ? Largest(room, least, MostSize(Size)) : Measured(Spec(least, null));
        // "…" is for a long title in a list, not for a single word, a number or a paragraph.
        var isNeeded = !value.Contains(' ') || value.AsSpan().IndexOfAnyInRange('0', '9') >= 0 || (Wrap && room.Y >= 1.6f * wrapped.Height / wrapped.Lines);
        wrapped = Kept(wrapped, room, isNeeded);
        if (Fits(wrapped, room)) return wrapped;
        var lines = Wrap ? Math.Max(1, (int)(room.Y / (wrapped.Height / wrapped.Lines))) : wrapped.Lines;
        return new TextLayout(Spec(least, room.X) with { MostLines = lines });
    }

    /// <summary>What a low window makes smaller has to be larger in its own units.</summary>
    float LeastSize(float wanted, float most) => Math.Min(most, Math.Max(wanted, Readable / Object.RestingScaleOnCanvas));

    /// <summary>And may grow into the room that its box has left.</summary>
    float MostSize(float wanted) => Math.Max(wanted, Math.Min(wanted, Readable) / Object.RestingScaleOnCanvas);

    /// <summary>What must be read whole shrinks on, and no word is taken apart: small tells more than half.</summary>
    TextLayout Kept(TextLayout layout, Vector2 room, bool isNeeded)
    {
        if (Fits(layout, room) || !(isNeeded || layout.BreaksWords)) return layout;
        var smaller = Largest(room, layout.Spec.Size * LastShare, layout.Spec.Size);
        return Fits(smaller, room) ? smaller : layout;
    }

    TextLayout Largest(Vector2 room, float least, float most)
    {
        if (!Wrap) return OnOwnLines(room, least, most) ?? Measured(Spec(least, null));
        var layout = Measured(Spec(most, room.X));
        if (Fits(layout, room)) return layout;
        layout = null;
        for (var step = 0; step < SizeSteps; step++)
        {
            var middle = (least + most) / 2;
            var tried = new TextLayout(Spec(middle, room.X));
            if (Fits(tried, room)) (least, layout) = (middle, tried);
            else most = middle;
        }
        return layout ?? new TextLayout(Spec(least, room.X));
    }

    /// <summary>Without wrapping a text grows in proportion to its size, so two tries are enough. Null: it does not fit.</summary>
    TextLayout? OnOwnLines(Vector2 room, float least, float most)
    {
        var layout = Measured(Spec(most, null));
        if (Fits(layout, room)) return layout;
        var size = most * Math.Min(room.X / layout.Width, room.Y / layout.Height);
        if (size < least) return null;
        var smaller = new TextLayout(Spec(size, null));
        return Fits(smaller, room) ? smaller : null;
    }

    static bool Fits(TextLayout layout, Vector2 room) => layout.Width <= room.X + 0.5f && layout.Height <= room.Y + 0.5f && !layout.BreaksWords;
}
