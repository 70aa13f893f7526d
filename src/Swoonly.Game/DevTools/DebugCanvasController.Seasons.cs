namespace Swoonly.Game;

/// <summary>Seasons without waiting for their days.</summary>
public sealed partial class DebugCanvasController
{
    const string TestDuration = "testFuzzyPesDurationMinutes";

    static readonly (string Label, string Bundle, int Number)[] TestSeasons =
    [
        ("Init Beach Bash: Nixie", "pes/beachbash", 28),
        ("Init High Fantasy: Zugorra", "universe/pes/highfantasy_zugorra", 59),
        ("Init Wild West: Dakota", "universe/pes/wildwest_dakota", 57),
        ("Init Time Warp: Polly", "universe/pes/timewarp_polly", 55),
        ("Init Fuzzy: Ginger & Wasabi", GameState.BoughtSeasonBundle, GameState.BoughtSeason),
    ];

    static readonly string[] Eras = ["Stone Age", "Dark Ages", "Feudal Japan", "The 90's"];

    void CreatePESPanel(SceneObject menu)
    {
        var panel = AddPanel(menu, "PES", "PES");
        AddGridLayout(panel, SmallCell);
        if (Universe.PES && PesManager.ActivePES is { IdNumber: not 0 } season) MakeDebugButton(panel, "Reset " + season.Name, () => { DisablePanel(); State?.ResetActivePES(); });
        foreach (var (label, bundle, number) in TestSeasons)
            if (GameState.AssetManager?.IsInManifest(bundle) == true) MakeDebugButton(panel, label, () => LoadTestPes(bundle, number));
        MakeDebugButton(panel, "Fuzzy: Clear and Check Prefs", ClearBoughtSeason);
        MakeDebugButton(panel, "Fuzzy PES: Clear Start Time", GameState.ForgetBoughtSeasonStart);
        MakeDebugButton(panel, "Fuzzy Store PES: 30 Sec", static () => PlayerPrefs.SetFloat(TestDuration, 0.5f, ignorePes: true));
        MakeDebugButton(panel, "Fuzzy Store PES: 5 min", static () => PlayerPrefs.SetFloat(TestDuration, 5, ignorePes: true));
        MakeDebugButton(panel, "Fuzzy Store PES: Clear Duration", static () => PlayerPrefs.DeleteKey(TestDuration, ignorePes: true));
        if (!Universe.PES || PesManager.ActivePES?.IsTimeWarp != true) return;
        for (var era = 0; era < Eras.Length; era++)
        {
            var timeline = era;
            MakeDebugButton(panel, "Time Warp: " + Eras[era], () =>
            {
                State?.SetTimeCrystals(0);
                State?.Object.Find<TimeWarp>("Time Warp")?.DebugTimeLineSwitch(timeline);
            });
        }
    }

    public void LoadTestPes(string pesAssetBundle, int pesIdNumber) => LoadTestPes(new() { [pesAssetBundle] = pesIdNumber });

    /// <summary>As if the backend had announced them.</summary>
    /// <param name="pesEvents">The bundle and the number of each season.</param>
    public void LoadTestPes(Dictionary<string, int> pesEvents)
    {
        State?.ForgetPESPopups();
        GameState.ResetShownPromo();
        EventDataResolver.ClearState();
        KorvaneIntegration.OnEventDataReady.Value = (KorvaneIntegration.OnEventDataReady.Value ?? new()).WithDebugPES(pesEvents);
        DisablePanel();
    }

    void ClearBoughtSeason()
    {
        var before = PlayerPrefs.GetPesKeys(GameState.BoughtSeason).Count;
        GameState.ResetPesById(GameState.BoughtSeason);
        var left = PlayerPrefs.GetPesKeys(GameState.BoughtSeason);
        Log.Info($"[FUZZY] Initial Prefs: {before} After Deletion: {left.Count}");
        DisablePanel();
        FeedbackPopup.Tell(left.Count == 0 ? "All Fuzzy Data Cleared!" : "Data Not Cleared!", string.Join(", ", left.Select(static entry => entry.Key)));
    }
}
