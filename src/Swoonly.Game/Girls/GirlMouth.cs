namespace Swoonly.Game;

/// <summary>Stands still while the guide talks: everybody shares one voice source.</summary>
public sealed class GirlMouth : Mouth
{
    protected override bool IsSpeaking => GameState.Voiceover?.Speaker == Girls.CurrentGirl?.GirlName;
}
