namespace Swoonly.Game;

/// <summary>Shoots what was given at her, all within two seconds.</summary>
public sealed class SpriteCannon : Component
{
    const int Most = 100;
    const float Duration = 2;

    /// <summary>What flies: an object with an image and <see cref="Flying"/>.</summary>
    public SceneObject? Template { get; set; }

    // Units a second.
    [InScene] Vector2 _initalVelocity { get; set; } = new(500, 0);
    [InScene] Vector2 _velocitySpread { get; set; } = new(50, 10);

    /// <summary>How far apart they start.</summary>
    [InScene] float _randomSpawn { get; set; } = 100;

    public void Emit(int count, Sprite sprite)
    {
        if (count > 0 && Template != null) Run(Shoot(Math.Min(count, Most), Template, sprite));
    }

    /// <summary>Nothing of it reaches anybody else.</summary>
    public void Stop()
    {
        StopRoutines();
        Object.DestroyChildren();
    }

    IEnumerator Shoot(int count, SceneObject template, Sprite sprite)
    {
        // As many as are due, however long a frame takes.
        var due = 1f;
        for (var shot = 0; shot < count; due += Time.Delta * count / Duration)
        {
            for (; due >= 1 && shot < count; due--, shot++) Fire(template, sprite);
            yield return null;
        }
    }

    void Fire(SceneObject template, Sprite sprite)
    {
        var shot = template.CopyTo(Object);
        shot.Get<Image>()?.Sprite = sprite;
        shot.Get<Flying>()?.Velocity = _initalVelocity + _velocitySpread * new Vector2(Chance.Range(-1f, 1f), Chance.Range(-1f, 1f));
        shot.Position = new Vector2(Chance.Range(0f, 1f), Chance.Range(0f, 1f)) * _randomSpawn;
        shot.Active = true;
    }
}
