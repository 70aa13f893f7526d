using System.Collections.Concurrent;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>
/// The layers of somebody from the art kit. Another picture of a layer is what she would look like there after one change:
/// "eyes-closed", "mouth-talk-a", "left-wave".
/// </summary>
sealed class PersonArt(ArtKit kit, Person person) : ILayerArt
{
    // Two layers come before the kit's own: the whole figure, and a friend behind it.
    const int Whole = 0;
    const int Friend = 1;
    const int Added = 2;

    readonly ConcurrentDictionary<string, Composition> compositions = new();

    public string Recipe => person.Recipe;
    public bool HasHalo => true;

    public Composition Self => In("");

    public SKRect Bounds(int layer, string art) => layer switch
    {
        Whole => SKRect.Empty,
        Friend => Self.FriendBounds,
        _ => In(art).Bounds(layer - Added),
    };

    public void Draw(SKCanvas canvas, int layer, string art)
    {
        if (layer == Friend) Self.DrawFriend(canvas);
        if (layer >= Added) In(art).Draw(canvas, layer - Added);
    }

    public void DrawHalo(SKCanvas canvas) => Halo.Draw(canvas, Self);

    public IReadOnlyList<SkeletonLayer> Layers()
    {
        var rows = kit.Layers.Rows;
        var layers = new List<SkeletonLayer>
        {
            new("figure", -1, new SKPoint(Composition.Width / 2f, Composition.Height)),
            new("friend", Whole, new SKPoint(Composition.Width / 2f, Composition.Height)),
        };
        for (var i = 0; i < rows.Count; i++)
            layers.Add(new SkeletonLayer(rows[i].Name, ParentOf(rows[i]), Self.Place(kit.Pivot(rows[i], person.Recipe), i)));
        return layers;
    }

    int ParentOf(ArtRow layer)
    {
        var parent = layer.Name switch
        {
            "torso" => "figure",
            "prop" or "fingers-left" => "forearm-left",
            "forearm-left" => "arm-left",
            "forearm-right" => "arm-right",
            "head" => "torso",
            _ => layer["on"] == "head" ? "head" : "torso",
        };
        return parent == "figure" ? Whole : kit.Layers.Rows.FindIndex(r => r.Name == parent) + Added;
    }

    Composition In(string art) => compositions.GetOrAdd(art, a => a == "" ? kit.Compose(person) : kit.Compose(person, PartChoice.Parse(a)));
}
