namespace Swoonly.Game;

/// <summary>A thrown picture: it shakes the first one it hits and is gone after five seconds.</summary>
public sealed class SpriteParticle : Component
{
    const float HitVolume = 0.5f;

    float _lifeTime = 5;
    bool _collided;

    [InScene] Clip[] _audioFiles { get; set; } = [];

    protected override void OnStart() => Object.Get<Flying>()?.Hit.Add(Collide);

    protected override void OnFrame()
    {
        _lifeTime -= Time.Delta;
        if (_lifeTime <= 0)
        {
            Object.Destroy();
            return;
        }
        if (_lifeTime >= 1) return;
        Object.Scale = new(_lifeTime);
        Object.Get<Image>()?.Tint = Color.White.WithAlpha(_lifeTime);
    }

    void Collide(SceneObject hit)
    {
        if (_collided || hit.GetAbove<PerlinShake>() is not { } shake) return;
        _collided = true;
        shake.AddTrauma(1);
        if (_audioFiles.Length > 0) Audio.Current?.PlayOnce(_audioFiles[Chance.Range(0, _audioFiles.Length)], HitVolume);
    }
}
