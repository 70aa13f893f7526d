namespace Swoonly.Engine;

/// <summary>Cuts what lies below its object to the rectangle, or to the opaque part of the picture beside it.</summary>
public sealed class Mask : Component
{
    public bool ByPicture { get; set { if (field == value) return; field = value; Changes.Tree(); } }
}
