namespace Swoonly.Game;

// Promotions and event seasons hook in here.
public sealed partial class GameState
{
    void SetupPESUI() { }
    void OnEventDataReadyPES(BundleEventData? data) { }
    public void CheckShowPESPromo() { }
}
