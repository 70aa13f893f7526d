namespace Swoonly.Game;

/// <summary>Push messages.</summary>
public sealed partial class FirebaseClient : Component
{
    public static FirebaseClient Instance => Scenes.Lasting<FirebaseClient>("FirebaseClient");
}
