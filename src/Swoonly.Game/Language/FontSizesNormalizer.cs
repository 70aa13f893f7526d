namespace Swoonly.Game;

/// <summary>Gives labels that choose their own size one common size: the smallest of all. A button that joins them leaves less room for each.</summary>
public sealed class FontSizesNormalizer : Component
{
    float baseSize = -1;
    float room;

    public List<Text> Labels { get; set; } = [];

    protected override void OnFrame()
    {
        if (Labels.Count > 0 && Labels[0].Object.Width != room) UpdateTextSizes();
    }

    public void UpdateTextSizes()
    {
        if (Labels.Count == 0) return;
        room = Labels[0].Object.Width;
        if (baseSize < 0) baseSize = Labels[0].MaxSize;
        foreach (var label in Labels) label.MaxSize = baseSize;
        var smallest = Labels.Min(static l => l.ShownSize);
        foreach (var label in Labels) label.MaxSize = smallest;
    }
}
