namespace Swoonly.Engine;

/// <summary>A picture as interfaces use it: with the name of its asset and its size in canvas units.</summary>
public sealed partial class Sprite
{
    Sprite(string name, Texture texture, Edges? slices)
    {
        Name = name;
        Texture = texture;
        Slices = slices;
    }

    /// <summary>A plain surface, to be tinted.</summary>
    public static Sprite Plain { get; } = new("plain", Texture.Plain(), null);

    public string Name { get; }
    public Texture Texture { get; }
    public float Width => Texture.Width;
    public float Height => Texture.Height;

    /// <summary>The borders that keep their size when the picture is stretched, if it was made for that.</summary>
    internal Edges? Slices { get; }

    public static Sprite Of(Texture texture, string name) => new(name, texture, null);

    internal static Sprite Of(Texture texture, string name, Edges? slices) => new(name, texture, slices);
}
