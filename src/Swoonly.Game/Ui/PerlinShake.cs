namespace Swoonly.Game;

/// <summary>Shakes its element; the harder it was hit, the more and the longer.</summary>
public sealed class PerlinShake : Component, IPositionModified
{
    float trauma;
    float timeCounter;

    /// <summary>The largest offset.</summary>
    public float maxOffset { get; set; } = 0.5f;
    public float frequency { get; set; } = 15;

    /// <summary>Trauma lost in a second.</summary>
    public float decayRate { get; set; } = 2;

    public Vector2 TargetPosition { get; private set; }

    /// <param name="amount">The shake is full at 1.</param>
    public void AddTrauma(float amount) => trauma = Math.Clamp(trauma + amount, 0, 1);

    protected override void OnFrame()
    {
        if (trauma <= 0)
        {
            TargetPosition = Vector2.Zero;
            return;
        }
        timeCounter += Time.Delta * frequency;
        trauma = Math.Clamp(trauma - Time.Delta * decayRate, 0, 1);
        TargetPosition = maxOffset * trauma * trauma * new Vector2(ZestroNoise.Generate(timeCounter, 0), ZestroNoise.Generate(0, timeCounter));
    }
}
