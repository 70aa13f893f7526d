namespace Swoonly.Trials;

/// <summary>A game worth losing: something of every kind that a player can own, in a folder that trials copy.</summary>
static class Treasure
{
    const string Maker = "ca.quenlow.swoonly.";

    /// <returns>What lies in the folder now.</returns>
    public static Belongings Bury(string folder)
    {
        using (var visit = new Visit(folder))
        {
            foreach (var item in new[] { "android.vaviduvev", "android.kaiju", "android.ticket150", "pes.outfit.dadivebunny" }) LocalBackend.Current!.Book(Maker + item);
            (PlayerResources.Cash, PlayerResources.Diamonds, PlayerResources.HeartCount) = (1e9, 787, 10_025);
            FreeTime.SetPurchasedTime(7);
            GameState.PurchasedMultiplier = 4;
            KorvaneIntegration.ConsumeKorvaneInventory();
            visit.Pass(TimeSpan.FromSeconds(2));
            foreach (var slot in new[] { "save1", "save2" }) LoadSave.KorvaneExportToSlot(slot, notify: false);
            visit.Pass(TimeSpan.FromSeconds(1));
            // Twice: the spare holds the same then.
            GameState.currentState!.SaveNow();
            GameState.currentState.SaveNow();
        }
        using var again = new Visit(folder);
        var owned = Belongings.Of(again);
        // Trials of a game that owns nothing would always end well.
        if (owned.Amounts["tickets"] < 150 || !owned.Things.Contains("purchase vaviduvev") || owned.Things.Count(static t => t.StartsWith("save", StringComparison.Ordinal)) < 2)
            throw new InvalidOperationException($"the treasure is not whole: {string.Join(", ", owned.Things)}");
        return owned;
    }

    public static void Copy(string from, string to)
    {
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }
    }
}
