namespace Swoonly.Game;

/// <summary>Gives labels that choose their own size one common size: the smallest of all.</summary>
public sealed class FontSizesNormalizer : Component
{
    float baseSize = -1;

    public List<Text> Labels { get; set; } = [];

    public void UpdateTextSizes()
    {
        if (Labels.Count == 0) return;
        if (baseSize < 0) baseSize = Labels[0].MaxSize;
        foreach (var label in Labels) label.MaxSize = baseSize;
        var smallest = Labels.Min(static l => l.ShownSize);
        foreach (var label in Labels) label.MaxSize = smallest;
    }
}
