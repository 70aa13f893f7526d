using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>A picture as it stands on the screen.</summary>
readonly record struct PictureKey
{
    public PictureKey(Texture texture, int width, int height)
    {
        Texture = texture;
        Version = texture.Version;
        Width = width;
        Height = height;
        Quality = Host.Current.Screen.Quality;
    }

    public Texture Texture { get; }

    /// <summary>The texture's, as its bytes may change.</summary>
    public int Version { get; }

    /// <summary>In pixels, like the height.</summary>
    public int Width { get; }
    public int Height { get; }

    /// <summary>Which borders keep their size; none for pictures that are stretched as a whole.</summary>
    public Edges Borders { get; init; }

    /// <summary>Pixels per unit of the borders.</summary>
    public float Scale { get; init; }

    /// <summary>Only this part of the whole picture, in pixels; empty for all of it.</summary>
    public SKRectI Part { get; init; }

    /// <summary>Its colours are multiplied by this one.</summary>
    public SKColor Tint { get; init; } = SKColors.White;

    /// <summary>See <see cref="PictureCache.Turned"/>.</summary>
    public int Turn { get; init; }

    /// <summary>The player's choice, see <see cref="Screen.Quality"/>.</summary>
    public int Quality { get; }

    public SKImage Draw() => !Part.IsEmpty ? Texture.Raster(Width, Height, Part) : Borders == default ? Texture.Raster(Width, Height, Quality) : FrameParts.Compose(this);
}
