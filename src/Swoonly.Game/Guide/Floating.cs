namespace Swoonly.Game;

/// <summary>Hangs in the air: it rises, sinks and rocks around its place.</summary>
public sealed class Floating : Component
{
    Vector2 place;
    float rotation;
    float time;

    /// <summary>How far it goes from its place, in canvas units.</summary>
    public Vector2 Way { get; set; } = new(10, 20);

    /// <summary>How far it rocks, in degrees.</summary>
    public float Rocking { get; set; } = 2;

    /// <summary>Seconds from one rise to the next.</summary>
    public float Period { get; set; } = 7;

    protected override void OnStart()
    {
        place = Object.At;
        rotation = Object.Rotation;
    }

    protected override void OnFrame()
    {
        time = (time + Time.Delta / Period) % 2;
        // Half as fast to the side as up and down: it draws an eight and never seems to repeat.
        Object.At = place + Way * new Vector2(MathF.Sin(time * MathF.PI), MathF.Sin(time * MathF.Tau));
        Object.Rotation = rotation + Rocking * MathF.Sin(time * MathF.PI);
    }
}
