using System.Numerics;

namespace Swoonly.Engine;

/// <summary>How one layer moves during an animation. Moves go right and up, turns counter-clockwise.</summary>
sealed record Timeline(Motion Motion, string Layer, IReadOnlyList<(float At, Vector2 Value)> Keys, bool IsEased = true)
{
    /// <summary>Index of the layer in the skeleton that plays it.</summary>
    public int Target { get; init; }

    public Vector2 At(float time)
    {
        if (time <= Keys[0].At) return Keys[0].Value;
        for (var i = 1; i < Keys.Count; i++)
        {
            var (to, end) = Keys[i];
            if (time >= to) continue;
            var (from, start) = Keys[i - 1];
            var t = (time - from) / (to - from);
            return Vector2.Lerp(start, end, IsEased ? t * t * (3 - 2 * t) : t);
        }
        return Keys[^1].Value;
    }
}
