namespace Swoonly.Game;

/// <summary>Outfits in store ids and in saves. The values of the main game are meant, also while a season is played.</summary>
public static partial class Utilities
{
    /// <summary>Bits of the older gift record that mean outfits.</summary>
    internal const Requirement.OutfitType OutfitsAmongGifts = Requirement.OutfitType.Core | Requirement.OutfitType.Unique;

    /// <summary>How items are called that bring one outfit of one girl, behind her name.</summary>
    static readonly Dictionary<string, Requirement.OutfitType> outfits = new()
    {
        ["bunny"] = Requirement.OutfitType.Bunny, ["deluxe"] = Requirement.OutfitType.DeluxeWedding, ["animated"] = Requirement.OutfitType.Animated,
        ["unique"] = Requirement.OutfitType.Unique, ["valentine"] = Requirement.OutfitType.Valentine, ["fantasy"] = Requirement.OutfitType.Fantasy,
    };

    /// <summary>Splits ids such as "dadivebunny" into who and what.</summary>
    public static bool TryParseGirlAndOutfitFromItem(string? catalogId, out string girl, out string outfit)
    {
        girl = outfit = "";
        if (string.IsNullOrEmpty(catalogId)) return false;
        var id = catalogId.ToLowerInvariant();
        var word = outfits.Keys.Where(o => id.EndsWith(o, StringComparison.Ordinal)).MaxBy(static o => o.Length);
        if (word == null || word.Length == id.Length) return false;
        (girl, outfit) = (id[..^word.Length], word);
        return true;
    }

    public static Requirement.OutfitType GetOutfitTypeEnum(string outfitName) => outfits.GetValueOrDefault(outfitName.ToLowerInvariant());

    /// <summary>Whether she owns every flag of the outfit.</summary>
    public static bool DoesGirlHaveOutfit(Balance.GirlName girl, Requirement.OutfitType outfit) =>
        (SavedOutfits(girl, girl.ToFriendlyString(), ignorePes: true) & outfit) == outfit;

    /// <summary>Whoever has just got outfits looks for them at once, and they hang behind two pages of gifts.</summary>
    internal static void TellWhereOutfitsAre()
    {
        // News waits until he leaves the ticket booth, and four dresses would say the same four times.
        Notifications.TakeBack("outfits_are_among_gifts");
        Notifications.AddNotification(Notifications.NotificationType.Message, "outfits_are_among_gifts", "Outfits are under Gift, on the last pages!");
    }

    /// <summary>What the save says, and what some girls own from the start.</summary>
    internal static Requirement.OutfitType SavedOutfits(Balance.GirlName girl, string saveKey, bool ignorePes = false)
    {
        var owned = (Requirement.OutfitType)PlayerPrefs.GetInt(LifeOutfits(saveKey), ignorePes: ignorePes);
        var gifts = (Requirement.OutfitType)PlayerPrefs.GetInt($"Girl{saveKey}LifeGifts", ignorePes: ignorePes);
        if (girl == Balance.GirlName.Rosa)
            owned = KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.RosaAnimated) ? owned | Requirement.OutfitType.Animated : owned & ~Requirement.OutfitType.Animated;
        return owned | ItemGrant.BuiltIn(girl) | gifts & OutfitsAmongGifts;
    }

    internal static void StoreOutfits(string saveKey, Requirement.OutfitType outfits, bool ignorePes = false) =>
        PlayerPrefs.SetInt(LifeOutfits(saveKey), (int)outfits, ignorePes);

    /// <summary>Adds to what is stored for her, so that an outfit bought before she is met is waiting.</summary>
    public static void ForceAssignOutfit(Balance.GirlName girlName, Requirement.OutfitType outfit) =>
        StoreOutfits(girlName.ToFriendlyString(), StoredOutfits(girlName) | outfit, ignorePes: true);

    public static void MaybeGetGirlAndAssignOutfits(Balance.GirlName girlName, Requirement.OutfitType outfit)
    {
        // Whoever meets her in a season takes it home, too.
        if (Universe.PES) ForceAssignOutfit(girlName, outfit);
        if (Girl.FindGirl(girlName) is not { } girl) return;
        girl.LifetimeOutfits |= outfit;
        girl.StoreState();
    }

    /// <summary>Gives her outfits, whether or not she is in the game that is played.</summary>
    internal static void Dress(Balance.GirlName girl, Requirement.OutfitType outfits)
    {
        if (Girl.FindGirl(girl) == null) ForceAssignOutfit(girl, outfits);
        else MaybeGetGirlAndAssignOutfits(girl, outfits);
    }

    /// <summary>Every single outfit that somebody has, as its item is called.</summary>
    internal static string[] StoredDresses =>
    [
        .. from girl in Enum.GetValues<Balance.GirlName>()
           let stored = StoredOutfits(girl)
           from outfit in outfits
           where stored.HasFlag(outfit.Value)
           select $"{girl}{outfit.Key}".ToLowerInvariant(),
    ];

    internal static Requirement.OutfitType StoredOutfits(Balance.GirlName girl) => (Requirement.OutfitType)PlayerPrefs.GetInt(LifeOutfits(girl.ToFriendlyString()), ignorePes: true);
    static string LifeOutfits(string saveKey) => $"Girl{saveKey}LifeOutfits";
}
