namespace Swoonly.Game;

public sealed partial class Girl
{
    public enum LoveLevel { Adversary, Nuisance, Frenemy, Acquaintance, Friendzoned, Awkward_Besties, Dozod, Sweetheart, Girlfriend, Lover }

    /// <summary>Which picture of her is shown.</summary>
    public enum SpriteType
    {
        Happy = 0, Harrassed = 1, LikesYou = 2, LikesYouLots = 3, Mad = 4, Neutral = 5, Tickled = 6, Scenario = 7,
        Intro = 16, Friendship = 17, Kiss = 18, Lover = 19, Moonlight = 20, Theatre = 21, Sightseeing = 22, Beach = 23, Sick = 30, Furious = 31,
    }

    public enum LoadingState { NotLoaded, Preloaded, Unlocked }
}
