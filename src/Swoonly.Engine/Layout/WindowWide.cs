namespace Swoonly.Engine;

/// <summary>Reaches over the canvas to the window's sides, with what lies below it. What fills the height also grows up and down.</summary>
public sealed class WindowWide : Component, ILayoutPart
{
    /// <summary>For what lies at the upper edge only.</summary>
    public bool Up { get; set; }

    /// <summary>For what lies at the lower edge only.</summary>
    public bool Down { get; set; }

    /// <summary>What is added left and right, below and above.</summary>
    internal (float Side, float Below, float Above) Beyond(in Placement placement)
    {
        var screen = Host.Current.Screen;
        var margin = (screen.Window - screen.Canvas) / 2;
        var fills = placement is { AnchorMin.Y: 0, AnchorMax.Y: 1 };
        return (margin.X, fills || Down ? margin.Y : 0, fills || Up ? margin.Y : 0);
    }
}
