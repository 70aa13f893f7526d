namespace Swoonly.Game;

/// <summary>How the goals are drawn, in the season's colours.</summary>
public sealed partial class Goals
{
    const int GoalsOfAPicture = 6;

    /// <summary>Where the bar reaches the first goal, and how far it is to the next one.</summary>
    const float FirstGoal = 0.051f;
    const float GoalStep = 0.734f / 15;

    Sprite? _activeContainer;

    public Sprite? CompletedGoalContainerUi { get; set; }

    /// <summary>Copied for every goal.</summary>
    public SceneObject? GoalTemplate { get; set; }

    /// <summary>Whom the last goal brings. A season may move her.</summary>
    public Image? Decorations { get; set; }

    public Image? InfoBackground { get; set; }

    /// <summary>Hangs over the claim box.</summary>
    public Image? Awning { get; set; }

    /// <summary>They lead through the claim box.</summary>
    public Image[] Arrows { get; set; } = [];

    public Text? InfoText { get; set; }
    public Text? RewardProgress { get; set; }

    IReadOnlyList<SceneObject> Icons => Object.Find("Icons")?.Children ?? [];

    /// <summary>What the season has no picture for keeps the game's own.</summary>
    IEnumerator DressUp()
    {
        var season = Season!;
        yield return Wait.Until(() => season.IsPesLoaded);
        foreach (var arrow in Arrows) Dress(arrow, season.GoalArrowSprite);
        SetupDecorations(season.GoalDecorationPosition);
        InfoText?.Tint = season.DarkColor;
        // The season's own words end with the girl whom the last goal brings.
        InfoText.Write(() => Universe.Goals.Values.Any(static g => g.IsSwapped)
            ? Translations.GetTranslation("goals_in_order", "Goals are claimed in order. Some prizes help you here, others travel home with you.")
            : Translations.WithLineBreaks(Translations.GetTranslation("the_rest_pes_ui_4", season.GoalsInfoText)));
        RewardProgress?.Tint = season.DarkColor;
        InfoBackground?.Tint = season.LightColor;
        Awning?.Tint = season.PrimaryColor;
    }

    void SetupDecorations(IReadOnlyDictionary<string, float>? place)
    {
        if (Decorations == null || place == null || !place.TryGetValue("x", out var x) || !place.TryGetValue("y", out var y) || !place.TryGetValue("scale", out var scale)) return;
        Decorations.Object.At = new(x, y);
        Decorations.Object.Scale = new(scale);
    }

    void BuildPanel()
    {
        Object.Show("Loading", false);
        if (Object.Find("Icons") is { } icons && GoalTemplate != null)
        {
            icons.DestroyChildren();
            for (var i = 0; i < _goals.Count; i++) BuildIcon(GoalTemplate.CopyTo(icons), i);
        }
        Object.Show("Claim Spacer", false);
        Object.Show("Claim", true);
        Object.Find<Button>("Claim/Previous Button").Rebind(() => UpdateClaim(_selectedGoal - 1));
        Object.Find<Button>("Claim/Next Button").Rebind(() => UpdateClaim(_selectedGoal + 1));
        _activeContainer = Season!.ActiveGoalContainerSprite ?? Object.Find<Image>("Claim")?.Sprite;
        // The bar is as long as its last goal is far.
        if (Object.Find("Progress/Fill") is { } fill) fill.AnchorMax = fill.AnchorMax with { X = 1 / ReachOf(_goals.Count) };
        if (Decorations != null && Girl.FindGirl(Universe.Goals[_goals[^1]].Target) is { } girl)
            Decorations.Sprite = girl.GetPicture(Girl.SpriteType.Happy, PersonFrame.Full);
    }

    void BuildIcon(SceneObject icon, int index)
    {
        var season = Season!;
        Dress(icon.Get<Image>(), season.GetGoalBackground(Around(index / GoalsOfAPicture, season.GoalBackgroundCount)));
        Dress(icon.Find<Image>("Reward"), RewardToIcon(Universe.Goals[_goals[index]]));
        Dress(icon.Find<Image>("Day"), season.GetGoalDay(Around(index, season.GoalDayCount)));
        icon.Find("Day")?.GetBelow<Text>()?.Value = (index + 1).ToString(CultureInfo.InvariantCulture);
        icon.Show("Check", false);
        icon.Get<Button>().Rebind(() => UpdateClaim(index));

        static int Around(int index, int count) => count == 0 ? index : index % count;
    }

    /// <summary>Shows a goal in the claim box.</summary>
    void UpdateClaim(int index)
    {
        if (_goals.Count == 0 || Object.Find("Claim") is not { } claim) return;
        _selectedGoal = Math.Clamp(index, 0, _goals.Count - 1);
        var goal = Universe.Goals[_goals[_selectedGoal]];
        var (isClaimed, isPending, isOwned) = (HasGoal(goal.Id), goal == _pendingClaim, AlreadyHasReward(goal));
        Enable(claim, "Previous Button", _selectedGoal > 0);
        Enable(claim, "Next Button", _selectedGoal < _goals.Count - 1);
        claim.Get<Image>()?.Sprite = isClaimed ? CompletedGoalContainerUi : _activeContainer;
        claim.Write("Goal", Translations.Format("the_rest_pes_ui_5", "Goal: {0}", Translations.InOneLine(goal.Requirement?.Text ?? "")));
        var reward = RewardText(goal);
        claim.Write("Reward Text", isOwned ? $"{reward.Split('\n')[0]}\n{Translations.Aside(Translations.GetTranslation("text_already_owned", "You already have this reward"))}" : reward);
        claim.Find<Image>("Reward Icon")?.Sprite = RewardToIcon(goal);
        claim.Show("Notification", isPending);
        claim.Show("Claim Button", !isClaimed);
        Enable(claim, "Claim Button", isPending);
        if (_pendingClaim is { } pending) claim.Find<Button>("Claim Button").Rebind(() => Claim(pending, showPopup: true));
        claim.Show("Already Owned", isOwned && goal.RewardType.Equals("girl", StringComparison.OrdinalIgnoreCase));
        Mark(_selectedGoal);
    }

    void Mark(int chosen)
    {
        foreach (var (i, icon) in Icons.Index()) icon.Show("Chosen", i == chosen);
        if (Icons.ElementAtOrDefault(chosen) is { IsShown: true } shown) Object.Find<ScrollView>("Icons")?.Show(shown, margin: 60);
    }

    void UpdateProgress()
    {
        var (claimed, count) = (Math.Max(GetNextGoal(), (short)1) - 1, _goals.Count);
        Object.Write("Text", claimed == count
            ? Translations.Exclaim(Translations.GetTranslation("text_100percent_complete", "100% Complete"))
            : Translations.Format("the_rest_pes_ui_3", "Reward Progress: {0}/{1}", claimed, count));
        Object.Find<Image>("Progress/Fill")?.Fill = claimed == 0 ? 0 : ReachOf(claimed);
        var icons = Icons;
        for (var i = 0; i < icons.Count; i++) icons[i].Show("Check", i < claimed || (i == icons.Count - 1 && AlreadyHasReward(Universe.Goals[_goals[i]])));
    }

    static float ReachOf(int goal) => FirstGoal + (goal - 1) * GoalStep;

    static void Dress(Image? image, Sprite? sprite)
    {
        if (sprite != null) image?.Sprite = sprite;
    }

    static void Enable(SceneObject box, string button, bool enabled) => box.Find<Button>(button)?.Interactable = enabled;
}
