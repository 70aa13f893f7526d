using System.Numerics;

namespace Swoonly.Engine;

/// <summary>Children one after the other. What a row does across, a column does downwards.</summary>
public abstract class Line : LayoutGroup
{
    public float Spacing { get; set { field = value; ContentChanged(); } }

    /// <summary>Gives the children their widths; without it they keep their own.</summary>
    public bool SizeWidths { get; set { field = value; ContentChanged(); } }

    public bool SizeHeights { get; set { field = value; ContentChanged(); } }

    /// <summary>Shares out all the room that is left along the line.</summary>
    public bool Stretch { get; set { field = value; ContentChanged(); } }

    private protected abstract bool IsRow { get; }

    private protected override float MeasureWidth()
    {
        var widths = Shown.Select(Width).ToArray();
        var content = widths.Length == 0 ? 0 : IsRow ? widths.Sum() + Spacing * (widths.Length - 1) : widths.Max();
        return content + Padding.Left + Padding.Right;
    }

    private protected override float MeasureHeight(float width)
    {
        var children = Shown.ToArray();
        var room = width - Padding.Left - Padding.Right;
        var widths = Widths(children, room);
        var heights = children.Select((c, i) => Height(c, widths[i])).ToArray();
        var content = heights.Length == 0 ? 0 : IsRow ? heights.Max() : heights.Sum() + Spacing * (heights.Length - 1);
        return content + Padding.Top + Padding.Bottom;
    }

    private protected override void Place(SceneObject[] children, Vector2 room)
    {
        if (children.Length == 0) return;
        var widths = Widths(children, room.X);
        var heights = Heights(children, widths, room.Y);
        var along = IsRow ? widths : heights;
        var across = IsRow ? heights : widths;
        var (length, breadth) = IsRow ? (room.X, room.Y) : (room.Y, room.X);
        var (shareAlong, shareAcross) = IsRow ? (Share.X, Share.Y) : (Share.Y, Share.X);

        var at = (length - along.Sum() - Spacing * (children.Length - 1)) * shareAlong;
        for (var i = 0; i < children.Length; i++)
        {
            var aside = (breadth - across[i]) * shareAcross;
            Put(children[i], IsRow ? at : aside, IsRow ? aside : at, new Vector2(widths[i], heights[i]));
            at += along[i] + Spacing;
        }
    }

    float[] Widths(SceneObject[] children, float room)
    {
        if (!SizeWidths) return [.. children.Select(static c => c.LaidSize.X)];
        return IsRow ? Shared(children, [.. children.Select(static c => c.PreferredWidth)], room) : [.. children.Select(_ => room)];
    }

    float[] Heights(SceneObject[] children, float[] widths, float room)
    {
        if (!SizeHeights) return [.. children.Select(static c => c.LaidSize.Y)];
        return IsRow ? [.. children.Select(_ => room)] : Shared(children, [.. children.Select((c, i) => c.PreferredHeight(widths[i]))], room);
    }

    float[] Shared(SceneObject[] children, float[] sizes, float room)
    {
        room -= Spacing * (sizes.Length - 1);
        var left = room - sizes.Sum();
        if (left < 0) return Shrunk(children, sizes, -left);
        var flexible = children.Sum(static c => c.Item?.Flexible ?? 0);
        if (flexible > 0) return [.. sizes.Select((s, i) => s + left * (children[i].Item?.Flexible ?? 0) / flexible)];
        if (!Stretch) return sizes;
        // Equal parts, not equal additions: eight buttons share a bar evenly whatever their labels.
        var equal = room / sizes.Length;
        return [.. sizes.All(s => s <= equal) ? sizes.Select(_ => equal) : sizes.Select(s => s + left / sizes.Length)];
    }

    /// <summary>With too little room everybody gives way in proportion to what can be spared.</summary>
    float[] Shrunk(SceneObject[] children, float[] sizes, float tooMuch)
    {
        var spare = sizes.Select((s, i) => Math.Max(0, s - Least(children[i], s))).ToArray();
        var part = Math.Min(1, tooMuch / Math.Max(spare.Sum(), 0.001f));
        return [.. sizes.Select((s, i) => s - spare[i] * part)];
    }

    // Who neither names a least size nor is flexible keeps the size it asked for.
    float Least(SceneObject child, float size) =>
        (IsRow ? child.Item?.MinWidth : child.Item?.MinHeight) ?? (Stretch || child.Item is { Flexible: > 0 } ? 0 : size);

    float Width(SceneObject child) => SizeWidths ? child.PreferredWidth : child.LaidSize.X;

    float Height(SceneObject child, float width) => SizeHeights ? child.PreferredHeight(width) : child.LaidSize.Y;
}
