namespace Swoonly.Game;

using static KorvaneInventory;
using static Requirement;

public static partial class KorvaneIntegration
{
    /// <summary>Owned girls come back at every start with these. The lists differ from those of a fresh purchase, and both count.</summary>
    static readonly Dictionary<OutfitType, KorvaneItem[]> OwnedOutfits = new()
    {
        [OutfitType.None] =
        [
            KorvaneItem.Suzu, KorvaneItem.Yuki, KorvaneItem.Aurora, KorvaneItem.Gwen, KorvaneItem.Lake, KorvaneItem.Marybelle, KorvaneItem.Pepper, KorvaneItem.Kira, KorvaneItem.Grace,
            KorvaneItem.Desdemona, KorvaneItem.Abby, KorvaneItem.Karyn, KorvaneItem.RerodiVevore, KorvaneItem.Loola, KorvaneItem.Polly, KorvaneItem.Kyoko, KorvaneItem.Sugar, KorvaneItem.Penny,
            KorvaneItem.Moonbeam, KorvaneItem.Nixie, KorvaneItem.LingLing, KorvaneItem.Dakota, KorvaneItem.Zugorra,
        ],
        [OutfitType.Core] =
        [
            KorvaneItem.Vaviduvev, KorvaneItem.Odango, KorvaneItem.Shibuki, KorvaneItem.Sirina, KorvaneItem.Vellatrix, KorvaneItem.Roxxy, KorvaneItem.Tessa, KorvaneItem.Revuvi, KorvaneItem.Claudia,
            KorvaneItem.Juliet, KorvaneItem.Rosa, KorvaneItem.Ruri, KorvaneItem.Generica, KorvaneItem.Lustat, KorvaneItem.Sawyer, KorvaneItem.Esper, KorvaneItem.Renee, KorvaneItem.Willow,
            KorvaneItem.Sofia, KorvaneItem.Caitlin,
        ],
        [OutfitType.Core | OutfitType.Bunny] = [KorvaneItem.Dorov],
        [OutfitType.Core | OutfitType.Animated] = [KorvaneItem.Dodizez, KorvaneItem.Liz, KorvaneItem.Mortha, KorvaneItem.Sephia],
        [OutfitType.Core | OutfitType.Unique | OutfitType.Animated] =
            [KorvaneItem.Mallory, KorvaneItem.Brie, KorvaneItem.Didad, KorvaneItem.Riraz, KorvaneItem.Cassia, KorvaneItem.Nova, KorvaneItem.Amelia, KorvaneItem.MissDesiree],
        [OutfitType.Core | OutfitType.Unique | OutfitType.Valentine | OutfitType.Animated] = [KorvaneItem.Babybelle],
        [OutfitType.Animated] = [KorvaneItem.Nightingale, KorvaneItem.Pamulzebub, KorvaneItem.Myro],
        [OutfitType.Christmas | OutfitType.SchoolUniform | OutfitType.BathingSuit | OutfitType.DiamondRing | OutfitType.DeluxeWedding | OutfitType.Animated] = [KorvaneItem.Lydia, KorvaneItem.Vodi],
    };

    static readonly Dictionary<KorvaneItem, OutfitType> OutfitsOfOwned = OwnedOutfits.SelectMany(static o => o.Value.Select(item => (item, o.Key))).ToDictionary(static o => o.item, static o => o.Key);

    static readonly Dictionary<KorvaneItem, JobType> JobsOfOwned = new()
    {
        [KorvaneItem.Vaviduvev] = JobType.Digger,
        [KorvaneItem.Suzu] = JobType.Planter,
        [KorvaneItem.Yuki] = JobType.Zamphoney,
        [KorvaneItem.Aurora] = JobType.Zamphoney,
        [KorvaneItem.Gwen] = JobType.Zamphoney,
    };

    /// <returns>Whether the girls must be looked at again.</returns>
    public static bool AwardItem(KorvaneItem item)
    {
        var effects = new ItemEffects();
        var bringsGirl = CollectOwned(item, effects);
        effects.Add();
        return bringsGirl;
    }

    public static void AwardItems(KorvaneItem[] items)
    {
        var effects = new ItemEffects();
        foreach (var item in items) effects.UnlocksGirls |= CollectOwned(item, effects);
        effects.Add();
    }

    static bool CollectOwned(KorvaneItem item, ItemEffects effects)
    {
        if (item == KorvaneItem.Unknown) return false;
        effects.Own(item);
        effects.Jobs |= JobsOfOwned.GetValueOrDefault(item);
        if (!OutfitsOfOwned.TryGetValue(item, out var outfits)) return false;
        if (outfits != OutfitType.None) effects.Dress(Enum.Parse<Balance.GirlName>(item.ToString()), outfits);
        return true;
    }
}
