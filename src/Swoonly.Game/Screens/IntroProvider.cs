namespace Swoonly.Game;

/// <summary>Plays a girl's introduction.</summary>
public sealed partial class IntroProvider : Component
{
    public void Init(Balance.GirlName girl) { }
}
