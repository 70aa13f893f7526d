using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>A picture of the screen, handed out after the frame was drawn.</summary>
public sealed class CaptureRequest : IWait
{
    internal CaptureRequest(SceneObject? area) => Area = area;

    /// <summary>Null: the whole screen.</summary>
    internal SceneObject? Area { get; }

    public bool Done { get; private set; }

    /// <summary>There as soon as the request is done.</summary>
    public Texture Picture { get; private set; } = null!;

    internal void Answer(SKImage frame)
    {
        var cut = SKRectI.Create(frame.Width, frame.Height);
        if (Area != null) cut.Intersect(SKRectI.Round(Host.Current.Screen.ToPixelBox(DrawOrder.Box(Area))));
        if (cut.IsEmpty) cut = SKRectI.Create(1, 1);
        // A copy: the frame's own memory is drawn over in the next one.
        using var pixels = new SKBitmap(new SKImageInfo(cut.Width, cut.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        frame.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, cut.Left, cut.Top);
        Picture = Texture.FromImage(SKImage.FromBitmap(pixels), "capture");
        Done = true;
    }
}
