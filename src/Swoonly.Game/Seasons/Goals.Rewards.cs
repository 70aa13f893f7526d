namespace Swoonly.Game;

/// <summary>The kinds of rewards.</summary>
public sealed partial class Goals
{
    /// <summary>A goal that names one of them brings that outfit for the girl it names.</summary>
    internal static readonly Dictionary<string, Requirement.OutfitType> Outfits = new(StringComparer.OrdinalIgnoreCase)
    {
        ["deluxewedding"] = Requirement.OutfitType.DeluxeWedding,
        ["unique"] = Requirement.OutfitType.Unique,
        ["bunnyoutfit"] = Requirement.OutfitType.Bunny,
        ["animated"] = Requirement.OutfitType.Animated,
        ["valentine"] = Requirement.OutfitType.Valentine,
        ["fantasy"] = Requirement.OutfitType.Fantasy,
    };

    static readonly HashSet<string> GrantedByServer = new(StringComparer.OrdinalIgnoreCase) { "girl", "ticket", "deluxewedding", "unique", "bunnyoutfit", "animated", "valentine" };

    public sealed class RewardIcon : ISceneRecord
    {
        public string Reward { get; set; } = "";
        public Sprite? Icon { get; set; }
    }

    /// <summary>For seasons that bring no icons of their own.</summary>
    public RewardIcon[] RewardIcons { get; set; } = [];

    public static bool RewardRequiresServerGrant(string rewardType) => GrantedByServer.Contains(rewardType);

    public Sprite? GetRewardIcon(PesManager? pes, string reward)
    {
        if (pes?.GetRewardIcon(reward) is { } own) return own;
        if (Array.Find(RewardIcons, i => i.Reward.Equals(reward, StringComparison.InvariantCultureIgnoreCase)) is { } icon) return icon.Icon;
        Log.Error($"Could not find icon for {reward}");
        return null;
    }

    public Sprite? RewardToIcon(GoalModel goal) => GetRewardIcon(Season, goal.RewardType);

    public bool AlreadyHasReward(GoalModel goal)
    {
        if (Outfits.TryGetValue(goal.RewardType, out var outfit)) return HasOutfitInMainGame(goal.RewardAmount, (int)outfit);
        switch (goal.RewardType.ToLowerInvariant())
        {
            case "ticket":
                return HasGoal(goal.Id) || IsClaimed(goal.Id, _korvaneRewards);
            case "girl":
                if (Enum.TryParse<KorvaneInventory.KorvaneItem>(goal.RewardAmount, out var girl)) return KorvaneInventory.HasItem(girl);
                Log.Error($"[GOALS] Nobody can own \"{goal.RewardAmount}\"");
                return false;
            default:
                return false;
        }
    }

    /// <summary>A season has the same girls with outfits of their own.</summary>
    public static bool HasOutfitInMainGame(string girlName, int outfit) =>
        ((int)Utilities.StoredOutfits(Utilities.GirlFromString(girlName)) & outfit) != 0;

    internal static string RewardText(GoalModel goal) => goal.IsSwapped
        ? Translations.Tickets(goal.Tickets)
        : Translations.WithLineBreaks(Translations.GetTranslation($"goals_{goal.Id}", goal.RewardText));
}
