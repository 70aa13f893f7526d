using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>Layers with pictures of their own. A picture as large as the canvas needs no place.</summary>
sealed class PictureArt(IReadOnlyList<SkeletonLayer> layers, IReadOnlyDictionary<string, Sprite> pictures) : ILayerArt
{
    public bool HasHalo => false;

    public IReadOnlyDictionary<string, Sprite> Pictures => pictures;

    public SKRect Bounds(int layer, string art) =>
        pictures.TryGetValue(art, out var picture) ? SKRect.Create(layers[layer].At.X, layers[layer].At.Y, picture.Width, picture.Height) : SKRect.Empty;

    /// <summary>Most of them are as large as the whole canvas and nearly empty: what moves would be drawn with all that is not there.</summary>
    public SKRect Painted(int layer, string art)
    {
        if (!pictures.TryGetValue(art, out var picture)) return SKRect.Empty;
        var part = picture.Texture.Painted;
        part.Offset(layers[layer].At);
        return part;
    }

    public void Draw(SKCanvas canvas, int layer, string art)
    {
        if (pictures.TryGetValue(art, out var picture)) picture.Texture.Draw(canvas, Bounds(layer, art));
    }

    public void DrawHalo(SKCanvas canvas) { }
}
