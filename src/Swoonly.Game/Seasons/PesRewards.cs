namespace Swoonly.Game;

/// <summary>What the goals of a season give, and what of it the player owns. Works from outside the season.</summary>
public sealed class PesRewards : Component
{
    const float FirstEntry = 0.2f;
    const float NextEntry = 0.05f;
    const string GirlIcons = "universe/achievements";

    static readonly Dictionary<string, (string Key, string English)> Texts = new(StringComparer.OrdinalIgnoreCase)
    {
        ["girl"] = ("the_rest_pes_ui_17", "Event Girl: {0}!"),
        ["deluxewedding"] = ("the_rest_pes_ui_18", "{0}'s DX Wedding Outfit!"),
        ["valentine"] = ("the_rest_pes_ui_19", "{0}'s Valentine Outfit!"),
        ["animated"] = ("the_rest_pes_ui_20", "{0}'s Animated Outfit!"),
        ["bunnyoutfit"] = ("the_rest_pes_ui_21", "{0}'s Bunny Outfit!"),
        ["unique"] = ("the_rest_gifts_9", "{0}'s Unique Outfit!"),
        ["fantasy"] = ("season_fantasy_outfit", "{0}'s Fantasy Outfit!"),
    };

    SceneObject? _spinner;
    PesManager? _currentPes;
    SceneObject? _rootTransform;
    string? _explanation;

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
        if (!pes.IsPesLoaded || Entries is not { } list) return;
        var season = pes.GetLocalizedPesName();
        _explanation ??= _rootTransform!.Find<Text>("Dialog/Text")?.Value ?? "";
        _rootTransform!.Write("Dialog/Title", Translations.Format("the_rest_pes_ui_16", "{0} Rewards", season));
        _rootTransform!.Write("Dialog/Text", Translations.Format("the_rest_ticketbooth_24", _explanation, season));
        // Always anew: something may have been won since the last visit.
        list.DestroyChildren();
        _currentPes = pes;
        Show(loading: true);
        GameState.AssetManager!.GetBundle(pes.RootAssetBundleName!, downloadWithoutPrompt: true, bundle =>
        {
            // Another season may have been asked for meanwhile.
            if (Object.Exists && _currentPes == pes) OnBundleLoaded(pes, bundle);
        });
    }

    protected override void OnFrame()
    {
        SetRootTransform();
        if (_spinner != null) _spinner.Rotation -= 180 * Time.Delta;
    }

    void OnBundleLoaded(PesManager pes, Bundle? bundle)
    {
        if (Entries is not { } list) return;
        if (bundle == null)
        {
            _currentPes = null;
            if (_spinner != null) _spinner.Active = false;
            LoadFailure.Show(_rootTransform!.Find("Dialog"), () => Init(pes));
            return;
        }
        var goals = LoadGoals(pes, bundle);
        GameState.AssetManager!.UnloadBundle(bundle);
        list.DestroyChildren();
        var mustConsume = false;
        var number = 0;
        foreach (var goal in goals)
        {
            var isOwned = HasItem(goal);
            var isWaiting = ShouldConsumeInventory(pes, goal, isOwned);
            mustConsume |= isWaiting;
            if (TextOf(goal) is { } text) AddEntry(list, pes, goal, text, isOwned || isWaiting, number++);
        }
        // Rewards that the backend holds come to the player with this.
        if (mustConsume) KorvaneIntegration.ConsumeKorvaneInventory();
        if (list.Get<OnEnableEffect>() is { } effect) effect.MyEffects = [.. list.AllBelow<OnEnableEffectChild>()];
        Show(loading: false);
    }

    static IEnumerable<GoalModel> LoadGoals(PesManager pes, Bundle bundle)
    {
        if (bundle.Load<string>(pes.GoalsVersion) is { } sheet)
            return Universe.FromCsv(sheet).Skip(1).Select(row => new GoalModel(row, universe: null, pes.Id ?? "")).Where(static g => g.Id != 0).DistinctBy(static g => g.Id).OrderBy(static g => g.Id).ToArray();
        Log.Error($"[PesRewards] {bundle.Name} has no sheet \"{pes.GoalsVersion}\"");
        return [];
    }

    static bool HasItem(GoalModel goal)
    {
        if (goal.RewardType.Equals("ticket", StringComparison.OrdinalIgnoreCase)) return false;
        if (IsGirl(goal)) return HasGirl(goal);
        return !Goals.Outfits.TryGetValue(goal.RewardType, out var outfit) || HasOutfit(goal, outfit);
    }

    static bool IsGirl(GoalModel goal) => goal.RewardType.Equals("girl", StringComparison.OrdinalIgnoreCase);
    // Whom one meets in a season is not yet at home.
    static bool HasGirl(GoalModel goal) => Universe.PES ? KorvaneInventory.HasItem(goal.RewardAmount) : Girls.IsUnlocked(Who(goal));

    static bool HasOutfit(GoalModel goal, Requirement.OutfitType bit) =>
        Universe.PES ? Goals.HasOutfitInMainGame(goal.RewardAmount, (int)bit) : Girl.FindGirl(Who(goal))?.LifetimeOutfits.HasFlag(bit) == true;

    /// <summary>Claimed in the season, but not yet in the player's hands.</summary>
    static bool ShouldConsumeInventory(PesManager pes, GoalModel goal, bool isOwned) => !isOwned && (PlayerPrefs.GetInt(pes.Id + "Goals", ignorePes: true) & 1 << (goal.Id & 31)) != 0;

    static Balance.GirlName Who(GoalModel goal) => Enum.TryParse<Balance.GirlName>(goal.RewardAmount, ignoreCase: true, out var girl) ? girl : Balance.GirlName.Unknown;

    /// <returns>Null for what is worth something in the season only.</returns>
    static string? TextOf(GoalModel goal)
    {
        if (goal.RewardType.Equals("ticket", StringComparison.OrdinalIgnoreCase)) return Translations.Exclaim(Translations.Tickets(goal.Tickets));
        if (!Texts.TryGetValue(goal.RewardType, out var text)) return null;
        var girl = Who(goal);
        return Translations.Format(text.Key, text.English, girl == Balance.GirlName.Unknown ? goal.RewardAmount : Translations.TranslateGirlName(girl));
    }

    void AddEntry(SceneObject list, PesManager pes, GoalModel goal, string text, bool isDone, int number)
    {
        var entry = (IsGirl(goal) && GirlEntry != null ? GirlEntry : RewardEntry!).CopyTo(list);
        ShowIcon(entry, pes, goal);
        entry.Write("Text", text);
        entry.Show("Check", isDone);
        entry.Show("Disabled", !isDone);
        foreach (var effect in entry.AllBelow<OnEnableEffectChild>()) effect.Offset = number * NextEntry + FirstEntry;
    }

    static void ShowIcon(SceneObject entry, PesManager pes, GoalModel goal)
    {
        if (entry.Find<Image>("Icon") is not { } icon) return;
        if (!IsGirl(goal)) icon.Sprite = GameState.FindChild<Goals>("Goals")?.GetRewardIcon(pes, goal.RewardType);
        else GameState.AssetManager!.GetBundle(GirlIcons, downloadWithoutPrompt: true, bundle =>
        {
            if (bundle == null) return;
            if (icon.Exists) icon.Sprite = bundle.Load<Sprite>("achievements_" + goal.RewardAmount.ToLowerInvariant());
            GameState.AssetManager.UnloadBundle(bundle);
        });
    }

    void Show(bool loading)
    {
        LoadFailure.Hide(_rootTransform!.Find("Dialog"));
        if (_spinner != null) _spinner.Active = loading;
        Entries!.Active = !loading;
        _rootTransform.Active = true;
        Object.Active = true;
    }
}
