namespace Swoonly.Game;

/// <summary>For what sounds by itself, such as the sea or a bell: as loud as the player wants effects, and still when he wants none.</summary>
public sealed class EffectVolume : Component
{
    protected override void OnFrame() => Object.Get<SoundSource>()?.Volume = Settings.EffectsVolume;
}
