namespace Swoonly.Game;

/// <summary>The page: a block for each ladder, which shows one of its entries at a time.</summary>
public sealed partial class Achievements
{
    /// <summary>Also shows who and what a season gives.</summary>
    internal const string PictureBundle = "universe/achievements";

    const float DimmedIcon = 0.5f;

    /// <summary>One ladder's block.</summary>
    public sealed record CategoryMapping(SceneObject Block, string CategoryName, int CategoryId, Balance.GirlName Girl);

    enum Filter { All, Completed, Incomplete }

    Bundle? achievementsBundle;
    bool achievementsBundleLoading;
    int[]? selectedAchievement;
    float[] lastPercentComplete = [];
    int lastAchievementCount = -1;
    int lastEntryCount;
    bool builtAchievements;
    bool initialBuildPending;
    Filter filter;

    /// <summary>What a block is made of.</summary>
    public SceneObject? AchievementBlock { get; set; }

    /// <summary>Lies on the face of a block whose entry isn't earned yet.</summary>
    public Color UnlockedAchievement { get; set; } = Color.White;
    public Text? Countdown { get; set; }
    public Text? UnlockedCount { get; set; }

    /// <summary>The picture of a girl nobody has met.</summary>
    public string GirlLockedName { get; set; } = "girl";

    public List<CategoryMapping> AchievementMapping { get; } = [];

    bool PageIsReady => Object.IsShown && achievementsBundle != null;

    protected override void OnStart()
    {
        if (initialized) LoadPictures(buildAchievements: true);
        else Init(true);
        Translations.CurrentLanguage.AddLateListener(OnLanguage);
        ListenToFilters();
    }

    protected override void OnEnabled()
    {
        LoadIcons();
        // Whoever was met meanwhile brings her ladder along.
        if (builtAchievements && !ListLadders().SequenceEqual(AchievementMapping.Select(static m => (m.CategoryId, m.Girl)))) BuildAnew();
        ApplyFilter();
        if (achievementsBundle != null) UpdateColor();
    }

    void OnLanguage(int language)
    {
        Rebuild();
        lastAchievementCount = -1;
        if (builtAchievements) UpdateLabels();
    }

    void LoadPictures(bool buildAchievements)
    {
        if (achievementsBundle != null)
        {
            if (buildAchievements) BuildAchievements();
            return;
        }
        initialBuildPending |= buildAchievements;
        if (!achievementsBundleLoading) GameState.currentState?.Run(Loading());
    }

    IEnumerator Loading()
    {
        achievementsBundleLoading = true;
        try
        {
            var request = GameState.AssetManager!.GetBundleAsync(PictureBundle, downloadWithoutPrompt: false);
            yield return request;
            achievementsBundle = request.AssetBundle;
        }
        finally
        {
            achievementsBundleLoading = false;
        }
        LoadIcons();
        if (initialBuildPending) BuildAchievements();
        Jadeport.SubmitStat("AchievementCount", AchievementCount);
        initialBuildPending = false;
    }

    void LoadIcons()
    {
        if (achievementsBundle == null) return;
        foreach (var entry in AllAchievements)
            if (entry.Icon == null && entry.Data.SpriteKey.Length > 0) entry.Icon = achievementsBundle.Load<Sprite>(entry.Data.SpriteKey);
    }

    void RebuildPage()
    {
        if (builtAchievements) BuildAnew();
        if (Object.IsShown) OnEnabled();
    }

    void BuildAnew()
    {
        selectedAchievement = null;
        Array.Fill(lastPercentComplete, -1);
        builtAchievements = false;
        Object.Find("Scroll View/Content Panel")?.DestroyChildren();
        BuildAchievements();
    }

    /// <summary>Draws every block and the labels anew.</summary>
    public void UpdateColor()
    {
        UpdateAchievementText();
        foreach (var block in AchievementMapping)
            if (block.Girl != Balance.GirlName.Unknown) ShowPicture(block);
        UpdateLabels();
        if (lastEntryCount == AllAchievements.Count) return;
        BuildAchievements();
        Jadeport.SubmitStat("AchievementCount", AchievementCount);
        lastEntryCount = AllAchievements.Count;
    }

    /// <summary>While the page is open it follows what is being tested.</summary>
    public void UpdateProgress(string category)
    {
        if (AchievementMapping.Find(m => m.CategoryName == category) is not { } block) return;
        ChangeSelection(block.Block, block.CategoryId, 0);
        UpdateLabels();
    }

    public void ChangeSelection(SceneObject block, int category, int delta)
    {
        if (selectedAchievement != null) Draw(block, category, Math.Max(0, selectedAchievement[category] + delta));
    }

    public void UpdateAchievementText()
    {
        if (!builtAchievements) return;
        foreach (var block in AchievementMapping) ChangeSelection(block.Block, block.CategoryId, 0);
    }

