namespace Swoonly.Game;

/// <summary>Where the player taps a picture, hearts fly.</summary>
public sealed partial class Kiss
{
    readonly List<SceneObject> particles = [];

    /// <summary>Copied for every tap.</summary>
    public SceneObject? ParticleSystem { get; set; }

    public void SpawnParticles()
    {
        if (Settings.ParticlesDisabled || ParticleSystem == null) return;
        particles.RemoveAll(static p => !p.Exists);
        var hearts = ParticleSystem.CopyTo(Object);
        hearts.WorldPosition = Pointer.Position;
        hearts.Active = true;
        hearts.Get<Particles>()?.Restart();
        hearts.DestroyAfter(hearts.Get<Particles>()?.Life.To ?? 0);
        particles.Add(hearts);
        Utilities.PlaySound(Audio.AudioFile.Hearts);
    }

    public void DestroyParticles()
    {
        foreach (var hearts in particles) hearts.Destroy();
        particles.Clear();
    }
}
