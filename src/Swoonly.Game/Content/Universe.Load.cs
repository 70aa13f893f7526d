namespace Swoonly.Game;

/// <summary>The order in which content is read. Heavy sheets are read in slices, so that the title goes on moving.</summary>
public sealed partial class Universe
{
    static readonly string[] PerUniverse = ["Resources", "Gifts", "Hobbies", "Dates", "Jobs", "Stats", "Girls"];

    static bool loaded;

    /// <summary>The main universe and what exists once, a single time per run.</summary>
    public static IEnumerator InitFirst()
    {
        if (loaded) yield break;
        Log.Info($"[Universe] Loading {UNIVERSE_DATA_BUNDLE_NAME}");
        var request = GameState.AssetManager!.GetBundleAsync(UNIVERSE_DATA_BUNDLE_NAME, downloadWithoutPrompt: false);
        yield return request;
        if (request.AssetBundle is not { } gamedata)
        {
            Utilities.SendAnalytic(Utilities.AnalyticType.Exception, $"Fatal error, could not load {UNIVERSE_DATA_BUNDLE_NAME}");
            yield break;
        }
        // A second try begins anew, not on top of what the first one left.
        ClearSharedTables();
        MainUniverse = new UniverseData(UNIVERSE_ID_MAIN);
        CurrentUniverse = MainUniverse;
        yield return LoadUniverse(gamedata, MainUniverse);
        yield return LoadOutfits(gamedata);
        yield return LoadAchievements(gamedata);
        yield return LoadCredits(gamedata);
        yield return LoadTasks(gamedata);
        yield return LoadEvents(gamedata);
        loaded = MainUniverse.Girls.Count > 0;
    }

    /// <summary>Whether the content stands.</summary>
    public static bool IsLoaded => loaded;

    /// <summary>Makes the right universe current and builds its rows.</summary>
    public IEnumerator Init(Action? onSuccess)
    {
        yield return InitFirst();
        if (!loaded) yield break;
        CurrentUniverse = PES ? ParallelUniverse! : MainUniverse!;
        if (!PES)
            foreach (var contact in CellphoneGirls.Values) contact.ConvertSave();
        yield return LoadGiftIcons();
        yield return null;
        yield return LoadOutfitIcons();
        yield return null;
        yield return PopulateUniverseData();
        // A game without anybody in it looks as if all were lost.
        if (GirlList.Count == 0) yield break;
        yield return null;
        onSuccess?.Invoke();
        ListenerList.Living(ref currentUniverseChanged)?.Invoke(CurrentUniverse);
    }

    /// <summary>Reads a season's content; the switch into the season makes it current.</summary>
    public static IEnumerator InitPes(PesManager pes)
    {
        if (PES)
        {
            Log.Error("Tried to load a PES while in the PES.  Keeping the original PES loaded.");
            yield break;
        }
        if (pes.RootAssetBundleName is not { } name) throw new ArgumentException("the season names no bundle", "pesBundleName");
        var request = GameState.AssetManager!.GetBundleAsync(name, downloadWithoutPrompt: true);
        yield return request;
        if (request.AssetBundle is not { } gamedata)
        {
            ParallelUniverse = new UniverseData(UNIVERSE_ID_PES);
            Log.Error($"Failed to load PES bundle ({name})");
            yield break;
        }
        Dictionary<string, List<string[]>> sheets = [];
        yield return LoadPesData(pes, gamedata, s => sheets = s);
        yield return BuildParallelUniverse(pes, gamedata, sheets);
    }

    /// <summary>From a season's sheets, as they are or rewritten for the girls who were picked.</summary>
    public static IEnumerator BuildParallelUniverse(PesManager pes, Bundle gamedata, Dictionary<string, List<string[]>> sheets)
    {
        ParallelUniverse = new UniverseData(UNIVERSE_ID_PES);
        Goals.Clear();
        PesTutorial.Clear();
        LoadSmallSheets(sheets, gamedata, ParallelUniverse);
        yield return null;
        yield return LoadGirls(sheets["girlsData"], gamedata, ParallelUniverse);
        yield return LoadGoals(sheets["goalsData"], gamedata, ParallelUniverse, pes);
        yield return LoadPesTutorial(gamedata);
    }

    public static IEnumerator LoadUniverse(Bundle gamedata, UniverseData universe)
    {
        Dictionary<string, List<string[]>> sheets = [];
        yield return LoadData(gamedata, s => sheets = s);
        LoadSmallSheets(sheets, gamedata, universe);
        yield return null;
        yield return LoadGirls(sheets["girlsData"], gamedata, universe);
        yield return LoadCellphone(gamedata, universe);
    }

    public static IEnumerator LoadData(Bundle gameData, Action<Dictionary<string, List<string[]>>>? onDataLoaded) => ReadSheets(gameData, PerUniverse, onDataLoaded);

    public static IEnumerator LoadPesData(PesManager pes, Bundle paralleldata, Action<Dictionary<string, List<string[]>>>? onDataLoaded) =>
        ReadSheets(paralleldata, [.. PerUniverse, pes.GoalsVersion], onDataLoaded);

    // All are asked for before the first is parsed, so that their reading overlaps.
    static IEnumerator ReadSheets(Bundle bundle, string[] names, Action<Dictionary<string, List<string[]>>>? onDataLoaded)
    {
        string[] keys = ["resourceData", "giftData", "hobbiesData", "datesData", "jobsData", "statsData", "girlsData", "goalsData"];
        var requests = Array.ConvertAll(names, bundle.LoadAsync<string>);
        var sheets = new Dictionary<string, List<string[]>>();
        for (var i = 0; i < names.Length; i++)
        {
            yield return requests[i];
            if (requests[i].Asset == null) Log.Error($"[Universe] {bundle.Name} has no sheet \"{names[i]}\"");
            sheets[keys[i]] = FromCsv(requests[i].Asset ?? "");
        }
        onDataLoaded?.Invoke(sheets);
    }

    /// <summary>In this order: hobbies name resources, jobs name skills, profiles name all of them.</summary>
    static void LoadSmallSheets(Dictionary<string, List<string[]>> sheets, Bundle gamedata, UniverseData universe)
    {
        LoadResources(sheets["resourceData"], gamedata, universe);
        LoadGifts(sheets["giftData"], gamedata, universe);
        LoadHobbies(sheets["hobbiesData"], gamedata, universe);
        LoadDates(sheets["datesData"], gamedata, universe);
        LoadJobs(sheets["jobsData"], gamedata, universe);
        LoadStats(sheets["statsData"], gamedata, universe);
    }
}
