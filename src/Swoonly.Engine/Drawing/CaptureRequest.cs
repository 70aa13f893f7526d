namespace Swoonly.Engine;

/// <summary>A picture of the screen, handed out after the frame was drawn.</summary>
public sealed class CaptureRequest : IWait
{
    public bool Done { get; internal set; }
    public Texture Picture { get; internal set; } = null!;
}
