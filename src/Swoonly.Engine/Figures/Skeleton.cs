using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>A figure's layers and animations. Any number of figures can share one.</summary>
public sealed class Skeleton
{
    readonly string[] layerNames;
    readonly Dictionary<string, FigureAnimation> animations;
    readonly Dictionary<string, Flat> flats = [];
    readonly HashSet<string> missed = [];
    volatile bool isReady;

    internal Skeleton(string name, SkeletonPlan plan, ILayerArt art)
    {
        Name = name;
        Plan = plan;
        Art = art;
        layerNames = [.. plan.Layers.Select(static l => l.Name)];
        animations = plan.Animations.ToDictionary(static a => a.Name, a => a.For(layerNames));
        IsSwapped = new bool[Layers.Count];
        foreach (var swap in animations.Values.SelectMany(static a => a.Swaps)) IsSwapped[swap.Target] = true;
        ParentsFirst = [.. Enumerable.Range(0, Layers.Count).OrderBy(Depth)];
    }

    public string Name { get; }
    public IReadOnlyList<string> Animations => [.. animations.Keys];
    public IReadOnlyList<string> Layers => layerNames;

    internal SkeletonPlan Plan { get; }
    internal ILayerArt Art { get; }

    /// <summary>The same in each of her moods and outfits.</summary>
    internal string Who => (Art as PersonArt)?.Recipe ?? Name;
    internal int[] ParentsFirst { get; }

    /// <summary>Layers that change their picture while an animation plays. They get a flat of their own, so that a blink costs little.</summary>
    internal bool[] IsSwapped { get; }

    /// <summary>Whether its pictures can be drawn without reading files first.</summary>
    internal bool IsReady => isReady;

    /// <summary>The face that somebody of the art kit makes; null for all others.</summary>
    public string? Mood { get; internal init; }

    /// <summary>How somebody of the art kit keeps alive by herself; null for all others.</summary>
    internal LifeSigns? Life { get; init; }

    /// <summary>
    /// A girl from the art kit who breathes, blinks and looks about; null when the kit does not know her. The same question gets
    /// the same skeleton.
    /// </summary>
    /// <param name="recipe">Her name in the kit.</param>
    /// <param name="mood">"happy", "mad" …; neutral without.</param>
    /// <param name="outfit">"winter", "wedding" …; without it what she always wears.</param>
    public static Skeleton? Person(string recipe, string? mood = null, string? outfit = null) =>
        Host.Current.People.Alive(Engine.Person.Of(recipe, mood, outfit));

    internal FigureAnimation? Animation(string name)
    {
        if (animations.TryGetValue(name, out var animation)) return animation;
        if (missed.Add(name)) Log.Warning($"[Figure] {Name} has no animation \"{name}\"");
        return null;
    }

    /// <summary>−1 when there is no such layer.</summary>
    internal int Index(string layer) => Array.IndexOf(layerNames, layer);

    /// <summary>Reads every part that its animations may show. Takes up to 0.2 s the first time: not for the game thread.</summary>
    internal void Prepare()
    {
        if (isReady) return;
        for (var layer = 0; layer < Layers.Count; layer++) Art.Painted(layer, Plan.Layers[layer].Art);
        foreach (var swap in animations.Values.SelectMany(static a => a.Swaps))
            foreach (var (_, art) in swap.Keys)
                Art.Painted(swap.Target, art);
        isReady = true;
    }

    /// <summary>One picture of several layers; null when there is nothing in them.</summary>
    internal Flat? Flat(IReadOnlyList<Piece> pieces, bool withHalo)
    {
        var isDressed = pieces.Any(static p => p.Dress != null);
        var key = withHalo + string.Join('|', pieces.Select(static p => p.Layer + p.Art));
        if (!isDressed && flats.TryGetValue(key, out var known)) return known;
        var bounds = pieces.Select(p => p.Dress == null ? Art.Painted(p.Layer, p.Art) : Bounds(p)).Aggregate(SKRect.Empty, Skia.Both);
        if (bounds.IsEmpty) return null;
        if (withHalo)
        {
            // It surrounds the whole figure, not only what lies in this flat.
            for (var layer = 0; layer < layerNames.Length; layer++) bounds = Skia.Both(bounds, Art.Bounds(layer, Plan.Layers[layer].Art));
            bounds.Inflate(Halo.Reach, Halo.Reach);
        }
        Piece[] shown = [.. pieces];
        var flat = new Flat(Texture.FromDrawing(Draw, (int)Plan.Canvas.Width, (int)Plan.Canvas.Height, Name), bounds);
        if (!isDressed) flats[key] = flat;
        return flat;

        void Draw(SKCanvas canvas)
        {
            if (withHalo) Art.DrawHalo(canvas);
            foreach (var piece in shown)
                if (piece.Dress == null) Art.Draw(canvas, piece.Layer, piece.Art);
                else piece.Dress.Texture.Draw(canvas, Bounds(piece));
        }
    }

    /// <summary>What is put on a layer lies over the middle of the layer's own picture, unless it is as large as the canvas.</summary>
    SKRect Bounds(Piece piece)
    {
        var own = Art.Bounds(piece.Layer, piece.Art);
        if (piece.Dress is not { } dress) return own;
        if (own.IsEmpty || new SKSize(dress.Width, dress.Height) == Plan.Canvas) return SKRect.Create(dress.Width, dress.Height);
        return SKRect.Create(own.MidX - dress.Width / 2, own.MidY - dress.Height / 2, dress.Width, dress.Height);
    }

    int Depth(int layer) => Plan.Layers[layer].Parent is >= 0 and var parent ? Depth(parent) + 1 : 0;
}
