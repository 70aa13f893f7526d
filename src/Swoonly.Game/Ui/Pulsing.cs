namespace Swoonly.Game;

/// <summary>Breathes once in two seconds.</summary>
public sealed class Pulsing : Component
{
    const float Speed = 3;

    float currentTime;

    protected override void OnFrame()
    {
        currentTime = (currentTime + Speed * Time.Delta) % MathF.Tau;
        Object.Scale = new(1 + 0.05f * MathF.Sin(currentTime));
    }
}
