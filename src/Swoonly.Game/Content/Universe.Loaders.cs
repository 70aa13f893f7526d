namespace Swoonly.Game;

/// <summary>
/// From rows to models. A bad row is reported with its sheet and number and left out; of two rows with the same id the first stays.
/// </summary>
public sealed partial class Universe
{
    static readonly short[] DroppedAchievements = [720, 739, 779];

    /// <summary>The title goes on moving between two of them.</summary>
    static readonly TimeSpan LongestStep = TimeSpan.FromMilliseconds(30);

    static (string Sheet, int First, List<string[]>? Group)? reading;

    public static void LoadResources(List<string[]> rows, Bundle? gamedata, UniverseData universe)
    {
        Fill("Resources", rows, universe.Resources, static r => new ResourceModel(r), static m => m.Id);
        foreach (var resource in universe.Resources.Values) universe.StringToResource.TryAdd(resource.Name, resource);
        Log.Info($"Loaded {universe.Resources.Count} resources from .csv");
    }

    public static void LoadGifts(List<string[]> rows, Bundle? gamedata, UniverseData universe) =>
        Fill("Gifts", rows, universe.Gifts, r => new GiftModel(r, rows[0]), static m => m.Id);

    public static void LoadHobbies(List<string[]> rows, Bundle? gamedata, UniverseData universe)
    {
        Fill("Hobbies", rows, universe.Hobbies, r => new HobbyModel(universe, r), static m => m.Id);
        Log.Info($"Loaded {universe.Hobbies.Count} hobbies from .csv");
    }

    public static void LoadDates(List<string[]> rows, Bundle? gamedata, UniverseData universe)
    {
        Fill("Dates", rows, universe.Dates, static r => new DateModel(r), static m => m.Id);
        Log.Info($"Loaded {universe.Dates.Count} dates from .csv");
    }

    public static void LoadJobs(List<string[]> rows, Bundle? gamedata, UniverseData universe)
    {
        for (var i = 1; i < rows.Count;)
        {
            var first = i++;
            while (i < rows.Count && rows[i].ElementAtOrDefault(1) is "") i++;
            var group = rows[first..i];
            Add("Jobs", first, universe.Jobs, () => new JobModel(universe, group), static m => m.Id, group: group);
        }
        Log.Info($"Loaded {universe.Jobs.Count} jobs from .csv");
    }

    public static void LoadStats(List<string[]> rows, Bundle? gamedata, UniverseData universe)
    {
        Fill("Stats", rows, universe.Stats, r => new StatsModel(universe, r), static m => m.Id);
        Log.Info($"Loaded {universe.Stats.Count} stats from .csv");
    }

    public static IEnumerator LoadGirls(List<string[]> girlsData, Bundle? gamedata, UniverseData universe)
    {
        var slice = new WorkSlice(LongestStep);
        for (var i = 1; i < girlsData.Count;)
        {
            var first = i++;
            // A level is named by its number or its hearts, so that an empty cell costs this one and not all above it.
            while (i < girlsData.Count && girlsData[i] is [_, "", _, _, var level, var hearts, ..] && level + hearts != "") i++;
            var group = girlsData[first..i];
            while (group.Count < (int)Girl.LoveLevel.Lover) group.Add([]);
            Add("Girls", first, universe.Girls, () => group[0][0] == nameof(Balance.GirlName.RUravizuru) ? new VEzaraModel(gamedata, universe, group) : new GirlModel(gamedata, universe, group), static m => m.Id, group: group);
            // Repeated headings and blank rows between two girls.
            while (i < girlsData.Count && (girlsData[i][0] == "Name" || girlsData[i].ElementAtOrDefault(1) is null or "")) i++;
            if (!slice.IsOver) continue;
            yield return null;
            slice.Begin();
        }
        Log.Info($"Loaded {universe.Girls.Count} girls from .csv");
    }

    public static IEnumerator LoadCellphone(Bundle gamedata, UniverseData universe)
    {
        var request = gamedata.LoadAsync<string>("Cellphone");
        yield return request;
        if (request.Asset == null)
        {
            Log.Warning($"No cellphone asset for {gamedata.Name}");
            yield break;
        }
        var slice = new WorkSlice(LongestStep);
        var rows = FromCsv(request.Asset);
        for (var i = 1; i < rows.Count; i++)
        {
            if (rows[i][0].Length == 0) continue;
            var row = rows[i];
            Add("Cellphone", i, universe.CellphoneGirls, () => new PhoneModel(gamedata, row), static m => m.Id);
            if (!slice.IsOver) continue;
            yield return null;
            slice.Begin();
        }
        Log.Info($"Loaded {universe.CellphoneGirls.Count} cellphone characters from .csv");
    }

    public static IEnumerator LoadOutfits(Bundle gamedata) =>
        LoadSheet(gamedata, "Outfits", static rows => Fill("Outfits", rows, Outfits, static r => new OutfitModel(r), static m => m.Id));

    public static IEnumerator LoadAchievements(Bundle gamedata) => LoadSheet(gamedata, "Achievements", static rows =>
    {
        for (var i = 1; i < rows.Count; i++)
        {
            var row = rows[i];
            if (row[0].Length > 0)
                Add("Achievements", i, Achievements, () => new AchievementModel(row), static m => m.Target < 0 || DroppedAchievements.Contains(m.Id) ? (short)0 : m.Id);
        }
        Log.Info($"Loaded {Achievements.Count} achievements from .csv");
    });

