namespace Swoonly.Engine;

/// <summary>What an object asks of the group it lies in.</summary>
public sealed class LayoutItem : Component, ILayoutPart
{
    public float? MinWidth { get; set { field = value; Object.ContentChanged(); } }
    public float? MinHeight { get; set { field = value; Object.ContentChanged(); } }
    public float? PreferredWidth { get; set { field = value; Object.ContentChanged(); } }
    public float? PreferredHeight { get; set { field = value; Object.ContentChanged(); } }

    /// <summary>Its share of the room that is left.</summary>
    public float Flexible { get; set { field = value; Object.ContentChanged(); } }

    /// <summary>Lies in the group but is not placed by it.</summary>
    public bool Ignored { get; set { field = value; Object.ContentChanged(); } }
}
