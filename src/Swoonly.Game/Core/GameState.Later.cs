namespace Swoonly.Game;

// Event seasons hook in here.
public sealed partial class GameState
{
    void SetupPESUI() { }
    public void CheckShowPESPromo() { }
}