    public static IEnumerator LoadCredits(Bundle gamedata) => LoadSheet(gamedata, "Credits", static rows =>
    {
        List<string>? names = null;
        foreach (var row in rows.Skip(1))
        {
            if (row is [{ Length: > 0 } category, { Length: > 0 }, var sprite, { Length: > 0 } platforms, ..])
            {
                names = null;
                if (!IsCorrectPlatform(platforms)) continue;
                names = [];
                Credits.Add(new CreditsModel(category, names, sprite));
            }
            if (row.Length > 1) names?.Add(row[1]);
        }
    });

    public static IEnumerator LoadTasks(Bundle ltedata) => LoadSheet(ltedata, "LTE_Tasks", static rows =>
    {
        // Task 0 is a real one: the epic task of every event.
        for (var i = 1; i < rows.Count; i++)
        {
            var row = rows[i];
            Add("LTE_Tasks", i, Tasks, () => new TaskData(row), static m => (short)m.TaskID, keepsZero: true);
        }
        Log.Info($"Loaded {Tasks.Count} tasks from .csv");
    });

    public static IEnumerator LoadEvents(Bundle ltedata) => LoadSheet(ltedata, "Mobile LTE_Events", static rows =>
    {
        for (var i = 1; i < rows.Count;)
        {
            var first = i++;
            if (rows[first][0].Length == 0) continue;
            while (i < rows.Count && rows[i][0].Length == 0) i++;
            var group = rows[first..i];
            Add("Mobile LTE_Events", first, Events, () => ReadEvent(group), static m => m.EventID, keepsZero: true, group);
        }
        foreach (var apart in Events.Values.Where(static e => e.EventDuration == default)) CloseGap(apart);
        Log.Info($"Loaded {Events.Count} events from .csv");
    });

    /// <summary>An event without days of its own is none of the calendar's: its neighbours follow each other.</summary>
    static void CloseGap(EventData apart)
    {
        if (Events.TryGetValue(apart.PreviousEventID, out var before)) before.NextEventID = apart.NextEventID;
        if (Events.TryGetValue(apart.NextEventID, out var after)) after.PreviousEventID = apart.PreviousEventID;
    }

    static EventData ReadEvent(List<string[]> rows)
    {
        var types = new List<TaskManager.EventRewardType>();
        var amounts = new List<long>();
        foreach (var row in rows)
        {
            if (row.ElementAtOrDefault(10) is { Length: > 0 }) types.Add(row.Member<TaskManager.EventRewardType>(10));
            if (row.ElementAtOrDefault(11) is { Length: > 0 }) amounts.Add(row.Long(11));
        }
        var read = new EventData(rows[0], types, amounts);
        read.Validate();
        return read;
    }

    public static IEnumerator LoadGoals(List<string[]> goalsData, Bundle? gamedata, UniverseData universe, PesManager pes)
    {
        Fill("Goals", goalsData, Goals, r => new GoalModel(r, universe, pes.Id ?? ""), static m => m.Id);
        Log.Info($"Loaded {Goals.Count} goals from .csv");
        yield return null;
    }

    public static IEnumerator LoadPesTutorial(Bundle gamedata) => LoadSheet(gamedata, "Tutorial", static rows =>
    {
        for (var i = 1; i < rows.Count; i++)
        {
            var row = rows[i];
            var isLast = i == rows.Count - 1;
            Guard("Tutorial", i, () => PesTutorial.Add(new TutorialStep(row.Int(1), row[2], row[3], new(row[4], $"{row[0]}_{row[1]}{(isLast ? "_" + row[3] : "")}"))));
        }
        Log.Info($"Loaded {PesTutorial.Count} lines from .csv");
    });

    static IEnumerator LoadSheet(Bundle bundle, string name, Action<List<string[]>> read)
    {
        var request = bundle.LoadAsync<string>(name);
        yield return request;
        if (request.Asset == null) Log.Error($"[Universe] {bundle.Name} has no sheet \"{name}\"");
        else read(FromCsv(request.Asset));
    }

    static void Fill<T>(string sheet, List<string[]> rows, Dictionary<short, T> table, Func<string[], T> build, Func<T, short> id)
    {
        for (var i = 1; i < rows.Count; i++)
        {
            var row = rows[i];
            Add(sheet, i, table, () => build(row), id);
        }
    }

    static void Add<T>(string sheet, int row, Dictionary<short, T> table, Func<T> build, Func<T, short> id, bool keepsZero = false, List<string[]>? group = null) => Guard(sheet, row, () =>
    {
        var model = build();
        if (id(model) < 0 || (id(model) == 0 && !keepsZero)) return;
        if (!table.TryAdd(id(model), model)) throw new SheetException($"id {id(model)} is there already");
    }, group);

    /// <summary>Where the row that is being read stands, as an editor shows it; empty for rows that come from no sheet.</summary>
    internal static string PlaceOf(string[] row) =>
        reading is var (sheet, first, group) ? $"[Universe] {sheet}.csv, line {first + 1 + Math.Max(0, group?.IndexOf(row) ?? 0)}: " : "";

    /// <param name="sheet">Its name.</param>
    /// <param name="row">Number of the first row; the heading is 0.</param>
    /// <param name="read">Builds the model.</param>
    /// <param name="group">All rows of a model that has several.</param>
    static void Guard(string sheet, int row, Action read, List<string[]>? group = null)
    {
        reading = (sheet, row, group);
        try
        {
            read();
        }
        catch (Exception e) when (e is SheetException or FormatException or OverflowException or IndexOutOfRangeException or ArgumentException)
        {
            Log.Error(PlaceOf((e as SheetException)?.Row ?? []) + e.Message);
        }
        finally
        {
            reading = null;
        }
    }
}
