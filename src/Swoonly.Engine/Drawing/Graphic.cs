using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>Something that is drawn: a picture, a text, a figure.</summary>
public abstract class Graphic : Component, IDrawn
{
    int version;

    int IDrawn.Version => LooksVersion;

    private protected virtual int LooksVersion => version;

    public Color Tint { get; set { if (field == value) return; field = value; Changed(); } } = Color.White;
    public float Alpha { get => Tint.A; set => Tint = Tint.WithAlpha(value); }
    public virtual bool TakesPointer { get; set; }

    /// <summary>Every setter that alters the looks passes through here.</summary>
    protected void Changed()
    {
        version++;
        Changes.Looks();
    }

    /// <summary>The same for what goes on by itself as long as the object is there.</summary>
    private protected void ChangedByLiving()
    {
        version++;
        Changes.Breath();
    }

    SKRect IDrawn.Extent(float width, float height) => Extent(width, height);
    int IDrawn.Step(in Pen pen) => Step(pen);
    bool IDrawn.IsExchanged => IsExchanged;
    bool IDrawn.IsSolid(in Pen pen) => IsSolid(pen);
    void IDrawn.Draw(SKCanvas canvas, in Pen pen) => Draw(canvas, pen);

    private protected virtual SKRect Extent(float width, float height) => new(0, 0, width, height);
    private protected virtual int Step(in Pen pen) => 0;
    private protected virtual bool IsExchanged => false;
    private protected virtual bool IsSolid(in Pen pen) => false;
    private protected abstract void Draw(SKCanvas canvas, in Pen pen);
}
