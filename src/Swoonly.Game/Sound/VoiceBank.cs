namespace Swoonly.Game;

/// <summary>The lines of one speaker: recordings where there are any, syllables for the others.</summary>
sealed class VoiceBank(string name, Bundle? recorded)
{
    public string Name => name;

    public Clip? Find(string clip, Balance.GirlName girl, string text, string? face) =>
        recorded?.Load<Clip>(clip) ?? recorded?.Load<Clip>(VoiceLine.Short(clip)) ?? (text.Length > 0 ? Babble.Say(girl, text, face) : null);

    public void Close()
    {
        if (recorded != null) GameState.AssetManager?.UnloadBundle(recorded, unloadAllLoadedObjects: true);
    }
}
