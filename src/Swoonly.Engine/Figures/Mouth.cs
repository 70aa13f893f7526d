namespace Swoonly.Engine;

/// <summary>Lets the person beside or above it speak with a voice.</summary>
public class Mouth : Component
{
    // A mouth that follows every sample only trembles.
    const float Shortest = 0.11f;
    const float Silence = 0.04f;

    float left;
    int sounds;

    /// <summary>Without one, the sound source on the same object.</summary>
    public SoundSource? Voice { get; set; }

    /// <summary>Whether the voice is this person's own.</summary>
    protected virtual bool IsSpeaking => true;

    protected override void OnFrame()
    {
        left -= Time.RealDelta;
        if (left > 0) return;
        left = Shortest;
        Show(IsSpeaking ? (Voice ?? Object.Get<SoundSource>())?.Level ?? 0 : 0);
    }

    protected override void OnDisabled() => Show(0);

    void Show(float loudness) => Object.GetAbove<Figure>()?.Speak(loudness < Silence ? -1 : loudness < 0.12f ? 0 : 1 + sounds++ % 2);
}
