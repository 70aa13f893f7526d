using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>A picture of the screen, handed out after the frame was drawn.</summary>
public sealed class CaptureRequest : IWait
{
    readonly SceneObject? area;

    internal CaptureRequest(SceneObject? area) => this.area = area;

    public bool Done => Picture != null;
    public Texture? Picture { get; private set; }

    internal void Answer(SKImage frame)
    {
        var cut = SKRectI.Create(frame.Width, frame.Height);
        if (area != null)
        {
            var screen = Host.Current.Screen;
            var box = DrawOrder.Box(area);
            var (from, to) = (screen.ToPixels(new(box.Left, box.Bottom)), screen.ToPixels(new(box.Right, box.Top)));
            cut.Intersect(new SKRectI((int)from.X, (int)from.Y, (int)to.X, (int)to.Y));
        }
        Picture = Texture.FromImage(cut.IsEmpty ? frame.ToRasterImage(true) : frame.Subset(cut).ToRasterImage(true), "capture");
    }
}
