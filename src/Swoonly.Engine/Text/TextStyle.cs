using System.Numerics;

namespace Swoonly.Engine;

/// <summary>Outline and shadow of letters, measured in letter heights. Texts that share a style change together.</summary>
public sealed class TextStyle : ISceneRecord
{
    public Color? Outline { get; set { field = value; Changed(); } }
    public float OutlineWidth { get; set { field = value; Changed(); } }
    public Color? Underlay { get; set { field = value; Changed(); } }
    public Vector2 UnderlayOffset { get; set { field = value; Changed(); } }
    public float UnderlayBlur { get; set { field = value; Changed(); } }

    internal int Version { get; private set; }

    void Changed()
    {
        Version++;
        Changes.Looks();
    }
}
