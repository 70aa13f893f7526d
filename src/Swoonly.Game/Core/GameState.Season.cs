namespace Swoonly.Game;

/// <summary>The way between the main game and an event season.</summary>
public sealed partial class GameState
{
    /// <summary>Puts the season away and goes back to the main game.</summary>
    public void DisablePES()
    {
        if (!Universe.PES) return;
        if (KorvaneIntegration.IsTestDevice) ForgetStopwatch();
        StoreState(force: true);
        PlayerPrefs.Save();
        PesManager.ActivePES = null;
        Universe.PES = false;
        PrepareReset();
        Portal.Open();
    }
}
