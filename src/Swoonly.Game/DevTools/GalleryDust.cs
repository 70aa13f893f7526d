namespace Swoonly.Game;

/// <summary>Dust on a picture, which a finger rubs away: a mask whose bytes are changed in place.</summary>
public sealed class GalleryDust : Component
{
    const int Side = 128;
    const int Finger = 14;

    readonly Texture mask = Texture.OfAlpha(Side, Side);

    protected override void OnStart()
    {
        mask.Alpha.Fill(255);
        Object.Get<Image>()!.MaskedBy = Sprite.Of(mask, "dust");
        // Somebody was here before.
        for (var i = 0; i < Side; i++) Rub(i, (int)(Side * (0.5f + 0.25f * MathF.Sin(i * 0.09f))));
        mask.Update();
    }

    protected override void OnPointerDown(PointerEvent e) => Rub(e);
    protected override void OnDrag(PointerEvent e) => Rub(e);

    void Rub(PointerEvent e)
    {
        var at = (Object.ToLocal(e.Position) / new Vector2(Object.Width, -Object.Height) + new Vector2(0.5f)) * Side;
        Rub((int)at.X, (int)at.Y);
        mask.Update();
    }

    void Rub(int x, int y)
    {
        for (var row = Math.Max(0, y - Finger); row < Math.Min(Side, y + Finger); row++)
            for (var column = Math.Max(0, x - Finger); column < Math.Min(Side, x + Finger); column++)
                if ((row - y) * (row - y) + (column - x) * (column - x) < Finger * Finger) mask.Alpha[row * Side + column] = 0;
    }
}
