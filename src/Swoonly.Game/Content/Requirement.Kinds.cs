namespace Swoonly.Game;

public sealed partial class Requirement
{
    public enum RequirementType
    {
        Skill, Money, Job, Hobby, Time, Affection, Gift, Date, Heart, Achievement, Diamond, Prestige, PrestigeConsume, Album, TotalDates, TotalGifts,
        MoneyConsume, DiamondConsume, JobGild, HobbyGild, AllJobs, AllHobbies, GirlsAtLover, GirlLevel, Unknown, FakeGift, Timeline, FreeTimeBlock,
    }

    /// <summary>Index = hobby id − 1.</summary>
    public enum Skill { Suave, Funny, Buff, TechSavvy, Tenderness, Motivation, Wisdom, Badass, Smart, Angst, Mysterious, Lucky }

    /// <summary>1 &lt;&lt; (job id − 1).</summary>
    [Flags]
    public enum JobType
    {
        None = 0,
        Burger = 1 << 0, Restaurant = 1 << 1, Cleaning = 1 << 2, Lifeguard = 1 << 3, Art = 1 << 4, Computers = 1 << 5, Zoo = 1 << 6, Hunting = 1 << 7,
        Casino = 1 << 8, Sports = 1 << 9, Legal = 1 << 10, Movies = 1 << 11, Space = 1 << 12, Slaying = 1 << 13, Love = 1 << 14, Wizard = 1 << 15,
        Digger = 1 << 16, Planter = 1 << 17, Zamphoney = 1 << 18, Mech = 1 << 19,
    }

    [Flags]
    public enum DateType { MoonlightStroll = 1, CoffeeShop = 2, Sightseeing = 4, MovieTheater = 8, Beach = 16 }

    [Flags]
    public enum OutfitType
    {
        None = 0,
        Monster = 1 << 0, Animated = 1 << 1, DeluxeWedding = 1 << 2, Valentine = 1 << 3, Bunny = 1 << 4, Human = 1 << 5, Fantasy = 1 << 6,
        Christmas = 1 << 18, SchoolUniform = 1 << 19, BathingSuit = 1 << 20, Unique = 1 << 21, DiamondRing = 1 << 22, Lingerie = 1 << 29, Nude = 1 << 30,
        Core = Christmas | SchoolUniform | BathingSuit | DiamondRing | Lingerie | Nude,
        LTE = Core,
        All = Core | Animated | Valentine | Bunny,
    }
}
