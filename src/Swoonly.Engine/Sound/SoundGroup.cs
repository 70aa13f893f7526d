namespace Swoonly.Engine;

/// <summary>A volume that many sounds share. Everything passes through <see cref="Master"/> as well.</summary>
public sealed class SoundGroup
{
    public const float Silent = -80;

    readonly int place;

    SoundGroup(int place) => this.place = place;

    public static SoundGroup Master { get; } = new(0);
    public static SoundGroup Effects { get; } = new(1);
    public static SoundGroup Music { get; } = new(2);
    public static SoundGroup Voice { get; } = new(3);
    internal const int Count = 4;

    /// <summary>From −80 (silent) to 0. Every host, and every scene that replaces another, begins at 0.</summary>
    public float Decibels
    {
        get => Host.Current.Mixer.Decibels[place];
        set => Host.Current.Mixer.Decibels[place] = Math.Clamp(value, Silent, 0);
    }

    internal float GainIn(Mixer mixer) => Gain(mixer.Decibels[place]) * (this == Master ? 1 : Gain(mixer.Decibels[0]));

    static float Gain(float decibels) => decibels <= Silent ? 0 : MathF.Pow(10, decibels / 20);

    /// <summary>Scene files write "Music" or "Voice".</summary>
    internal static SoundGroup? Named(string name) => name switch
    {
        nameof(Master) => Master,
        nameof(Effects) => Effects,
        nameof(Music) => Music,
        nameof(Voice) => Voice,
        _ => null,
    };
}
