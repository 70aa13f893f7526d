namespace Swoonly.Engine;

public sealed class Figure : Graphic
{
    public Skeleton? Skeleton { get; set; }
    public string? Look { get; set; }
    public string? Start { get; set; }
    public bool StartLoops { get; set; } = true;
    public float Speed { get; set; } = 1;
    public Signal<FigureEvent> Happened { get; } = new();
    public Track Play(int track, string animation, bool loop = false) => new();
    public Track Queue(int track, string animation, bool loop = false) => new();
    public void Stop(int track, float fade = 0) { }
    public void StopAll() { }
    public Track? On(int track) => null;
    public void ShowLayer(string layer, bool shown) { }
    public void Dress(string layer, Sprite? picture) { }
    private protected override void Draw(SkiaSharp.SKCanvas canvas, in Pen pen) { }
}
public readonly record struct FigureEvent(string Name, string Value);
public sealed class Track : IWait { public string Name { get; init; } = ""; public float Time { get; set; } public float Length { get; init; } public float Speed { get; set; } = 1; public float Strength { get; set; } = 1; public bool Loops { get; set; } public bool Done => true; public Signal Ended { get; } = new(); }
public sealed class Skeleton { internal static Skeleton Read(byte[] data, string name) => new() { Name = name }; public string Name { get; init; } = ""; public IReadOnlyList<string> Animations => []; public IReadOnlyList<string> Looks => []; public IReadOnlyList<string> Layers => []; }
public sealed class Follow : Component { public string Layer { get; set; } = ""; public bool Turn { get; set; } = true; }
public sealed class Mouth : Component { public SoundSource? Voice { get; set; } public Sprite[] Shapes { get; set; } = []; }
static class Figures { public static Sprite Sprite(string name, string[] row) => Engine.Sprite.Plain; }
