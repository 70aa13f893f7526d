namespace Swoonly.Game;

/// <summary>Outfits in store ids and in saves. The values of the main game are meant, also while a season is played.</summary>
public static partial class Utilities
{
    /// <summary>Bits of the older gift record that mean outfits.</summary>
    internal const Requirement.OutfitType OutfitsAmongGifts = Requirement.OutfitType.Core | Requirement.OutfitType.Unique;

    static readonly string[] outfits = ["bunny", "deluxe", "animated", "unique", "valentine", "fantasy"];

    /// <summary>Splits ids such as "dadivebunny" into who and what.</summary>
    public static bool TryParseGirlAndOutfitFromItem(string? catalogId, out string girl, out string outfit)
    {
        girl = outfit = "";
        if (string.IsNullOrEmpty(catalogId)) return false;
        var id = catalogId.ToLowerInvariant();
        var word = outfits.Where(o => id.EndsWith(o, StringComparison.Ordinal)).MaxBy(static o => o.Length);
        if (word == null || word.Length == id.Length) return false;
        (girl, outfit) = (id[..^word.Length], word);
        return true;
    }

    public static Requirement.OutfitType GetOutfitTypeEnum(string outfitName) => outfitName.ToLowerInvariant() switch
    {
        "animated" => Requirement.OutfitType.Animated,
        "deluxe" => Requirement.OutfitType.DeluxeWedding,
        "unique" => Requirement.OutfitType.Unique,
        "bunny" => Requirement.OutfitType.Bunny,
        "valentine" => Requirement.OutfitType.Valentine,
        "fantasy" => Requirement.OutfitType.Fantasy,
        _ => 0,
    };

    /// <summary>Whether she owns every flag of the outfit.</summary>
    public static bool DoesGirlHaveOutfit(Balance.GirlName girl, Requirement.OutfitType outfit) =>
        (SavedOutfits(girl, girl.ToFriendlyString(), ignorePes: true) & outfit) == outfit;

    /// <summary>What the save says, and what some girls own from the start.</summary>
    internal static Requirement.OutfitType SavedOutfits(Balance.GirlName girl, string saveKey, bool ignorePes = false)
    {
        var owned = (Requirement.OutfitType)PlayerPrefs.GetInt($"Girl{saveKey}LifeOutfits", ignorePes: ignorePes);
        var gifts = (Requirement.OutfitType)PlayerPrefs.GetInt($"Girl{saveKey}LifeGifts", ignorePes: ignorePes);
        if (girl == Balance.GirlName.Rosa) owned &= ~Requirement.OutfitType.Animated;
        return owned | BuiltIn(girl) | gifts & OutfitsAmongGifts;
    }

    /// <summary>Adds to what is stored for her, so that an outfit bought before she is met is waiting.</summary>
    public static void ForceAssignOutfit(Balance.GirlName girlName, Requirement.OutfitType outfit) =>
        PlayerPrefs.SetInt(LifeOutfits(girlName), PlayerPrefs.GetInt(LifeOutfits(girlName), ignorePes: true) | (int)outfit, ignorePes: true);

    public static void MaybeGetGirlAndAssignOutfits(Balance.GirlName girlName, Requirement.OutfitType outfit)
    {
        if (Girl.FindGirl(girlName) is not { } girl) return;
        girl.LifetimeOutfits |= outfit;
        girl.StoreState();
    }

    static string LifeOutfits(Balance.GirlName girl) => $"Girl{girl.ToFriendlyString()}LifeOutfits";

    static Requirement.OutfitType BuiltIn(Balance.GirlName girl) => girl switch
    {
        Balance.GirlName.Zovir or Balance.GirlName.Vaviduvev or Balance.GirlName.Revuvi or Balance.GirlName.Suzu or Balance.GirlName.Brie or Balance.GirlName.Riraz
            => Requirement.OutfitType.Core | Requirement.OutfitType.Animated,
        Balance.GirlName.Mallory => Requirement.OutfitType.Core | Requirement.OutfitType.Animated | Requirement.OutfitType.Bunny | Requirement.OutfitType.Unique,
        Balance.GirlName.Lydia or Balance.GirlName.Vodi => Requirement.OutfitType.Core | Requirement.OutfitType.Animated | Requirement.OutfitType.DeluxeWedding,
        Balance.GirlName.Rosa when KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.RosaAnimated) => Requirement.OutfitType.Animated,
        _ => Requirement.OutfitType.None,
    };
}
