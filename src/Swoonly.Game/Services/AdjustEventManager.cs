namespace Swoonly.Game;

/// <summary>Attribution events.</summary>
public sealed partial class AdjustEventManager : Component
{
    public static AdjustEventManager Instance => Scenes.Lasting<AdjustEventManager>("AdjustEventManager");

    public void QueueEvent(string name) { }
    public void QueueGirlUnlock(Balance.GirlName girl) { }
    public void QueueGirlLover(Balance.GirlName girl) { }
}
