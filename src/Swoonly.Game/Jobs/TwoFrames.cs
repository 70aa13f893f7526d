namespace Swoonly.Game;

/// <summary>A picture that moves between two frames.</summary>
sealed class TwoFrames
{
    const float Interval = 0.5f;

    float time;
    bool second;

    /// <summary>The picture changes in the next frame.</summary>
    public void Restart() => time = Interval;

    public void Show(Image? image, Sprite? first, Sprite? other, Sprite? idle1, Sprite? idle2)
    {
        time += Time.Delta;
        if (time > Interval)
        {
            second = !second;
            time -= Interval;
        }
        if (image == null) return;
        if (first != null) image.Sprite = second && other != null ? other : first;
        else if (idle1 != null && idle2 != null) image.Sprite = second ? idle2 : idle1;
        // Rooms are taller than workplaces; both fill the frame without being squeezed.
        if (image.Sprite is { Height: > 0 } shown && image.Object.Get<KeepRatio>() is { } shape && shape.Ratio != (float)shown.Width / shown.Height)
            shape.Ratio = (float)shown.Width / shown.Height;
    }
}
