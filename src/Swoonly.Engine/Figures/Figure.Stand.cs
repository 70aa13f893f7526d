using System.Numerics;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>From the animations' present state to pictures and their places.</summary>
public sealed partial class Figure
{
    const int KeptChanges = 16;

    readonly Queue<(int Version, SKRect Area)> changes = new();
    FigureView? view;
    string[] seenArts = [];
    int[] seenMovers = [];
    string? spoken;
    bool areLayersNew = true;
    bool isStale;

    private protected override int LooksVersion
    {
        get
        {
            if (isStale) Stand();
            return base.LooksVersion;
        }
    }

    /// <summary>Where a layer's pivot is now, in the object's own units, and how far the layer is turned.</summary>
    internal (Vector2 At, float Turn)? Place(string layer)
    {
        if (isStale) Stand();
        if (pose == null || Skeleton!.Index(layer) is not (>= 0 and var index)) return null;
        var matrix = pose.Matrices[index];
        var own = Object.OwnRect;
        var at = Place(Skeleton.Plan.Canvas, own.Width, own.Height).MapPoint(matrix.MapPoint(Skeleton.Plan.Layers[index].Pivot));
        return (new Vector2(own.X + at.X, own.Top - at.Y), -MathF.Atan2(matrix.SkewY, matrix.ScaleX) * 180 / MathF.PI);
    }

    /// <summary>Shows a speaking mouth, or her own again.</summary>
    /// <param name="sound">Which of her sounds; −1 for silence.</param>
    internal void Speak(int sound)
    {
        var art = Skeleton?.Life is { } signs && sound >= 0 ? signs.Sounds[sound % signs.Sounds.Count] : null;
        if (spoken == art) return;
        spoken = art;
        Restand();
    }

    /// <summary>Something outside the animations changed. Found out when somebody looks.</summary>
    void Restand()
    {
        isStale = true;
        Changes.Looks();
    }

    void Stand()
    {
        isStale = false;
        if (pose == null || Skeleton is not { } skeleton)
        {
            if (view == null) return;
            (view, drawn) = (null, null);
            Changed();
            return;
        }
        pose.Begin();
        life?.Apply(pose);
        foreach (var run in tracks)
            if (run != null) pose.Add(run.Animation, run.Time, run.Strength);
        if (spoken != null) pose.Swap(skeleton.Life!.Mouth, spoken);
        pose.Finish();
        // The last picture stands until this one can be drawn.
        if (skeleton.IsReady) Show(skeleton, pose);
    }

    void Show(Skeleton skeleton, Pose now)
    {
        if (view?.Of == skeleton && !areLayersNew && seenArts.AsSpan().SequenceEqual(now.Arts) && seenMovers.AsSpan().SequenceEqual(now.Movers))
        {
            if (!view.Flats.All(f => f.IsAlmost(Placed(f.Flat, f.Mover, now), pixelsPerUnit))) Change(view with { Flats = [.. view.Flats.Select(f => Placed(f.Flat, f.Mover, now))] });
            return;
        }
        areLayersNew = false;
        seenArts = [.. now.Arts];
        seenMovers = [.. now.Movers];
        Change(new FigureView(skeleton, Rested(Flatten(skeleton, now))));
    }

    /// <summary>While nothing went far enough to be seen, everything keeps its place: a blink must not draw the whole figure again.</summary>
    List<PlacedFlat> Rested(List<PlacedFlat> flats)
    {
        if (view == null) return flats;
        var before = flats.ConvertAll(f => view.Flats.FirstOrDefault(old => old.Mover == f.Mover) is { Flat: not null } old ? f with { Matrix = old.Matrix, Alpha = old.Alpha } : f);
        for (var i = 0; i < flats.Count; i++)
            if (!flats[i].IsAlmost(before[i], pixelsPerUnit)) return flats;
        return before;
    }

    static PlacedFlat Placed(Flat flat, int mover, Pose pose) =>
        mover < 0 ? new PlacedFlat(flat, mover, SKMatrix.Identity, 1) : new PlacedFlat(flat, mover, pose.Matrices[mover], pose.Alphas[mover]);

    /// <summary>Neighbours that move alike become one picture.</summary>
    List<PlacedFlat> Flatten(Skeleton skeleton, Pose now)
    {
        var flats = new List<PlacedFlat>();
        var pieces = new List<Piece>();
        var (mover, alone) = (-1, -1);
        for (var layer = 0; layer < skeleton.Layers.Count; layer++)
        {
            var piece = new Piece(layer, now.Arts[layer], dresses.GetValueOrDefault(skeleton.Layers[layer]));
            if (piece.Dress == null && skeleton.Art.Bounds(layer, piece.Art).IsEmpty) continue;
            var single = skeleton.IsSwapped[layer] || touched.Contains(skeleton.Layers[layer]) ? layer : -1;
            if (pieces.Count > 0 && (now.Movers[layer] != mover || single != alone)) Finish();
            (mover, alone) = (now.Movers[layer], single);
            pieces.Add(piece);
        }
        if (pieces.Count > 0) Finish();
        return flats;

        void Finish()
        {
            if (skeleton.Flat(pieces, withHalo: flats.Count == 0 && Glows && skeleton.Art.HasHalo) is { } flat) flats.Add(Placed(flat, mover, now));
            pieces.Clear();
        }
    }

    void Change(FigureView to)
    {
        var area = view == null ? null : Difference(view, to);
        view = to;
        if (area is { IsEmpty: true }) return;
        if (IsAtRest) ChangedByLiving();
        else Changed();
        if (area == null) changes.Clear();
        else changes.Enqueue((base.LooksVersion, area.Value));
        if (changes.Count > KeptChanges) changes.Dequeue();
    }

    /// <summary>She has nothing to do but to live.</summary>
    bool IsAtRest => life != null && spoken == null && Array.TrueForAll(tracks, static t => t is null or { Done: true, IsLeaving: false });

    /// <summary>Null when it is no use telling them apart.</summary>
    static SKRect? Difference(FigureView a, FigureView b)
    {
        if (a.Of != b.Of || a.Flats.Count != b.Flats.Count) return null;
        var area = SKRect.Empty;
        for (var i = 0; i < a.Flats.Count; i++)
            if (a.Flats[i] != b.Flats[i]) area = Skia.Both(area, Skia.Both(a.Flats[i].Box, b.Flats[i].Box));
        return area;
    }
}
