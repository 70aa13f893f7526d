namespace Swoonly.Game;

/// <summary>Sends its children outwards from the centre, again and again.</summary>
public sealed class PortalSparkles : Component
{
    const float LastSecond = 1;

    SceneObject[] _childCache = [];
    float[] _sparkleVelocities = [];
    float[] _sparkleLifetimes = [];

    public float MinSpawnRadius { get; set; }
    public float MaxSpawnRadius { get; set; } = 300;
    public float MinSparkleSize { get; set; } = 20;
    public float MaxSparkleSize { get; set; } = 60;

    /// <summary>Canvas units a second.</summary>
    public float MinSparkleVelocity { get; set; } = 100;
    public float MaxSparkleVelocity { get; set; } = 400;

    /// <summary>Seconds.</summary>
    public float MinSparkleLife { get; set; } = 1;
    public float MaxSparkleLife { get; set; } = 3;

    protected override void OnStart()
    {
        _childCache = [.. Object.Children];
        _sparkleVelocities = new float[_childCache.Length];
        _sparkleLifetimes = new float[_childCache.Length];
        for (var i = 0; i < _childCache.Length; i++) InitSparkle(i);
    }

    public void InitSparkle(int i)
    {
        var angle = Chance.Range(0, MathF.Tau);
        var sparkle = _childCache[i];
        sparkle.At = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Chance.Range(MinSpawnRadius, MaxSpawnRadius);
        sparkle.Size = new(Chance.Range(MinSparkleSize, MaxSparkleSize));
        _sparkleVelocities[i] = Chance.Range(MinSparkleVelocity, MaxSparkleVelocity);
        _sparkleLifetimes[i] = Chance.Range(MinSparkleLife, MaxSparkleLife);
        sparkle.Get<Image>()?.Tint = Color.White;
    }

    protected override void OnFixedStep()
    {
        for (var i = 0; i < _childCache.Length; i++)
        {
            _sparkleLifetimes[i] -= Time.FixedStep;
            if (_sparkleLifetimes[i] <= 0) InitSparkle(i);
            var sparkle = _childCache[i];
            var distance = sparkle.At.Length();
            if (distance > 0.00001f) sparkle.At += sparkle.At / distance * _sparkleVelocities[i] * Time.FixedStep;
            sparkle.Get<Image>()?.Alpha = Math.Min(_sparkleLifetimes[i], LastSecond);
        }
    }
}
