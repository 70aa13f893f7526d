namespace Swoonly.Engine;

public sealed class Clip { public string Name { get; init; } = ""; public float Length { get; init; } public static Clip Of(float[] samples, int channels, string name) => new() { Name = name }; }
public sealed class SoundSource : Component
{
    public Clip? Clip { get; set; }
    public float Volume { get; set; } = 1;
    public bool Loops { get; set; }
    public bool PlayOnShow { get; set; }
    public SoundGroup Group { get; set; } = SoundGroup.Effects;
    public void Play() { }
    public void PlayOnce(Clip clip, float volume = 1) { }
    public void Pause() { }
    public void Stop() { }
    public bool IsPlaying => false;
    public float Position { get; set; }
    public float Level => 0;
}
public sealed class SoundGroup { public static SoundGroup Master { get; } = new(); public static SoundGroup Effects { get; } = new(); public static SoundGroup Music { get; } = new(); public static SoundGroup Voice { get; } = new(); public float Decibels { get; set; } }
sealed class Mixer : IDisposable { public void Frame() { } public void SceneReplaced() { } public void Dispose() { } }
