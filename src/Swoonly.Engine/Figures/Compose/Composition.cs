using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>A girl in one mood and outfit: shapes for each layer, back to front. Some come with a friend, who stands behind her.</summary>
sealed class Composition(Func<IReadOnlyList<Shape>[]> read, bool[] onHead, IPalette palette, float tilt, bool mirror, Composition? friend)
{
    public const int Width = 1080;
    public const int Height = 1500;

    const float Spine = 540;
    const float Neck = 600;

    // Two in one picture are a little smaller and stand beside the middle.
    static readonly SKMatrix Beside = SKMatrix.CreateScaleTranslation(0.9f, 0.9f, 226, 112);
    static readonly SKMatrix WithFriend = SKMatrix.CreateScaleTranslation(0.9f, 0.9f, -112, 112);

    // Reading and bending parts takes a thousand times longer than looking into the tables.
    readonly Lazy<IReadOnlyList<Shape>[]> layers = new(read);

    /// <summary>Which eyes she makes.</summary>
    public required string Eyes { get; init; }

    public void Draw(SKCanvas canvas)
    {
        DrawFriend(canvas);
        for (var layer = 0; layer < onHead.Length; layer++) Draw(canvas, layer);
    }

    public void DrawFriend(SKCanvas canvas)
    {
        if (friend == null) return;
        using var side = new SKAutoCanvasRestore(canvas);
        canvas.Concat(Beside);
        friend.Draw(canvas);
    }

    public void Draw(SKCanvas canvas, int layer)
    {
        if (layers.Value[layer].Count == 0) return;
        using var placed = new SKAutoCanvasRestore(canvas);
        canvas.Concat(Place(layer));
        foreach (var shape in layers.Value[layer]) shape.Draw(canvas, palette);
    }

    /// <summary>Empty when the layer is.</summary>
    public SKRect Bounds(int layer)
    {
        var bounds = layers.Value[layer].Select(static shape => shape.Bounds).Aggregate(SKRect.Empty, Skia.Both);
        return bounds.IsEmpty ? bounds : Place(layer).MapRect(bounds);
    }

    public SKRect FriendBounds => friend == null ? SKRect.Empty : Beside.MapRect(friend.Bounds());

    /// <summary>Of all layers.</summary>
    public SKRect Bounds() => Enumerable.Range(0, onHead.Length).Select(Bounds).Aggregate(SKRect.Empty, Skia.Both);

    public SKPoint Place(SKPoint point, int layer) => Place(layer).MapPoint(point);

    SKMatrix Place(int layer)
    {
        var place = friend == null ? SKMatrix.Identity : WithFriend;
        if (mirror) place = place.PreConcat(SKMatrix.CreateScale(-1, 1, Spine, 0));
        return onHead[layer] ? place.PreConcat(SKMatrix.CreateRotationDegrees(tilt, Spine, Neck)) : place;
    }
}
