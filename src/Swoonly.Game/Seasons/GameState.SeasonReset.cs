namespace Swoonly.Game;

/// <summary>Beginning a season anew.</summary>
public sealed partial class GameState
{
    /// <summary>The season being played, from its first day on.</summary>
    public void ResetActivePES()
    {
        if (!Universe.PES || PesManager.ActivePES is not { IdNumber: not 0 } season) return;
        LeaveSeason();
        PlayerPrefs.DeletePesKeys(season.IdNumber);
        Run(SwitchToPes(season));
    }

    /// <summary>A season that nobody plays at the moment.</summary>
    public static void ResetPesById(int pesId)
    {
        Log.Info($"Resetting Pes Id: {pesId}");
        PlayerPrefs.DeletePesKeys(pesId);
    }
}
