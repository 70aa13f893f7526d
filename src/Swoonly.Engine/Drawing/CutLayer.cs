using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>
/// Collects what is drawn under a mask, then keeps what the mask covers. The drawing library can do this as well, but needs ten
/// times longer.
/// </summary>
/// <param name="below">Where the result goes.</param>
/// <param name="area">In pixels of the screen.</param>
sealed class CutLayer(SKCanvas below, SKRectI area) : IDisposable
{
    readonly SKPictureRecorder recorder = new();
    SKCanvas? canvas;

    public SKCanvas Below => below;
    public SKCanvas Canvas => canvas ??= recorder.BeginRecording(area);

    public void Finish(Action<SKCanvas> drawMask)
    {
        if (area.IsEmpty || canvas == null) return;
        using var picture = recorder.EndRecording();
        using var kept = Surface();
        using var mask = Surface();
        kept.Canvas.DrawPicture(picture);
        // Recorded as well, since pictures are put on whole pixels of the screen.
        using var maskRecorder = new SKPictureRecorder();
        drawMask(maskRecorder.BeginRecording(area));
        using var shape = maskRecorder.EndRecording();
        mask.Canvas.DrawPicture(shape);
        using var pixels = kept.PeekPixels();
        using var maskPixels = mask.PeekPixels();
        PixelMath.Mask(pixels.GetPixelSpan<byte>(), maskPixels.GetPixelSpan<byte>());
        using var image = kept.Snapshot();
        below.Save();
        below.SetMatrix(SKMatrix.Identity);
        below.DrawImage(image, area.Left, area.Top);
        below.Restore();
    }

    SKSurface Surface()
    {
        var surface = SKSurface.Create(new SKImageInfo(area.Width, area.Height, SKColorType.Bgra8888, SKAlphaType.Premul));
        surface.Canvas.Translate(-area.Left, -area.Top);
        return surface;
    }

    public void Dispose() => recorder.Dispose();
}