    /// <summary>All entries the player can find on the page, whatever the filter leaves of it.</summary>
    public int GetAchievementCount()
    {
        var count = 0;
        foreach (var block in AchievementMapping)
        {
            if (!IsListed(block)) continue;
            if (AchievementCategories.TryGetValue(block.CategoryName, out var ladder)) count += ladder.Count;
            else Log.Warning($"[Achievements] Missing AchievementCategory entry for key '{block.CategoryName}'.");
        }
        return count;
    }

    /// <summary>More than 1 once it is earned.</summary>
    public float GetPercentComplete(int category, int selection)
    {
        var entry = AchievementCategories[CategoryNames[category]][Math.Max(0, selection)];
        if (!ActiveAchievementsHash.Contains(entry)) return 1.1f;
        double? reached = entry.Data.Requirement switch
        {
            AchievementModel.AchievementType.GirlLevel => LevelOf(entry.Data.Girl),
            // Nobody is half-way to a boost: it comes with a reset.
            AchievementModel.AchievementType.SoftCurrency when CategoryNames[category] != "Reset" => CounterOf(entry.Data)?.Current(),
            _ => null,
        };
        return reached is { } value ? Math.Clamp((float)value / (float)entry.Data.Value, 0, 0.999f) : 0;
    }

    /// <summary>Her level, and the part of her heart that is full already.</summary>
    static double LevelOf(Balance.GirlName name) => Girl.FindGirl(name) is { } girl && Girls.IsUnlocked(name) ? girl.Love + Math.Min(1, girl.Hearts / (double)Math.Max(1, girl.HeartRequirement)) : 0;

    /// <summary>For developers: what was earned in ladders that the page doesn't show.</summary>
    public void PrintIncorrectAchievements()
    {
        foreach (var name in CategoryNames.Where(n => !AchievementMapping.Exists(m => m.CategoryName == n)))
            foreach (var entry in AchievementCategories[name].Where(static a => a.Complete())) Log.Info($"Achievement {entry.Data.Id} was complete {entry.Data.Name}");
    }

    void Draw(SceneObject block, int category, int selection)
    {
        if (category < 0 || category >= CategoryNames.Length || AchievementCategories[CategoryNames[category]] is not { Count: > 0 } ladder) return;
        var index = Math.Min(selection, ladder.Count - 1);
        var entry = ladder[index];
        var earned = !ActiveAchievementsHash.Contains(entry);
        block.Get<Image>()?.Tint = earned ? Color.White : UnlockedAchievement;
        block.Show("Check", earned);
        if (block.Find<Image>("Icon") is { } icon)
        {
            icon.Alpha = earned || GetPercentComplete(category, index) > 0 ? 1 : DimmedIcon;
            if (entry.Icon != null) icon.Sprite = entry.Icon;
        }
        ShowProgress(block, category, index);
        block.Write("Title", entry.Title);
        block.Write("Text", entry.Text);
        block.Write("Index Text", $"{index + 1}/{ladder.Count}");
        selectedAchievement![category] = index;
    }

    void ShowProgress(SceneObject block, int category, int index)
    {
        var share = GetPercentComplete(category, index);
        if (share == lastPercentComplete[category] || block.Find("Progress Background") is not { } bar) return;
        lastPercentComplete[category] = share;
        bar.Active = share is > 0 and < 1;
        if (!bar.Active) return;
        bar.Find<Image>("ProgressBar")?.Fill = share;
        bar.Write("Progress Text", Translations.Percent(Math.Floor(Math.Round(share * 100.0, 3))));
    }

    void UpdateLabels()
    {
        if (lastAchievementCount == AchievementCount) return;
        lastAchievementCount = AchievementCount;
        ShowCounts();
    }

    void ShowCounts()
    {
        var (all, towardsBlock) = (GetAchievementCount(), AchievementCount % FreeTime.AchievementsPerSlot);
        UnlockedCount?.Value = Translations.Format("everything_else_29_1", "{0} of {1} unlocked", AchievementCount, all);
        Countdown?.Value = AchievementCount >= all
            ? Translations.GetTranslation("achievements_all", "That's every one of them. New faces bring new ones.")
            : Translations.Count(FreeTime.AchievementsPerSlot - towardsBlock, "achievements_one_more", "{0} more achievement until Time Block unlocks.", "everything_else_29_0", "{0} more achievements until Time Block unlocks.");
        foreach (var (i, step) in (Object.Find("Time Block/Steps")?.Children ?? []).Index()) step.Show("Done", i < towardsBlock);
    }

    /// <summary>Whom a season brings, as her trophy shows her.</summary>
    internal static void ShowGirl(Image icon, string name) => GameState.AssetManager?.GetBundle(PictureBundle, downloadWithoutPrompt: true, bundle =>
    {
        if (icon.Exists && bundle?.Load<Sprite>("achievements_" + name.ToLowerInvariant()) is { } picture) icon.Sprite = picture;
        GameState.AssetManager?.UnloadBundle(bundle);
    });
}
