using System.Numerics;

namespace Swoonly.Engine;

public enum RatioMode { WidthSetsHeight, HeightSetsWidth, FitInside, Cover }

/// <summary>Keeps width ÷ height.</summary>
public sealed class KeepRatio : Component, ILayoutPart
{
    public float Ratio { get; set { field = value; Object.ComponentsChanged(); } } = 1;

    /// <summary>The last two follow the parent's rectangle.</summary>
    public RatioMode Mode { get; set { field = value; Object.ComponentsChanged(); } }

    internal Vector2 Fit(Vector2 own, Vector2 parent)
    {
        if (Ratio <= 0) return own;
        var byWidth = new Vector2(parent.X, parent.X / Ratio);
        var byHeight = new Vector2(parent.Y * Ratio, parent.Y);
        return Mode switch
        {
            RatioMode.WidthSetsHeight => own with { Y = own.X / Ratio },
            RatioMode.HeightSetsWidth => own with { X = own.Y * Ratio },
            RatioMode.FitInside => byWidth.Y <= parent.Y ? byWidth : byHeight,
            _ => byWidth.Y >= parent.Y ? byWidth : byHeight,
        };
    }
}
