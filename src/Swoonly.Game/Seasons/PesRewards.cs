namespace Swoonly.Game;

/// <summary>What the goals of a season give, and what of it the player owns. Works from outside the season.</summary>
public sealed class PesRewards : Component
{
    const float FirstEntry = 0.2f;
    const float NextEntry = 0.05f;

    // Heights on the canvas.
    const float AroundPrizes = 312;
    const float Row = 208;
    const float GirlRow = 512;

    SceneObject? _spinner;
    PesManager? _currentPes;
    SceneObject? _rootTransform;

    /// <summary>Copied for every reward.</summary>
    public SceneObject? RewardEntry { get; set; }

    /// <summary>The same for a girl, and larger.</summary>
    public SceneObject? GirlEntry { get; set; }

    SceneObject? Entries => _rootTransform?.Find("Dialog/Rewards");

    public void SetRootTransform()
    {
        _rootTransform ??= Object.Find("Parent");
        _spinner ??= _rootTransform?.Find("Dialog/Loading");
    }

    public void Init(PesManager pes)
    {
        SetRootTransform();
        if (!pes.IsPesLoaded || Entries == null) return;
        Title(pes, static season => Translations.Format("the_rest_ticketbooth_24", "Prizes to keep from {0}:", season));
        Show(loading: true);
        GameState.AssetManager!.GetBundle(pes.RootAssetBundleName!, downloadWithoutPrompt: true, bundle =>
        {
            // Another season may have been asked for meanwhile.
            if (Object.Exists && _currentPes == pes) OnBundleLoaded(pes, bundle);
        });
    }

    /// <summary>What the player had won in a season and not fetched.</summary>
    internal void ShowArrived(PesManager pes, IReadOnlyList<SeasonPrize> prizes)
    {
        SetRootTransform();
        Title(pes, static season => Translations.Format("season_late_prizes", "{0} is over, and this has followed you home:", season));
        List(pes, [.. prizes.Select(static prize => (prize, true))]);
        if (prizes.Any(static p => Goals.Outfits.ContainsKey(p.Kind))) Utilities.TellWhereOutfitsAre();
    }

    protected override void OnFrame()
    {
        SetRootTransform();
        LoadingIndicator.Turn(_spinner);
    }

    /// <summary>Always anew: something may have been won since the last visit.</summary>
    void Title(PesManager pes, Func<string, string> explanation)
    {
        _currentPes = pes;
        Entries!.DestroyChildren();
        _rootTransform!.Write("Dialog/Title", () => Translations.Format("the_rest_pes_ui_16", "{0} Rewards", pes.GetLocalizedPesName()));
        _rootTransform!.Write("Dialog/Text", () => explanation(pes.GetLocalizedPesName()));
    }

    void OnBundleLoaded(PesManager pes, Bundle? bundle)
    {
        if (bundle == null)
        {
            _currentPes = null;
            _spinner?.Active = false;
            LoadFailure.Show(_rootTransform!.Find("Dialog"), () => Init(pes));
            return;
        }
        var goals = LoadGoals(pes, bundle);
        GameState.AssetManager!.UnloadBundle(bundle);
        var claimed = Goals.ClaimedIn(pes);
        var prizes = goals.Select(goal => (Prize: SeasonPrize.Of(goal), IsClaimed: Goals.IsClaimed(goal.Id, claimed))).Where(static p => p.Prize.IsKept)
            .Select(static p => (p.Prize, p.IsClaimed, IsOwned: HasItem(p.Prize))).ToArray();
        // Rewards that the backend holds come to the player with this.
        if (Array.Exists(prizes, static p => p.IsClaimed && !p.IsOwned)) KorvaneIntegration.ConsumeKorvaneInventory();
        List(pes, Array.ConvertAll(prizes, static p => (p.Prize, p.IsOwned || p.IsClaimed)));
    }

    static IEnumerable<GoalModel> LoadGoals(PesManager pes, Bundle bundle)
    {
        if (bundle.Load<string>(pes.GoalsVersion) is { } sheet)
            return Universe.FromCsv(sheet).Skip(1).Select(row => new GoalModel(row, universe: null, pes.Id ?? "")).Where(static g => g.Id != 0).DistinctBy(static g => g.Id).OrderBy(static g => g.Id).ToArray();
        Log.Error($"[PesRewards] {bundle.Name} has no sheet \"{pes.GoalsVersion}\"");
        return [];
    }

    static bool HasItem(SeasonPrize prize)
    {
        if (prize.IsTicket) return false;
        // Whom one meets in a season is not yet at home.
        if (prize.IsGirl) return Universe.PES ? KorvaneInventory.HasItem(prize.What) : Girls.IsUnlocked(prize.Who);
        var outfit = Goals.Outfits[prize.Kind];
        return Universe.PES ? Goals.HasOutfitInMainGame(prize.What, (int)outfit) : Girl.FindGirl(prize.Who)?.LifetimeOutfits.HasFlag(outfit) == true;
    }

    void List(PesManager pes, (SeasonPrize Prize, bool IsDone)[] prizes)
    {
        if (Entries is not { } list) return;
        list.DestroyChildren();
        foreach (var (number, (prize, isDone)) in prizes.Index()) AddEntry(list, pes, prize, isDone, number);
        var hasGirl = prizes is [.., { Prize.IsGirl: true }];
        list.Get<Grid>()?.LastFills = hasGirl;
        // Somebody who missed one prize gets a small sheet.
        var rows = (prizes.Length - (hasGirl ? 1 : 0) + 1) / 2;
        _rootTransform!.Find("Dialog")!.Height = AroundPrizes + rows * Row + (hasGirl ? GirlRow : 0);
        list.Get<OnEnableEffect>()?.MyEffects = [.. list.AllBelow<OnEnableEffectChild>()];
        Show(loading: false);
    }

    void AddEntry(SceneObject list, PesManager pes, SeasonPrize prize, bool isDone, int number)
    {
        var entry = (prize.IsGirl && GirlEntry != null ? GirlEntry : RewardEntry!).CopyTo(list);
        ShowIcon(entry, pes, prize);
        entry.Write("Text", () => prize.Text);
        entry.Show("Check", isDone);
        entry.Show("Disabled", !isDone);
        foreach (var effect in entry.AllBelow<OnEnableEffectChild>()) effect.Offset = number * NextEntry + FirstEntry;
    }

    static void ShowIcon(SceneObject entry, PesManager pes, SeasonPrize prize)
    {
        if (entry.Find<Image>("Icon") is not { } icon) return;
        if (!prize.IsGirl) icon.Sprite = GameState.FindChild<Goals>("Goals")?.GetRewardIcon(pes, prize.Kind);
        else Achievements.ShowGirl(icon, prize.What);
    }

    void Show(bool loading)
    {
        LoadFailure.Hide(_rootTransform!.Find("Dialog"));
        _spinner?.Active = loading;
        Entries!.Active = !loading;
        _rootTransform.Active = true;
        Object.Active = true;
    }
}
