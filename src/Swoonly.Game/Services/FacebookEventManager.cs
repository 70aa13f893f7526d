namespace Swoonly.Game;

/// <summary>Events for the social network.</summary>
public sealed partial class FacebookEventManager : Component
{
    public static FacebookEventManager Instance => Scenes.Lasting<FacebookEventManager>("FacebookEventManager");

    public void QueueEvent(string name) { }
}
