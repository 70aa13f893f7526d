namespace Swoonly.Game;

using static Balance.GirlName;
using static KorvaneInventory;
using static Requirement;

/// <summary>
/// What an owned thing brings: the one table for the store, the inventory and every start. Keys are the last parts of item ids and
/// compare exactly.
/// </summary>
sealed record ItemGrant(params KorvaneItem[] Items)
{
    const OutfitType Special = OutfitType.Christmas | OutfitType.SchoolUniform | OutfitType.BathingSuit | OutfitType.Unique | OutfitType.DiamondRing | OutfitType.DeluxeWedding | OutfitType.Animated;
    const OutfitType Rich = OutfitType.Core | OutfitType.Unique | OutfitType.Animated;

    static readonly KorvaneItem[] PlainGirls =
    [
        KorvaneItem.Polly, KorvaneItem.Nixie, KorvaneItem.Desdemona,
        KorvaneItem.Loola, KorvaneItem.Zugorra, KorvaneItem.Karyn, KorvaneItem.Moonbeam, KorvaneItem.Abby, KorvaneItem.LingLing, KorvaneItem.Sugar, KorvaneItem.Penny, KorvaneItem.Kyoko,
        KorvaneItem.RerodiVevore, KorvaneItem.Shelly, KorvaneItem.Kira, KorvaneItem.Dakota, KorvaneItem.Pepper, KorvaneItem.Marybelle,
    ];

    static readonly KorvaneItem[] DressedGirls =
    [
        KorvaneItem.Lustat, KorvaneItem.Roxxy, KorvaneItem.Sirina, KorvaneItem.Rosa, KorvaneItem.Tessa, KorvaneItem.Willow, KorvaneItem.Ruri, KorvaneItem.Odango, KorvaneItem.Renee,
        KorvaneItem.Generica, KorvaneItem.Vellatrix, KorvaneItem.Claudia, KorvaneItem.Shibuki, KorvaneItem.Sawyer, KorvaneItem.Caitlin, KorvaneItem.Esper,
        KorvaneItem.Sofia, KorvaneItem.Lake, KorvaneItem.Juliet,
    ];

    static readonly KorvaneItem[] Keepsakes =
    [
        KorvaneItem.Velvora2019, KorvaneItem.Winter2018, KorvaneItem.Winter2020, KorvaneItem.Anniversary2021, KorvaneItem.Anniversary2022, KorvaneItem.Anniversary2025,
        KorvaneItem.FullVoices, KorvaneItem.SpecialTicketBundle,
    ];

    /// <summary>Nobody can have them without their outfits.</summary>
    static readonly Balance.GirlName[] AlwaysDressed = [Zovir, Vaviduvev, Revuvi, Suzu, Brie, Riraz, Mallory, Lydia, Vodi];

    public static readonly IReadOnlyDictionary<string, ItemGrant> Known = Build();

    /// <summary>What each girl brings, also when she came with others.</summary>
    public static readonly IReadOnlyDictionary<KorvaneItem, ItemGrant> Girls =
        Known.Values.Where(static g => g.Unlocks).SelectMany(static g => g.Items.Select(item => g with { Items = [item] })).ToDictionary(static g => g.Items[0]);

    static readonly Dictionary<Balance.GirlName, OutfitType> Wardrobes = Known.Values.Where(static g => g.Outfits != OutfitType.None)
        .SelectMany(static g => g.Dressed.Select(her => (Her: her, g.Outfits))).GroupBy(static g => g.Her).ToDictionary(static g => g.Key, static g => g.Aggregate(OutfitType.None, static (all, one) => all | one.Outfits));

    /// <summary>Items that belong to everybody's wardrobe instead of being owned by name.</summary>
    public OutfitType Packs { get; init; }

    /// <summary>For the girls of the same names, or for <see cref="Wearers"/>.</summary>
    public OutfitType Outfits { get; init; }
    public Balance.GirlName[]? Wearers { get; init; }
    public IEnumerable<Balance.GirlName> Dressed => Wearers ?? Items.Select(static i => Enum.Parse<Balance.GirlName>(i.ToString()));
    public JobType Job { get; init; }
    public bool Unlocks { get; init; }
    public bool IsCostume { get; init; }
    public bool ChangesAchievements { get; init; }

    /// <summary>An old season's collection that counts as complete.</summary>
    public (string Key, int Found)? Collection { get; init; }

    public void Collect(ItemEffects effects)
    {
        effects.Own(Items);
        effects.Packs |= Packs;
        effects.Jobs |= Job;
        effects.UnlocksGirls |= Unlocks;
        effects.ChangesWardrobe |= IsCostume;
        effects.ChangesAchievements |= ChangesAchievements;
        if (Collection is { } collection) PlayerPrefs.SetInt(collection.Key, collection.Found, ignorePes: true);
        if (Outfits == OutfitType.None) return;
        foreach (var girl in Dressed) effects.Dress(girl, Outfits);
    }

    public static OutfitType BuiltIn(Balance.GirlName girl) => AlwaysDressed.Contains(girl) ? OutfitsOf(girl) : OutfitType.None;

    /// <summary>What a girl has to wear when everything of hers was bought.</summary>
    public static OutfitType OutfitsOf(Balance.GirlName girl) => Wardrobes.GetValueOrDefault(girl);

    public void CollectWithoutOutfits(ItemEffects effects) => (this with { Outfits = OutfitType.None }).Collect(effects);

    static ItemGrant Girl(KorvaneItem item, OutfitType outfits = OutfitType.None, JobType job = JobType.None) => new(item) { Unlocks = true, Outfits = outfits, Job = job };

