namespace Swoonly.Game;

/// <summary>A picture that begins as a handful of blocks and clears up. One that lies over a living figure gives way to it once it is clear.</summary>
public sealed class PixelationEffect : Component
{
    const float Coarse = 16;
    const float Fine = 8;

    /// <summary>From there on the fine blocks dissolve.</summary>
    const float FirstPart = 0.25f;

    float clear = 1;
    float width = 560;

    Image? Picture => Object.Get<Image>();

    /// <summary>Without a picture there is nothing to clear up.</summary>
    public void SetPicture(Sprite? picture)
    {
        Picture?.Sprite = picture;
        Apply();
    }

    /// <summary>How many of the smallest blocks lie side by side.</summary>
    public void SetWidth(float width)
    {
        this.width = width;
        Apply();
    }

    /// <param name="lerp">0 is fully pixelated, 1 is clear.</param>
    public void SetEffect(float lerp)
    {
        clear = Math.Clamp(lerp, 0, 1);
        Apply();
    }

    void Apply()
    {
        if (Picture is not { } image) return;
        image.Pixels = clear switch
        {
            1 => null,
            <= FirstPart => new Pixelation(Coarse, Fine, clear / FirstPart, width),
            _ => new Pixelation(Fine, 1, (clear - FirstPart) / (1 - FirstPart), width),
        };
        if (Object.Parent?.Get<Figure>() is not { } figure) return;
        var isBlurred = image is { Sprite: not null, Pixels: not null };
        image.Alpha = isBlurred ? 1 : 0;
        figure.Alpha = isBlurred ? 0 : 1;
    }
}
