namespace Swoonly.Game;

/// <summary>A season's goals: a row of rewards that are claimed one after the other. The last one brings a girl home.</summary>
public sealed partial class Goals : Component
{
    internal const string Claimed = "Goals";
    const string Reached = "GoalsReached";
    const string Badge = "Bottom UI/GoalsBTN/Notification";

    readonly List<short> _goals = [];
    int _korvaneRewards;
    int _selectedGoal;
    SceneObject? _spinner;
    bool _hasInitializedGoals;
    GoalModel? _pendingClaim;

    /// <summary>A bit for each that was reached in another age, also before its turn: the jump takes hearts and money, but no prize.</summary>
    int _reachedBefore;

    static PesManager? Season => PesManager.ActivePES;

    public bool HasGoal(int id) => IsClaimed(id, PlayerPrefs.GetInt(Claimed));

    /// <summary>The season has been won.</summary>
    public static bool AreAllClaimed => PlayerPrefs.GetInt(Claimed) is var claimed && Universe.Goals.Count > 0 && Universe.Goals.Keys.All(id => IsClaimed(id, claimed));

    /// <returns>-1 before the goals are there, one more than there are once all are claimed.</returns>
    public short GetNextGoal()
    {
        if (!_hasInitializedGoals) return -1;
        var next = _goals.FindIndex(id => !HasGoal(id));
        return next < 0 ? (short)(_goals.Count + 1) : _goals[next];
    }

    /// <summary>Looks whether the next goal is reached. Also works while the panel was never shown.</summary>
    public void CheckGoals(bool claim)
    {
        if (Season == null) return;
        Init();
        if (!_hasInitializedGoals) return;
        if (_pendingClaim == null)
        {
            var next = GetNextGoal();
            if (next > _goals.Count || !IsReached(Universe.Goals[next])) return;
            _pendingClaim = Universe.Goals[next];
            UpdateClaim(_selectedGoal);
            if (!Object.Active) ShowBadge(true);
        }
        if (claim) Claim(_pendingClaim, showPopup: false);
    }

    /// <summary>Notes what could be claimed. The season may end while nobody plays it, and what was reached once stays reached.</summary>
    public void NoteReached()
    {
        if (Season is not { } season || !_hasInitializedGoals) return;
        var claimed = PlayerPrefs.GetInt(Claimed);
        var open = _goals.Select(static id => Universe.Goals[id]).Where(goal => !IsClaimed(goal.Id, claimed)).ToArray();
        PlayerPrefs.SetInt(Reached, PlayerPrefs.GetInt(Reached) | BitsOf(open.Where(IsReached)));
        var claimable = open.TakeWhile(IsReached).ToArray();
        // The backend gives no trophies, so this one can't come later.
        if (claimable.Any(static g => g.RewardType.Equals(Trophy, StringComparison.OrdinalIgnoreCase))) TakePart();
        LatePrizes.Note(season, BitsOf(claimable), claimed);
    }

    /// <summary>The ticket booth may have sold what a goal promises.</summary>
    public void RefreshGoalRewards()
    {
        if (!Universe.PES || !_hasInitializedGoals) return;
        foreach (var goal in Universe.Goals.Values) goal.RefreshReward();
        foreach (var (id, icon) in _goals.Zip(Icons))
            icon.Find<Image>("Reward")?.Sprite = RewardToIcon(Universe.Goals[id]);
        UpdateClaim(_selectedGoal);
        UpdateProgress();
    }

    public void OnLanguageUpdate(int language)
    {
        foreach (var goal in Universe.Goals.Values) goal.InitGoal();
        if (_goals.Count == 0) return;
        UpdateClaim(_selectedGoal);
        UpdateProgress();
    }

    protected override void OnStart()
    {
        if (Season != null) Run(DressUp());
    }

    protected override void OnFrame()
    {
        if (_hasInitializedGoals) CheckGoals(false);
        else LoadingIndicator.Turn(_spinner ??= Object.Find("Loading"));
    }

    protected override void OnEnabled()
    {
        ShowBadge(false);
        if (Season == null) return;
        if (!_hasInitializedGoals) Init();
        else
        {
            _selectedGoal = Math.Min(_goals.Count, GetNextGoal()) - 1;
            RefreshGoalRewards();
        }
        Translations.CurrentLanguage.Follow(OnLanguageUpdate);
    }

    protected override void OnDisabled()
    {
        ShowBadge(_pendingClaim != null);
        Translations.CurrentLanguage.RemoveLateListener(OnLanguageUpdate);
    }

    void Init()
    {
        if (_hasInitializedGoals || Universe.Goals.Count == 0) return;
        _hasInitializedGoals = true;
        _goals.AddRange(Universe.Goals.Keys.Order());
        foreach (var goal in Universe.Goals.Values)
        {
            goal.InitGoal();
            goal.RefreshReward();
        }
        _reachedBefore = PlayerPrefs.GetInt(Reached);
        LoadKorvaneGoals();
        BuildPanel();
        UpdateClaim(GetNextGoal() - 1);
        UpdateProgress();
    }

    /// <summary>What the backend has handed out, perhaps on another device.</summary>
    void LoadKorvaneGoals()
    {
        _korvaneRewards = PlayerPrefs.GetInt(Claimed);
        var key = "qz_" + Season!.Id;
        KorvaneClient.GetUserData(new() { Keys = [key] }, reply =>
        {
            if (!Object.Exists) return;
            if (reply.Succeeded && reply.Data?.GetValueOrDefault(key) is { } mask)
                _korvaneRewards = int.TryParse(mask, CultureInfo.InvariantCulture, out var granted) ? granted : 0;
            UpdateClaim(_selectedGoal);
        });
    }

    /// <summary>A bit for each, also of a season that is not being played.</summary>
    internal static int ClaimedIn(PesManager season) => PlayerPrefs.GetInt(season.Id + Claimed, ignorePes: true);

    bool IsReached(GoalModel goal) => IsClaimed(goal.Id, _reachedBefore) || goal.Requirement?.UpdateRequirement() == true;

    internal static bool IsClaimed(int id, int mask) => (mask & BitOf(id)) != 0;

    /// <summary>Goal k owns bit k; beyond 31 they share the bits of the first ones.</summary>
    static int BitOf(int id) => 1 << (id & 31);

    static int BitsOf(IEnumerable<GoalModel> goals) => goals.Aggregate(0, static (bits, goal) => bits | BitOf(goal.Id));

    static void ShowBadge(bool shown) => GameState.FindChild(Badge)?.Active = shown;
}
