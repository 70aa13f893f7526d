namespace Swoonly.Game;

/// <summary>Draws flying particles to a point, the older they are the harder: coins to the counter.</summary>
public sealed class ParticleLayer : Component
{
    const float Arrived = 10;

    Particles? system;
    bool waitCalled;

    /// <summary>Above everything, as the album needs it.</summary>
    public bool AlbumParticles { get; set; }
    public SceneObject? MagnetPoint { get; set; }

    /// <summary>Seconds they fly freely.</summary>
    public int TimeUntilPull { get; set; }

    public void SetMagnetPoint(SceneObject magnetPoint) => MagnetPoint = magnetPoint;

    protected override void OnStart()
    {
        Object.Layer = AlbumParticles ? DrawLayer.FrontParticles : DrawLayer.Particles;
        system = Object.Get<Particles>();
    }

    protected override void OnFrame()
    {
        if (MagnetPoint == null || system == null || system.Alive.IsEmpty) return;
        if (TimeUntilPull > 0 && !waitCalled) Run(WaitToPull());
        else if (TimeUntilPull == 0) Pull(system, Object.ToLocal(MagnetPoint.WorldPosition));
    }

    protected override void OnDisabled() => waitCalled = false;

    IEnumerator WaitToPull()
    {
        waitCalled = true;
        yield return Wait.Seconds(TimeUntilPull);
        TimeUntilPull = 0;
    }

    static void Pull(Particles system, Vector2 target)
    {
        foreach (ref var particle in system.Alive)
        {
            var age = Math.Clamp(1 - particle.Left / particle.Life, 0, 1);
            var strength = Math.Clamp(2 * (3 * age * age - 2 * age * age * age), 0, 1);
            particle.Position += (target - particle.Position) * strength;
            if (Vector2.Distance(particle.Position, target) <= Arrived) particle.Left = 0;
        }
    }
}
