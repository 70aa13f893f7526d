namespace Swoonly.Game;

/// <summary>A place that sounds all the time, such as the sea: as loud as the player wants effects, and still when he wants none.</summary>
public sealed class Ambience : Component
{
    protected override void OnFrame() => Object.Get<SoundSource>()?.Volume = Settings.EffectsVolume;
}
