namespace Swoonly.Game;

/// <summary>
/// Prizes of a season that ended before they were claimed. Whatever the player had reached there comes home all the same, and he reads
/// once what it is and where it comes from.
/// </summary>
static class LatePrizes
{
    /// <summary>Nobody is asked every few seconds: who didn't answer is asked again with the next news.</summary>
    static readonly HashSet<int> asked = [];

    static Routine? telling;

    internal static void StartRun()
    {
        asked.Clear();
        telling = null;
    }

    /// <summary>The season may end while nobody plays it.</summary>
    /// <param name="season">Being played.</param>
    /// <param name="reached">A bit for each goal that could be claimed now.</param>
    /// <param name="claimed">The same for those that were.</param>
    internal static void Note(PesManager season, int reached, int claimed) => LateSeason.Change(season.IdNumber, late =>
    {
        late.Sheets = season.RootAssetBundleName ?? "";
        // What was reached once stays reached.
        late.Reached = (late.Reached | reached) & ~claimed;
    });

    internal static void ReadNews()
    {
        asked.Clear();
        FetchAll();
        Tell();
    }

    /// <summary>In seasons that go on the player claims his prizes himself.</summary>
    internal static void FetchAll()
    {
        var waiting = LateSeason.All.FindAll(static s => s.Reached != 0 && !asked.Contains(s.Id));
        if (waiting.Count > 0 && KorvaneIntegration.OnEventDataReady.Value is { } news) Utilities.CheckCachedServerTime(isKnown =>
        {
            if (!isKnown) return;
            var now = Utilities.ServerTimeWithOffset;
            var running = (news.EventData ?? []).Where(s => s.EndOfPES == 0 || now < SavedDate.FromBinary(s.EndOfPES)).Select(static s => s.Id).ToHashSet();
            foreach (var late in waiting)
                if (!running.Contains(late.Id) && asked.Add(late.Id)) Fetch(late.Id);
        });
    }

    /// <param name="season">Its number.</param>
    /// <param name="then">Runs when nothing is left there.</param>
    /// <param name="onRefused">Hears that the backend doesn't answer.</param>
    internal static void Fetch(int season, Action? then = null, Action? onRefused = null)
    {
        if (LateSeason.All.Find(s => s.Id == season) is not { Reached: not 0 and var reached })
        {
            then?.Invoke();
            return;
        }
        var id = $"pes{season}";
        var claimed = PlayerPrefs.GetInt(id + Goals.Claimed, ignorePes: true) | reached;
        KorvaneClient.UpdateEventBitmap(new() { EventId = id, Bitmap = claimed }, reply =>
        {
            if (!reply.Succeeded)
            {
                onRefused?.Invoke();
                return;
            }
            PlayerPrefs.SetInt(id + Goals.Claimed, claimed, ignorePes: true);
            LateSeason.Change(season, late =>
            {
                late.Reached = 0;
                late.Arrived.AddRange(reply.Given());
            });
            KorvaneIntegration.ConsumeKorvaneInventory();
            GameState.currentState?.QueueQuickSave();
            Tell();
            then?.Invoke();
        });
    }

    static void Tell()
    {
        if (!Universe.PES && telling is not { Done: false }) telling = GameState.currentState?.Run(TellInTurn());
    }

    static IEnumerator TellInTurn()
    {
        yield return Wait.Until(static () => PesManager.Initialized);
        foreach (var late in LateSeason.All.Where(static s => s.Arrived.Count > 0))
        {
            // It may be off the list.
            var season = PesManager.LoadedPES.Find(s => s.IdNumber == late.Id) ?? new(new() { Id = late.Id, AssetBundle = late.Sheets });
            if (!season.IsPesLoaded) yield return season.Load();
            if (!season.IsPesLoaded) continue;
            yield return Turn.Of(Speaker.Farewell);
            GameState.FindChild<PesRewards>("Popups/PES Rewards Popup")?.ShowArrived(season, SeasonPrize.Of(late.Arrived));
            LateSeason.Change(late.Id, static told => told.Arrived.Clear());
        }
    }
}
