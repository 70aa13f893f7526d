using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>For drawings that bring their own colours.</summary>
sealed class PlainPalette : IPalette
{
    public static readonly PlainPalette Instance = new();

    public SKColor Find(string name) => name switch
    {
        "white" => SKColors.White,
        "black" => SKColors.Black,
        _ => SKColor.TryParse(name, out var colour) ? colour : throw new FormatException($"there is no colour {name}"),
    };
}
