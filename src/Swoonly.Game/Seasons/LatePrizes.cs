namespace Swoonly.Game;

/// <summary>Prizes of a season that ended while its player was somewhere else. What he had reached there comes home all the same.</summary>
static class LatePrizes
{
    /// <summary>In the save of each season. It ends like the claimed goals, which outlive their season.</summary>
    internal const string Reached = "Reached" + Goals.Claimed;

    internal static string[] Notes => [.. PlayerPrefs.All.Keys.Where(static k => k.StartsWith("pes", StringComparison.Ordinal) && k.EndsWith(Reached, StringComparison.Ordinal))];

    /// <param name="seasons">What the backend announces now.</param>
    internal static void Claim(PESData[] seasons)
    {
        var now = Utilities.ServerTimeWithOffset;
        var running = seasons.Select(static s => new PesManager(s)).Where(s => s.EndTime == default || now < s.EndTime).Select(static s => s.Id).ToHashSet();
        foreach (var note in Notes)
            if (note[..^Reached.Length] is var season && !running.Contains(season)) Claim(season, PlayerPrefs.GetInt(note, ignorePes: true));
    }

    static void Claim(string season, int reached)
    {
        if ((reached & ~PlayerPrefs.GetInt(season + Goals.Claimed, ignorePes: true)) == 0)
        {
            PlayerPrefs.DeleteKey(season + Reached, ignorePes: true);
            return;
        }
        KorvaneClient.UpdateEventBitmap(new() { EventId = season, Bitmap = reached }, reply =>
        {
            // Without an answer the next news ask again.
            if (!reply.Succeeded) return;
            PlayerPrefs.SetInt(season + Goals.Claimed, reached, ignorePes: true);
            PlayerPrefs.DeleteKey(season + Reached, ignorePes: true);
            KorvaneIntegration.ConsumeKorvaneInventory();
        });
    }
}
