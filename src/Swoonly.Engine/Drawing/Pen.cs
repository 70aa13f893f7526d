namespace Swoonly.Engine;

/// <summary>What a component needs to know to draw itself.</summary>
/// <param name="Width">The object's rectangle in canvas units.</param>
/// <param name="Height">The object's rectangle in canvas units.</param>
/// <param name="Alpha">The product of the groups above.</param>
/// <param name="PixelsPerUnit">How large a canvas unit is on screen, scaling of the object included.</param>
/// <param name="IsUpright">Neither turned nor sheared: pictures may then stand on whole pixels.</param>
readonly record struct Pen(float Width, float Height, float Alpha, float PixelsPerUnit, bool IsUpright)
{
    /// <summary>How much larger a unit is upwards than sideways.</summary>
    public float Stretch { get; init; } = 1;
}
