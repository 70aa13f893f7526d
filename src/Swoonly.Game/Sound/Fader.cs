namespace Swoonly.Game;

/// <summary>Lets sound and picture of a scene come and go together, within a second of real time.</summary>
public sealed class Fader : Component
{
    const float JukeboxVolume = 0.5f;

    public SoundSource? Jukebox { get; set; }

    /// <summary>Covers the screen.</summary>
    public Image FadeImage { get; set; } = null!;

    protected override void OnCreated() => Show(0);

    public IEnumerator FadeIn()
    {
        if (Jukebox != null)
        {
            Jukebox.Volume = 0;
            Jukebox.Play();
        }
        for (var t = 0f; t < 1; t += Time.RealDelta)
        {
            Show(t);
            Jukebox?.Volume = JukeboxVolume * t;
            yield return null;
        }
        SoundGroup.Master.Decibels = 0;
        FadeImage.Object.Active = false;
    }

    public IEnumerator FadeOut()
    {
        FadeImage.Object.Active = true;
        for (var t = 0f; t < 1; t += Time.RealDelta)
        {
            Show(1 - t);
            yield return null;
        }
        Show(0);
    }

    void Show(float share)
    {
        SoundGroup.Master.Decibels = SoundGroup.Silent * (1 - share);
        FadeImage.Tint = Color.Black.WithAlpha(1 - share);
    }
}
