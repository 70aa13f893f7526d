using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>Turns the colour names of a drawing into colours.</summary>
interface IPalette
{
    SKColor Find(string name);
}
