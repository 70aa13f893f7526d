using System.Numerics;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>How every layer of a figure stands at one moment. Later animations win over earlier ones.</summary>
sealed class Pose(Skeleton skeleton)
{
    readonly LayerPose[] layers = new LayerPose[skeleton.Layers.Count];

    /// <summary>Where a layer went from its place in the file, on the figure's canvas.</summary>
    public SKMatrix[] Matrices { get; } = new SKMatrix[skeleton.Layers.Count];
    public float[] Alphas { get; } = new float[skeleton.Layers.Count];

    /// <summary>The nearest layer, itself or above, that something moves; −1 for none. Layers with the same one move alike.</summary>
    public int[] Movers { get; } = new int[skeleton.Layers.Count];
    public string[] Arts { get; } = new string[skeleton.Layers.Count];

    public void Begin()
    {
        for (var i = 0; i < layers.Length; i++)
        {
            layers[i] = LayerPose.Rest;
            Arts[i] = skeleton.Plan.Layers[i].Art;
        }
    }

    public void Swap(int layer, string art)
    {
        if (layer >= 0 && art.Length > 0) Arts[layer] = art;
    }

    public void Add(FigureAnimation animation, float time, float strength)
    {
        foreach (var move in animation.Moves) layers[move.Target].Mix(move.Motion, move.At(time), strength);
        if (strength < 0.5f) return;
        foreach (var swap in animation.Swaps) Swap(swap.Target, swap.At(time));
    }

    public void Finish()
    {
        foreach (var i in skeleton.ParentsFirst)
        {
            var plan = skeleton.Plan.Layers[i];
            var above = plan.Parent;
            Matrices[i] = above < 0 ? SKMatrix.Identity : Matrices[above];
            Alphas[i] = above < 0 ? 1 : Alphas[above];
            Movers[i] = above < 0 ? -1 : Movers[above];
            if (!layers[i].IsMoved) continue;
            Movers[i] = i;
            Alphas[i] *= Math.Clamp(layers[i].Fade, 0, 1);
            Matrices[i] = Matrices[i].PreConcat(layers[i].About(plan.Pivot));
        }
    }

    struct LayerPose
    {
        public static readonly LayerPose Rest = new() { scale = Vector2.One, Fade = 1 };

        Vector2 move;
        Vector2 scale;
        float turn;

        public float Fade { get; private set; }
        public bool IsMoved { get; private set; }

        public void Mix(Motion motion, Vector2 to, float strength)
        {
            IsMoved = true;
            switch (motion)
            {
                case Motion.Move: move = Vector2.Lerp(move, to, strength); break;
                case Motion.Scale: scale = Vector2.Lerp(scale, to, strength); break;
                case Motion.Turn: turn += (to.X - turn) * strength; break;
                case Motion.Fade: Fade += (to.X - Fade) * strength; break;
            }
        }

        // The art's canvas has its origin at the top; movements go up and counter-clockwise like everything else.
        public readonly SKMatrix About(SKPoint pivot) => SKMatrix.CreateTranslation(pivot.X + move.X, pivot.Y - move.Y)
            .PreConcat(SKMatrix.CreateRotationDegrees(-turn))
            .PreConcat(SKMatrix.CreateScale(scale.X, scale.Y))
            .PreConcat(SKMatrix.CreateTranslation(-pivot.X, -pivot.Y));
    }
}
