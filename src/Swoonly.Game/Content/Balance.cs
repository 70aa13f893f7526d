namespace Swoonly.Game;

/// <summary>Rules that single out particular girls and therefore stand in code.</summary>
public static partial class Balance
{
    const short FirstWizardGift = 26;
    const short LastWizardGift = 29;

    static readonly GirlName[] FreeDressers =
    [
        GirlName.Jelle, GirlName.Quillzone, GirlName.Bonchovy, GirlName.Spectrum, GirlName.Odango, GirlName.Shibuki, GirlName.Sirina, GirlName.Vellatrix, GirlName.Roxxy, GirlName.Tessa,
        GirlName.Claudia, GirlName.Rosa, GirlName.Juliet, GirlName.Dorov, GirlName.Ruri, GirlName.Generica, GirlName.Lustat, GirlName.Sawyer, GirlName.Dodizez, GirlName.Esper,
        GirlName.Renee, GirlName.Lake, GirlName.Nova, GirlName.Babybelle, GirlName.Amelia, GirlName.MissDesiree, GirlName.Willow, GirlName.Sofia, GirlName.Caitlin,
    ];

    static readonly GirlName[] FreelyAnimated =
    [
        GirlName.Dadive, GirlName.Doz, GirlName.Quill, GirlName.Elle, GirlName.Iro, GirlName.Bonnibel, GirlName.Zerad, GirlName.Fumi, GirlName.Bearverly, GirlName.Rudi, GirlName.Alpha,
        GirlName.Pamu, GirlName.Luna, GirlName.Eva, GirlName.Karma, GirlName.Sutra, GirlName.Vedova,
    ];

    const Requirement.OutfitType BundleOutfits = Requirement.OutfitType.Monster | Requirement.OutfitType.DeluxeWedding | Requirement.OutfitType.Valentine
        | Requirement.OutfitType.Bunny | Requirement.OutfitType.Fantasy | Requirement.OutfitType.Unique;

    static readonly Requirement.OutfitType[] s_emptyOutfitArray = [];

    static GiftModel[]? defaultGifts;
    static GiftModel[] wizardGifts = [];
    static GiftModel[] dodizezDefaultGifts = [];
    static GiftModel[] dodizezWizardGifts = [];
    static GiftModel[]? pesGifts;

    internal static void StartRun() => defaultGifts = pesGifts = null;

    /// <summary>Forgets the season's gifts before the game starts again.</summary>
    public static void Reset() => pesGifts = null;

    /// <summary>What can be given to her now, in order.</summary>
    public static GiftModel[] GetGiftTypes(Girl girl)
    {
        if (Universe.PES)
        {
            if (pesGifts?.Length != Universe.Gifts.Count) pesGifts = Sorted(static _ => true);
            return pesGifts;
        }
        if (defaultGifts == null) BuildLists();
        var isWizard = Job2.AvailableJobs.HasFlag(Requirement.JobType.Wizard);
        switch (girl.GirlName)
        {
            case GirlName.Dodizez when girl.IsLover: return isWizard ? dodizezWizardGifts : dodizezDefaultGifts;
            case GirlName.Brie: return wizardGifts;
        }
        var special = Sorted(g => g.OnlyWhenRequired && girl.WishFor(g) != null);
        return special.Length > 0 ? [.. GetBaseGifts(), .. special] : GetBaseGifts();
    }

    public static GiftModel[] GetBaseGifts()
    {
        if (defaultGifts == null) BuildLists();
        return Job2.AvailableJobs.HasFlag(Requirement.JobType.Wizard) ? wizardGifts : defaultGifts!;
    }

    /// <summary>The outfits she can wear: those of her profile's groups, and whatever else she owns.</summary>
    public static Requirement.OutfitType[] GetOutfitTypes(short girlId)
    {
        if (Universe.PES) return s_emptyOutfitArray;
        if (!Universe.Stats.TryGetValue(girlId, out var stats))
        {
            Log.Error($"Invalid girl ID: {girlId}");
            return s_emptyOutfitArray;
        }
        if (stats.OutfitGroups is not { } groups) return s_emptyOutfitArray;
        var owned = Girl.FindGirl(girlId)?.LifetimeOutfits ?? 0;
        return [.. Universe.Outfits.Values.Where(o => o.Available != OutfitModel.Availability.NSFW && (groups.Contains(o.Group) || owned.HasFlag(o.OutfitType))).Select(static o => o.OutfitType)];
    }

    /// <summary>0 is free. The first rule that fits decides.</summary>
    public static int GetOutfitDiamondCost(Requirement.OutfitType outfit, GirlName girl)
    {
        var isFree = (outfit, girl) switch
        {
            (Requirement.OutfitType.Nude or Requirement.OutfitType.Lingerie, _) => false,
            _ when FreeDressers.Contains(girl) => true,
            (Requirement.OutfitType.Valentine, GirlName.Marybelle) or (Requirement.OutfitType.Unique, GirlName.Shelly) => false,
            (_, GirlName.Mortha or GirlName.Sephia or GirlName.Liz) => true,
            (Requirement.OutfitType.Animated, _) => FreelyAnimated.Contains(girl),
            _ => outfit != 0 && (BundleOutfits & outfit) == outfit,
        };
        return isFree ? 0 : Store2.OutfitCost;
    }

    /// <summary>Quill's first picture leans out of the frame.</summary>
    public static int GetImageXOffset(GirlName girl, int image) => girl == GirlName.Quill && image == 0 ? -200 : 0;

    static void BuildLists()
    {
        static bool IsHarmless(GiftModel gift) => gift.Id is not (5 or 8);
        // New gifts take the numbers behind the wizard's.
        defaultGifts = Sorted(static g => !g.OnlyWhenRequired && g.Id is < FirstWizardGift or > LastWizardGift);
        var wizard = Sorted(static g => g.Id is >= FirstWizardGift and <= LastWizardGift);
        wizardGifts = [.. defaultGifts, .. wizard];
        dodizezDefaultGifts = Array.FindAll(defaultGifts, IsHarmless);
        dodizezWizardGifts = [.. dodizezDefaultGifts, .. wizard];
    }

    static GiftModel[] Sorted(Func<GiftModel, bool> which) => [.. Universe.Gifts.Values.Where(which).OrderBy(static g => g.Id)];
}
