namespace Swoonly.Game;

/// <summary>Five lights that float around Esper, each at its own pace.</summary>
public sealed class Orbs : Component
{
    IReadOnlyList<SceneObject> _orbs = [];
    float _currentTime1;
    float _currentTime2;
    float _currentTime3;

    protected override void OnCreated() => _orbs = [.. Object.Children.Where(static c => c.Get<Image>() != null)];

    protected override void OnFrame()
    {
        if (_orbs.Count < 5) return;
        _currentTime1 = (_currentTime1 + Time.Delta * 0.7f) % MathF.Tau;
        _currentTime2 = (_currentTime2 + Time.Delta) % MathF.Tau;
        _currentTime3 = (_currentTime3 + Time.Delta * 1.3f) % MathF.Tau;
        var (sin1, cos1) = MathF.SinCos(_currentTime1);
        var (sin2, cos2) = MathF.SinCos(_currentTime2);
        var sin3 = MathF.Sin(_currentTime3);
        Place(0, 385, 460 + 32 * sin1, 1);
        Place(1, -134, 451 + 30 * cos2, 1);
        Place(2, -112, 79 + 20 * sin3, 1 + 0.2f * cos1);
        Place(3, 385, -106 + 30 * cos1, 1 + 0.15f * sin2);
        Place(4, 290, 385 + 20 * sin2, 1 + 0.1f * sin3);
    }

    void Place(int orb, float x, float y, float scale)
    {
        _orbs[orb].Position = new Vector2(x, y);
        _orbs[orb].Scale = new Vector2(scale);
    }
}
