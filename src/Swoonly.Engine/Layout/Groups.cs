using System.Numerics;

namespace Swoonly.Engine;

public abstract class LayoutGroup : Component
{
    public Padding Padding { get; set; }
    public Align Align { get; set; }
}
public sealed class Row : LayoutGroup { public float Spacing { get; set; } public bool SizeWidths { get; set; } public bool SizeHeights { get; set; } public bool Stretch { get; set; } }
public sealed class Column : LayoutGroup { public float Spacing { get; set; } public bool SizeWidths { get; set; } public bool SizeHeights { get; set; } public bool Stretch { get; set; } }
public sealed class Grid : LayoutGroup { public Vector2 Cell { get; set; } public Vector2 Spacing { get; set; } public int Columns { get; set; } public int Rows { get; set; } public bool CentreLastRow { get; set; } }
public sealed class LayoutItem : Component { public float? MinWidth { get; set; } public float? MinHeight { get; set; } public float? PreferredWidth { get; set; } public float? PreferredHeight { get; set; } public float Flexible { get; set; } public bool Ignored { get; set; } }
public sealed class FitContent : Component { public bool Width { get; set; } public bool Height { get; set; } }
public sealed class KeepRatio : Component { public float Ratio { get; set; } = 1; public RatioMode Mode { get; set; } }
public static class Angle { public static float Mix(float a, float b, float t) => a; }
sealed class LayoutPass { public void Run() { } }
