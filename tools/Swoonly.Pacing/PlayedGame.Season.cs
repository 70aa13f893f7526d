namespace Swoonly.Pacing;

/// <summary>An event season: its own sheets and money, goals in a row, and four eras if it is a time warp.</summary>
public sealed partial class PlayedGame
{
    /// <summary>What a season's gilding costs, in its own money.</summary>
    public static int GildCost => Universe.PES ? HobbyGild.HobbyGildCost : Store2.HobbyGildCost;

    static bool IsTimeWarp => PesManager.ActivePES?.IsTimeWarp == true;

    /// <summary>When each goal was reached.</summary>
    public List<double> Claimed { get; } = [];

    /// <summary>When each era was left; the last one is the end of the warp.</summary>
    public List<double> Jumps { get; } = [];

    /// <summary>What a season's player works for besides the girls.</summary>
    public GirlModel.GirlRequirement? NextGoal => Universe.PES ? Universe.Goals.Values.OrderBy(static g => g.Id).Skip(Claimed.Count).Select(static g => (GirlModel.GirlRequirement?)g.Needed).FirstOrDefault() : null;

    void EnterSeason(string bundle, string[]? party)
    {
        host.Finish(PesManager.LoadPes([new() { Id = 90, AssetBundle = bundle }]));
        if (PesManager.LoadedPES is not [var season]) throw new InvalidOperationException($"{bundle} does not load");
        if (season.PesSystemMode == PesManager.PesSystem.Classic) host.Finish(Universe.InitPes(season));
        else
        {
            Bundle? root = null;
            GameState.AssetManager!.GetBundle(bundle, downloadWithoutPrompt: true, b => root = b);
            host.Until(() => root != null);
            Dictionary<string, List<string[]>> sheets = [];
            host.Finish(Universe.LoadPesData(season, root!, s => sheets = s));
            // Without a party the first ones come along.
            var forced = season.PlayerChoiceForcedPartyMembers;
            party ??= [.. PesPartySelectionFlow.Offered(sheets["statsData"], forced).Take(PesPartySelectionFlow.Places(sheets["girlsData"]) - forced.Length)];
            PesDataModifier.ModifyPlayerChoiceData(season, new() { Names = [.. party, .. forced] }, sheets);
            host.Finish(Universe.BuildParallelUniverse(season, root!, sheets));
        }
        (PesManager.ActivePES, Universe.PES) = (season, true);
        Universe.CurrentUniverse = Universe.ParallelUniverse!;
    }

    /// <summary>Goals are claimed in their order, as soon as somebody looks.</summary>
    public void ClaimGoals()
    {
        var goals = Universe.Goals.Values.OrderBy(static g => g.Id).ToArray();
        while (Claimed.Count < goals.Length)
        {
            var goal = goals[Claimed.Count];
            goal.InitGoal();
            if (goal.Requirement?.UpdateRequirement() != true) return;
            Claimed.Add(Now);
            if (double.TryParse(goal.RewardAmount, CultureInfo.InvariantCulture, out var amount)) Goals.GrantNumber(goal.RewardType.ToLowerInvariant(), amount, "");
            Settle();
        }
        if (!IsTimeWarp || Jumps.Count == 4) Ended ??= Now;
    }

    /// <summary>Leaves an era as soon as the crystals are there.</summary>
    public void Travel()
    {
        if (!IsTimeWarp || Jumps.Count == 4) return;
        var era = GameState.Timeline.Value;
        var cost = TimeWarp.CrystalsPerLevel[era];
        if (state.TimeCrystals < cost) return;
        Jumps.Add(Now);
        if (era == 3) return;
        var left = state.TimeCrystals - cost;
        Girl[] girls = [.. Universe.GirlList.Values];
        state.StoreState(force: true);
        state.PrepareReset();
        PlayerPrefs.SetInt("GameStateTimeline", era + 1);
        PlayerPrefs.SetInt("GameStateTimeCrystalCount", left);
        foreach (var key in new[] { "GameStateHobbies", "GirlsUnlocked", "GameStateMoney", "GameStateDate" }) PlayerPrefs.DeleteKey(key);
        for (var i = 0; i < Skills.SkillLevel.Length; i++) PlayerPrefs.DeleteKey($"Skill{i}");
        foreach (var girl in girls) girl.ClearState(keepClothing: true);
        foreach (var hobby in Hobbies) hobby.ClearState(keepGilding: true);
        foreach (var job in Jobs) job.ClearState(keepGilding: true);
        foreach (var girl in girls.Where(g => g.Data.Id <= era + 2)) PlayerPrefs.SetLong($"Girl{girl.SaveKey}Hearts", 1);
        PlayerPrefs.Save();
        state.Object.Destroy();
        Begin();
    }
}
