namespace Swoonly.Engine;

/// <summary>Which pictures one layer shows during an animation. An empty name leaves the layer as it is.</summary>
sealed record SwapLine(string Layer, IReadOnlyList<(float At, string Art)> Keys)
{
    /// <summary>Index of the layer in the skeleton that plays it.</summary>
    public int Target { get; init; }

    public string At(float time)
    {
        var art = "";
        foreach (var key in Keys)
            if (key.At <= time) art = key.Art;
        return art;
    }
}
