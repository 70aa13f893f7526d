namespace Swoonly.Game;

/// <summary>Which ladders get a block, and in which order.</summary>
public sealed partial class Achievements
{
    const int AlwaysShownGirls = 19;
    const int AlwaysShownGuest = 30;

    /// <summary>After the last of the jobs everybody has come those that girls bring along.</summary>
    const int LastCommonJob = 34;
    const int Spooky = 79;
    const int VedovaDate = 88;
    const float SizeOfThings = 0.75f;

    /// <summary>Nobody ever meets her; her ladder only keeps its place.</summary>
    const string Unseen = "Velvora";

    static readonly (int Category, Balance.GirlName[] Girls)[] GirlsJobs =
    [
        (51, [Balance.GirlName.Vaviduvev]),
        (67, [Balance.GirlName.Suzu]),
        (82, [Balance.GirlName.Yuki, Balance.GirlName.Grace, Balance.GirlName.Aurora, Balance.GirlName.Gwen]),
        (106, [Balance.GirlName.Mortha]),
    ];

    static readonly Dictionary<string, string> PictureNames = new()
    {
        ["Gifts"] = "dates", ["Hearts"] = "dates", ["Game Time"] = "time", ["Earnings"] = "money", ["Lifetime Earnings"] = "money", ["Skills"] = "hobbies",
        ["Grave Digger"] = "digger", ["Tree Planter"] = "planter", ["Mecha Pilot"] = "mech", ["Zamphoney Driver"] = "zamphoney", ["VedovaDLC"] = "vedovadx",
    };

    void BuildAchievements()
    {
        if (builtAchievements || Universe.Achievements.Count == 0 || AchievementBlock == null || Object.Find("Scroll View/Content Panel") is not { } panel) return;
        AchievementMapping.Clear();
        foreach (var (category, girl) in ListLadders()) AddBlock(panel, category, girl);
        SetHighestAchievement();
        builtAchievements = true;
        ApplyFilter();
        ShowCounts();
    }

    List<(int Category, Balance.GirlName Girl)> ListLadders()
    {
        var ladders = new List<(int Category, Balance.GirlName Girl)>();
        for (var i = 0; i < Universe.Girls.Count; i++)
        {
            var girl = (Balance.GirlName)i;
            // Some wait for each other after a reset; whatever was earned with them stays on the page.
            if (i >= AlwaysShownGirls && i != AlwaysShownGuest && !Girls.IsUnlocked(girl) && !HasEarned(girl.ToFriendlyString())) continue;
            var category = Array.FindIndex(CategoryNames, n => n.Equals(girl.ToFriendlyString(), StringComparison.OrdinalIgnoreCase));
            if (category >= 0) Add(category, girl);
        }
        for (var c = 0; c < CategoryNames.Length; c++)
        {
            if (!Add(c)) continue;
            if (CategoryNames[c] == "Reset") break;
            if (c != LastCommonJob) continue;
            foreach (var (job, girls) in GirlsJobs)
                if (girls.Any(Girls.IsUnlocked)) Add(job);
        }
        if (AchievementCategories.GetValueOrDefault("Spooky") is { Count: > 0 }) Add(Spooky);
        if (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.VedovaDate)) Add(VedovaDate);
        return ladders;

        // False when it is listed already.
        bool Add(int category, Balance.GirlName girl = Balance.GirlName.Unknown)
        {
            if (category >= CategoryNames.Length || ladders.Exists(l => l.Category == category)) return false;
            ladders.Add((category, girl));
            return true;
        }
    }

    void AddBlock(SceneObject panel, int category, Balance.GirlName girl)
    {
        var name = CategoryNames[category];
        var block = AchievementBlock!.CopyTo(panel, name);
        block.Active = name != Unseen;
        var mapping = new CategoryMapping(block, name, category, girl);
        AchievementMapping.Add(mapping);
        block.Write("Title", name);
        ShowPicture(mapping);
        Step("Left Arrow", -1);
        Step("Right Arrow", 1);

        void Step(string arrow, int delta) => block.Find<Button>(arrow)?.Clicked.Add(() => ChangeSelection(block, category, delta));
    }

    void ShowPicture(CategoryMapping block)
    {
        if (block.Block.Find<Image>("Icon") is not { } icon) return;
        var isFace = block.Girl != Balance.GirlName.Unknown && HasMet(block);
        var name = isFace ? block.Girl.ToFriendlyString()
            : block.Girl != Balance.GirlName.Unknown ? GirlLockedName
            : PictureNames.GetValueOrDefault(block.CategoryName, block.CategoryName);
        // Who was not met yet is the shadow that the girl list shows.
        var shadow = block.Girl == Balance.GirlName.Unknown || isFace ? null : Girl.FindGirl(block.Girl)?.Object.Find<Image>("Locked/Picture")?.Sprite;
        icon.Sprite = shadow ?? achievementsBundle?.Load<Sprite>($"achievements_{name.ToLowerInvariant()}");
        // A face fills its tile, a thing lies on it.
        icon.Object.Scale = new(isFace || shadow != null ? 1 : SizeOfThings);
    }

    bool HasMet(CategoryMapping block) => Girls.IsUnlocked(block.Girl) || HasEarned(block.CategoryName);

    bool HasEarned(string category) => AchievementCategories.GetValueOrDefault(category) is { Count: > 0 } ladder && !ActiveAchievementsHash.Contains(ladder[0]);

    /// <summary>Every ladder shows what comes next in it.</summary>
    void SetHighestAchievement()
    {
        if (selectedAchievement == null)
        {
            selectedAchievement = new int[CategoryNames.Length];
            Array.Fill(selectedAchievement, -1);
        }
        foreach (var block in AchievementMapping) Draw(block.Block, block.CategoryId, NextOpen(block));
    }

    /// <summary>Past the end when all are earned.</summary>
    int NextOpen(CategoryMapping block)
    {
        var ladder = AchievementCategories[block.CategoryName];
        var open = ladder.FindIndex(ActiveAchievementsHash.Contains);
        return open < 0 ? ladder.Count : open;
    }

    static bool IsListed(CategoryMapping block) => block.CategoryName != Unseen;
}