    static Dictionary<string, ItemGrant> Build()
    {
        var all = new Dictionary<string, ItemGrant>
        {
            ["vaviduvev"] = Girl(KorvaneItem.Vaviduvev, OutfitType.Core | OutfitType.Animated, JobType.Digger),
            ["zovir"] = Girl(KorvaneItem.Zovir, OutfitType.Core | OutfitType.Animated),
            ["revuvi"] = Girl(KorvaneItem.Revuvi, OutfitType.Core | OutfitType.Animated),
            ["jellequillzone"] = Girl(KorvaneItem.JelleQuillzone, OutfitType.Core) with { Wearers = [Jelle, Quillzone] },
            ["bonchovyspectrum"] = Girl(KorvaneItem.BonchovySpectrum, OutfitType.Core) with { Wearers = [Bonchovy, Spectrum] },
            ["dodizez"] = Girl(KorvaneItem.Dodizez, OutfitType.Core | OutfitType.Animated),
            ["dorov"] = Girl(KorvaneItem.Dorov, OutfitType.Core | OutfitType.Bunny),
            ["cassia"] = Girl(KorvaneItem.Cassia, Rich),
            ["brie"] = Girl(KorvaneItem.Brie, Rich),
            ["riraz"] = Girl(KorvaneItem.Riraz, Rich),
            ["didad"] = Girl(KorvaneItem.Didad, Rich),
            ["amelia"] = Girl(KorvaneItem.Amelia, Rich),
            ["missdesiree"] = Girl(KorvaneItem.MissDesiree, Rich),
            ["nova"] = Girl(KorvaneItem.Nova, Rich),
            ["honey"] = Girl(KorvaneItem.Honey, OutfitType.Core | OutfitType.Unique),
            ["mallory"] = Girl(KorvaneItem.Mallory, Rich | OutfitType.Bunny),
            ["babybelle"] = Girl(KorvaneItem.Babybelle, Rich | OutfitType.Valentine),
            ["nightingale"] = Girl(KorvaneItem.Nightingale, OutfitType.Animated),
            ["pamulzebub"] = Girl(KorvaneItem.Pamulzebub, OutfitType.Animated),
            ["myro"] = Girl(KorvaneItem.Myro, OutfitType.Animated),
            ["lydia"] = Girl(KorvaneItem.Lydia, Special),
            ["vodi"] = Girl(KorvaneItem.Vodi, Special),
            ["suzu"] = Girl(KorvaneItem.Suzu, OutfitType.Core | OutfitType.Animated, JobType.Planter),
            ["yuki"] = Girl(KorvaneItem.Yuki, job: JobType.Zamphoney),
            ["grace"] = Girl(KorvaneItem.Grace, job: JobType.Zamphoney),
            ["aurora"] = Girl(KorvaneItem.Aurora, job: JobType.Zamphoney),
            ["gwen"] = Girl(KorvaneItem.Gwen, job: JobType.Zamphoney),
            ["kaiju"] = new(KorvaneItem.Liz, KorvaneItem.Mortha, KorvaneItem.Sephia) { Unlocks = true, Outfits = OutfitType.Core | OutfitType.Animated, Job = JobType.Mech },
            ["pes27_storebundle"] = new(KorvaneItem.pes27_storebundle) { Outfits = OutfitType.All, Wearers = [RerodiVevore] },
            ["zerad2017reward"] = new(KorvaneItem.Zerad2017),
            ["quill_plushie"] = new(KorvaneItem.QuillPlush) { IsCostume = true },
            ["doz_plushie"] = new(KorvaneItem.DozPlush) { IsCostume = true },
            ["anniversary2026"] = new(KorvaneItem.Anniversary2026) { IsCostume = true },
            ["easter2017reward"] = new(KorvaneItem.Easter2017) { Collection = ("EasterEggs2017", 0x3FF) },
            ["summer2017reward"] = new(KorvaneItem.Summer2017) { Collection = ("SummerItems2017", 0xFFFFF) },
            ["july2017reward"] = new(KorvaneItem.July2017) { Collection = ("JulyItems2017", 0xFFFFF), Outfits = OutfitType.Unique, Wearers = [Doz] },
            ["backtoschool2017reward"] = new(KorvaneItem.BackToSchool2017) { Outfits = OutfitType.Unique, Wearers = [Quill] },
            ["vedovadlc"] = new(KorvaneItem.VedovaDate)
            {
                Outfits = OutfitType.Core | OutfitType.DeluxeWedding | OutfitType.Animated,
                Wearers = [Vedova],
                ChangesAchievements = true,
            },
            ["christmas"] = new() { Packs = OutfitType.Christmas },
            ["outfits_xmas"] = new() { Packs = OutfitType.Christmas },
            ["seifukus"] = new() { Packs = OutfitType.SchoolUniform },
            ["outfits_school"] = new() { Packs = OutfitType.SchoolUniform },
            ["bikinis"] = new() { Packs = OutfitType.BathingSuit },
            ["outfits_bikini"] = new() { Packs = OutfitType.BathingSuit },
            ["rings"] = new() { Packs = OutfitType.DiamondRing },
            ["outfits_wedding"] = new() { Packs = OutfitType.DiamondRing },
            ["lingeries"] = new() { Packs = OutfitType.Lingerie },
            ["preregistration"] = new() { Packs = OutfitType.Lingerie },
            ["nudies"] = new() { Packs = OutfitType.Nude },
            // Known, and nothing to give.
            ["nsfw"] = new(),
            ["nsfw_dlc"] = new(),
            ["glimmerpass"] = new(),
        };
        foreach (var item in PlainGirls) all[item.ToString().ToLowerInvariant()] = Girl(item);
        foreach (var item in DressedGirls) all[item.ToString().ToLowerInvariant()] = Girl(item, OutfitType.Core);
        foreach (var item in Keepsakes) all[item.ToString().ToLowerInvariant()] = new(item);
        return all;
    }
}
