namespace Swoonly.Game;

/// <summary>Thins reports that would come with every frame.</summary>
public sealed class CompressibleItem<T>(string category, float minUpdateInterval)
{
    double _lastUpdate = double.NegativeInfinity;

    public string Category { get; } = category;
    public T? LastValue { get; private set; }

    public bool GetShouldUpdate() => Time.RealSinceStart - _lastUpdate > minUpdateInterval;

    public void Update(T value)
    {
        LastValue = value;
        _lastUpdate = Time.RealSinceStart;
    }
}
