namespace Swoonly.Game;

/// <summary>Somebody small crosses the screen in a hurry.</summary>
public sealed class RatMover : Component
{
    float _movementSpeed;

    // Units a second.
    public float minSpeed { get; set; } = 400;
    public float maxSpeed { get; set; } = 600;
    public Vector2 direction { get; set; } = new(-1, 0);

    /// <summary>Seconds.</summary>
    public float lifeSpan { get; set; } = 5;

    protected override void OnStart()
    {
        _movementSpeed = Chance.Range(minSpeed, maxSpeed);
        // Who runs faster moves the legs faster.
        Object.Get<Figure>()?.Speed = _movementSpeed / maxSpeed;
        if (Object.Get<FlipbookAnimator>() is { } pictures) pictures.framesPerSecond *= _movementSpeed / maxSpeed;
        Object.DestroyAfter(lifeSpan);
    }

    protected override void OnFrame() => Object.WorldPosition = Object.ToWorld(direction * _movementSpeed * Time.Delta);
}
