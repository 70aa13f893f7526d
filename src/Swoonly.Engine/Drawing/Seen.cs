using System.Numerics;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>How something stood on the screen in one frame. What is equal in the next frame needs no drawing.</summary>
/// <param name="Who">What was drawn.</param>
/// <param name="Version">Its looks.</param>
/// <param name="Step">Its own movement, in the smallest steps that show.</param>
/// <param name="Matrix">From box units to pixels.</param>
/// <param name="Size">The object's rectangle in canvas units.</param>
/// <param name="Sunk">How far a pressed face lies in its lip.</param>
/// <param name="Alpha">The product of the groups above.</param>
/// <param name="Cut">The picture masks above.</param>
/// <param name="CutLook">Changes with the looks and places of these masks.</param>
/// <param name="Clip">What may be painted, in pixels.</param>
/// <param name="Box">What is painted at most, in pixels.</param>
/// <param name="IsSolid">Whether nothing shines through its rectangle.</param>
/// <param name="Pieces">Where in that box something is painted, in pixels, for what consists of many small things.</param>
readonly record struct Seen(IDrawn Who, int Version, int Step, Matrix3x2 Matrix, Vector2 Size, float Sunk, float Alpha, Cut? Cut, int CutLook, SKRect Clip, SKRect Box, bool IsSolid, SKRect[]? Pieces)
{
    public bool OnlyLooksDifferFrom(in Seen other) => this == other with { Version = Version };

    /// <summary>Most things lie wholly inside their clip.</summary>
    public bool ReachesClip => Box.Left < Clip.Left + 1 || Box.Top < Clip.Top + 1 || Box.Right > Clip.Right - 1 || Box.Bottom > Clip.Bottom - 1;

    public Pen Pen => PenOf(Matrix, Size, Alpha);

    public static Pen PenOf(in Matrix3x2 m, Vector2 size, float alpha)
    {
        var across = new Vector2(m.M11, m.M12).Length();
        var up = new Vector2(m.M21, m.M22).Length();
        return new Pen(size.X, size.Y, alpha, across, m.M12 == 0 && m.M21 == 0 && m.M11 > 0 && m.M22 > 0) { Stretch = across > 0 ? up / across : 1 };
    }

    /// <summary>Whether nothing that was drawn before it can be seen in this area.</summary>
    public bool Hides(in SKRectI area) => IsSolid && Cut == null && Covers(Box.Left, area.Left) && Covers(Box.Top, area.Top) && Covers(area.Right, Box.Right) && Covers(area.Bottom, Box.Bottom);

    /// <summary>What can be seen of something behind it, when that reaches no further to either side.</summary>
    public SKRect Leave(SKRect behind)
    {
        if (!IsSolid || Cut != null || !Covers(Box.Left, behind.Left) || !Covers(behind.Right, Box.Right)) return behind;
        if (Covers(Box.Top, behind.Top)) behind.Top = Math.Max(behind.Top, MathF.Floor(Box.Bottom));
        if (Covers(behind.Bottom, Box.Bottom)) behind.Bottom = Math.Min(behind.Bottom, MathF.Ceiling(Box.Top));
        return behind.Top < behind.Bottom ? behind : SKRect.Empty;
    }

    // An edge between two pixels is soft.
    static bool Covers(float low, float high) => low <= high - 1 || (Math.Abs(low - high) < 0.01f);
}
