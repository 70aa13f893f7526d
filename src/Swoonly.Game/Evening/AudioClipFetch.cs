namespace Swoonly.Game;

/// <summary>Plays one clip of the date's bundle where it stands: the rain belongs to the window.</summary>
public sealed class AudioClipFetch : Component
{
    public string ClipId { get; set; } = "";
    public AudioManager? AudioManager { get; set; }

    // Each time it is shown: a source falls silent with its object.
    protected override void OnEnabled() => AudioManager?.RequestClip(ClipId, (clip, found) =>
    {
        if (!found || Object.Get<SoundSource>() is not { } source) return;
        source.Clip = clip;
        source.Play();
    });
}
