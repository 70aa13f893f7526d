namespace Swoonly.Game;

// The cloud session, promotions and event seasons hook in here.
public sealed partial class GameState
{
    void CheckSave(bool loaded) { }
    void LogQNLId(LoginResponse? login) { }
    void CloudSave(bool force) { }
    void SetupPESUI() { }
    void OnEventDataReadySales(BundleEventData? data) { }
    void OnEventDataReadyPES(BundleEventData? data) { }
    public void LaunchPromotion() { }
    public void CheckShowPESPromo() { }
    public void DisablePES() { }
}
