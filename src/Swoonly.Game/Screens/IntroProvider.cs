namespace Swoonly.Game;

/// <summary>Plays a girl's introduction.</summary>
public sealed partial class IntroProvider : Component
{
    /// <summary>Whether there is a scene for her.</summary>
    public bool CanPlay(Girl girl) => false;
    public void Init(Balance.GirlName girl) { }
    public bool LaunchOutro() => false;
    public void Skip() { }
}
