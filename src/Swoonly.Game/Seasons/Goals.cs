namespace Swoonly.Game;

/// <summary>A season's goals: a row of rewards that are claimed one after the other. The last one brings a girl home.</summary>
public sealed partial class Goals : Component
{
    const string Claimed = "Goals";
    const string Badge = "Bottom UI/GoalsBTN/Notification";

    readonly List<short> _goals = [];
    int _korvaneRewards;
    int _selectedGoal;
    SceneObject? _spinner;
    bool _hasInitializedGoals;
    GoalModel? _pendingClaim;

    static PesManager? Season => PesManager.ActivePES;

    /// <summary>Goal k owns bit k; beyond 31 they share the bits of the first ones.</summary>
    public bool HasGoal(int id) => IsClaimed(id, PlayerPrefs.GetInt(Claimed));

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
            if (next > _goals.Count || Universe.Goals[next].Requirement?.UpdateRequirement() != true) return;
            _pendingClaim = Universe.Goals[next];
            UpdateClaim(_selectedGoal);
            if (!Object.Active) ShowBadge(true);
        }
        if (claim) Claim(_pendingClaim, showPopup: false);
    }

    /// <summary>The ticket booth may have sold what a goal promises.</summary>
    public void RefreshGoalRewards()
    {
        if (!Universe.PES || !_hasInitializedGoals) return;
        foreach (var goal in Universe.Goals.Values) goal.RefreshReward();
        foreach (var (id, icon) in _goals.Zip(Icons))
            if (icon.Find<Image>("Reward") is { } reward) reward.Sprite = RewardToIcon(Universe.Goals[id]);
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
        else if ((_spinner ??= Object.Find("Loading")) is { } spinner) spinner.Rotation -= 180 * Time.Delta;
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
        _ = Translations.CurrentLanguage + OnLanguageUpdate;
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

    static bool IsClaimed(int id, int mask) => (mask & 1 << (id & 31)) != 0;

    static void ShowBadge(bool shown)
    {
        if (GameState.FindChild(Badge) is { } badge) badge.Active = shown;
    }
}
