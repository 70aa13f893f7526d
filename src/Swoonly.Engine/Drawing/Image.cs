namespace Swoonly.Engine;

public enum FillFrom { Left, Right, Bottom, Top, Clock, CounterClock }
public readonly record struct Pixelation(float From, float To, float Blend, float Across);

public sealed class Image : Graphic
{
    public Sprite? Sprite { get; set; }
    public bool KeepShape { get; set; }
    public Edges? Slices { get; set; }
    public float Fill { get; set; } = 1;
    public FillFrom From { get; set; }
    public Sprite? MaskedBy { get; set; }
    public float Wipe { get; set; } = 1;
    public float? Stripes { get; set; }
    public Pixelation? Pixels { get; set; }
    private protected override void Draw(SkiaSharp.SKCanvas canvas, in Pen pen) { }
}

public sealed class Sprite
{
    public string Name { get; init; } = "";
    public float Width { get; init; }
    public float Height { get; init; }
    public Texture Texture { get; init; } = null!;
    public static Sprite Plain { get; } = new() { Name = "plain" };
    public static Sprite Of(Texture texture, string name) => new() { Texture = texture, Name = name, Width = texture.Width, Height = texture.Height };
}

public sealed class Texture
{
    public string Name { get; init; } = "";
    public int Width { get; init; }
    public int Height { get; init; }
    public static Texture OfAlpha(int width, int height) => new() { Width = width, Height = height };
    public Span<byte> Alpha => default;
    public void Update() { }
    public byte[] ToPng() => [];
}
