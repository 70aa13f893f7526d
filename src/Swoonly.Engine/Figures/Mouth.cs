namespace Swoonly.Engine;

/// <summary>
/// Moves a mouth with a voice: the image beside it goes through its shapes, or a person beside or above it speaks with her own.
/// </summary>
public sealed class Mouth : Component
{
    // A mouth that follows every sample only trembles.
    const float Shortest = 0.11f;
    const float Silence = 0.04f;

    float left;
    int sounds;

    /// <summary>Without one, the sound source on the same object.</summary>
    public SoundSource? Voice { get; set; }

    /// <summary>From closed to wide open.</summary>
    public Sprite[] Shapes { get; set; } = [];

    protected override void OnFrame()
    {
        left -= Time.RealDelta;
        if (left > 0) return;
        left = Shortest;
        Show((Voice ?? Object.Get<SoundSource>())?.Level ?? 0);
    }

    protected override void OnDisabled() => Show(0);

    void Show(float loudness)
    {
        var isSilent = loudness < Silence;
        if (Shapes.Length > 0)
        {
            // Speech is seldom louder than half.
            var open = isSilent ? 0 : Math.Clamp((int)MathF.Ceiling(loudness * 2 * (Shapes.Length - 1)), 1, Shapes.Length - 1);
            Object.Get<Image>()?.Sprite = Shapes[Math.Min(open, Shapes.Length - 1)];
            return;
        }
        Object.GetAbove<Figure>()?.Speak(isSilent ? -1 : loudness < 0.12f ? 0 : 1 + sounds++ % 2);
    }
}
