namespace Swoonly.Engine;

/// <summary>What can be played on a figure.</summary>
sealed record FigureAnimation(string Name, float Length, IReadOnlyList<Timeline> Moves, IReadOnlyList<SwapLine> Swaps, IReadOnlyList<(float At, FigureEvent Event)> Events)
{
    /// <summary>The same animation for a skeleton with these layers; what moves others falls away.</summary>
    public FigureAnimation For(string[] layers)
    {
        int Index(string layer) => Array.IndexOf(layers, layer);
        return this with
        {
            Moves = [.. Moves.Select(m => m with { Target = Index(m.Layer) }).Where(static m => m.Target >= 0)],
            Swaps = [.. Swaps.Select(s => s with { Target = Index(s.Layer) }).Where(static s => s.Target >= 0)],
        };
    }
}
