namespace Swoonly.Game;

/// <summary>Breathes once in two seconds.</summary>
public sealed class Pulsing : Component
{
    const float Speed = 3;

    float currentTime;
    float shownFor;

    /// <summary>Seconds after which it stands still: by then it was seen, or nobody is there. 0: never.</summary>
    public float Rests { get; set; }

    protected override void OnEnabled() => (currentTime, shownFor) = (0, 0);

    protected override void OnFrame()
    {
        if (Rests > 0 && (shownFor += Time.Delta) > Rests && currentTime == 0) return;
        var before = currentTime;
        currentTime = (currentTime + Speed * Time.Delta) % MathF.Tau;
        // It ends where a breath ends.
        if (Rests > 0 && shownFor > Rests && currentTime < before)
        {
            currentTime = 0;
            // Its sparks go out with it.
            Object.GetBelow<Particles>()?.Stop();
        }
        Object.Scale = new(1 + 0.05f * MathF.Sin(currentTime));
    }
}
