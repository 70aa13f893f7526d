namespace Swoonly.Engine;

/// <summary>Makes its object as large as what it holds.</summary>
public sealed class FitContent : Component, ILayoutPart
{
    public bool Width { get; set { field = value; Object.ContentChanged(); } }
    public bool Height { get; set { field = value; Object.ContentChanged(); } }
}
