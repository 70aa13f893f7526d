namespace Swoonly.Game;

/// <summary>Names of girls, jobs and levels. Save keys, assets and achievements are built from them, so a changed name orphans stored values.</summary>
public static partial class Utilities
{
    static readonly Dictionary<string, Balance.GirlName> s_girlNames = [];

    static readonly Dictionary<Requirement.JobType, string> JobDisplayNames = new()
    {
        [Requirement.JobType.Digger] = "Grave Digger",
        [Requirement.JobType.Planter] = "Tree Planter",
        [Requirement.JobType.Zamphoney] = "Zamphoney Driver",
        [Requirement.JobType.Mech] = "Mecha Pilot",
    };

    public static string ToFriendlyString(this Balance.GirlName girl) => girl switch
    {
        Balance.GirlName.Unknown => "Unknown",
        Balance.GirlName.ReneePF => "Renee",
        Balance.GirlName.NovaPF => "Nova",
        Balance.GirlName.MalloryPF => "Mallory",
        // Two members share this value; the runtime may name either.
        Balance.GirlName.VEzara => "VEzara",
        _ => girl.ToString(),
    };

    public static string ToLowerFriendlyString(this Balance.GirlName girl) => girl.ToFriendlyString().ToLowerInvariant();
    public static string ToFriendlyString(this AnalyticType type) => type.ToString();
    public static string ToFriendlyString(this Girl.SpriteType type) => type.ToString();
    public static string ToFriendlyString(this Requirement.OutfitType outfit) => outfit.ToString();

    public static string ToFriendlyString(this Girl.LoveLevel level) =>
        Translations.GetTranslation($"everything_else_4_{(int)level}", level == Girl.LoveLevel.Dozod ? "Smitten" : level.ToString().Replace('_', ' '));

    public static string ToFriendlyString(this Requirement.JobType job) => JobDisplayNames.TryGetValue(job, out var name) ? name : job.ToString();

    public static string ToSaveName(this Requirement.JobType job) => job switch
    {
        Requirement.JobType.Burger => "FAST FOOD",
        // A slip that has become part of the save format.
        Requirement.JobType.Zamphoney => "UNKNOWN",
        Requirement.JobType.None => "OTHER",
        _ => Enum.IsDefined(job) ? job.ToString().ToUpperInvariant() : "OTHER",
    };

    /// <summary>Who is meant by a name in a sheet, a save or a store id; Unknown for nobody.</summary>
    public static Balance.GirlName GirlFromString(string? name)
    {
        if (name == null) return Balance.GirlName.Unknown;
        var lower = name.ToLowerInvariant();
        switch (lower)
        {
            case "zerada": return Balance.GirlName.Zerad;
            case "wasabi" or "ginger": return Balance.GirlName.RerodiVevore;
            case "ling ling": return Balance.GirlName.LingLing;
        }
        if (CultureInfo.InvariantCulture.CompareInfo.Compare(name, "Renee", CompareOptions.IgnoreCase | CompareOptions.IgnoreNonSpace) == 0)
            return Balance.GirlName.Renee;
        if (s_girlNames.Count == 0)
            foreach (var member in Enum.GetNames<Balance.GirlName>()) s_girlNames[member.ToLowerInvariant()] = Enum.Parse<Balance.GirlName>(member);
        return s_girlNames.GetValueOrDefault(lower, Balance.GirlName.Unknown);
    }

    /// <summary>The ids of the store are dotted. What stands at their end says who or what it is.</summary>
    public static string LastPart(string itemId) => itemId[(itemId.LastIndexOf('.') + 1)..];

    public static int CountFromFlag(int flag) => BitOperations.PopCount((uint)flag);

    public static bool EnumTryParse<T>(string? value, out T result, bool ignoreCase) where T : struct, Enum => Enum.TryParse(value, ignoreCase, out result);
}

public static class EnumExtensions
{
    /// <summary>The members that a set of flags contains, lowest first; a member "None" always belongs to it.</summary>
    public static T[] DestructureFlags<T>(this T value) where T : struct, Enum =>
        [.. Enum.GetValues<T>().Distinct().Where(member => value.HasFlag(member))];
}
