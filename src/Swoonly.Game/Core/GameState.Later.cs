namespace Swoonly.Game;

// Event seasons hook in here.
public sealed partial class GameState
{
    public void CheckShowPESPromo() { }
}
