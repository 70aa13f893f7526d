namespace Swoonly.Game;

/// <summary>A heart that fills jumps for joy.</summary>
public sealed class HeartBump : Component
{
    const float Duration = 0.4f;
    const float Height = 0.5f;

    float time = Duration;

    public void Play() => time = 0;

    protected override void OnFrame()
    {
        if (time >= Duration) return;
        time += Time.Delta;
        Object.Scale = new(1 + Height * MathF.Sin(MathF.PI * Math.Min(1, time / Duration)));
    }
}
