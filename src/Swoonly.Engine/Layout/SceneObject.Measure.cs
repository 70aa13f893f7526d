using System.Numerics;

namespace Swoonly.Engine;

public sealed partial class SceneObject
{
    // Looked up once per change of components instead of in every pass.
    LayoutGroup? layout;
    KeepRatio? ratio;
    FitContent? fit;
    LayoutItem? item;
    WindowWide? wide;

    internal bool IsWindowWide => wide != null;

    internal bool TakesRoom => Active && item is not { Ignored: true };
    internal LayoutItem? Item => item;

    /// <summary>The size that the object's content asks for.</summary>
    public Vector2 PreferredSize => new(PreferredWidth, PreferredHeight(PreferredWidth));

    internal float PreferredWidth
    {
        get
        {
            if (item?.PreferredWidth is { } wanted) return Math.Max(wanted, item.MinWidth ?? 0);
            var content = layout?.PreferredWidth ?? Measured?.PreferredWidth ?? wantedSize.X;
            return Math.Max(content, item?.MinWidth ?? 0);
        }
    }

    internal float PreferredHeight(float width)
    {
        if (item?.PreferredHeight is { } wanted) return Math.Max(wanted, item.MinHeight ?? 0);
        var content = layout?.PreferredHeight(width) ?? Measured?.PreferredHeight(width) ?? wantedSize.Y;
        return Math.Max(content, item?.MinHeight ?? 0);
    }

    IMeasured? Measured => Get<IMeasured>();

    /// <summary>A text or picture of this object would like another size now.</summary>
    internal void ContentChanged()
    {
        // A countdown in a box of its own moves nothing, so the frame need not be laid out or listed again.
        if (fit != null)
        {
            placeStale = true;
            Changes.Place();
        }
        Parent?.layout?.ContentChanged();
    }

    void ChildrenShownChanged() => layout?.ContentChanged();

    internal void ComponentsChanged()
    {
        layout = SwitchedOn<LayoutGroup>();
        ratio = SwitchedOn<KeepRatio>();
        fit = SwitchedOn<FitContent>();
        item = SwitchedOn<LayoutItem>();
        wide = SwitchedOn<WindowWide>();
        placeStale = true;
        Changes.Place();
        Parent?.layout?.ContentChanged();
    }

    T? SwitchedOn<T>() where T : Component
    {
        foreach (var component in components)
            if (component is T { Enabled: true } found) return found;
        return null;
    }
}
