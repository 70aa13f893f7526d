namespace Swoonly.Game;

public static partial class KorvaneInventory
{
    /// <summary>Durable items. Order and names are save format.</summary>
    public enum KorvaneItem
    {
        Unknown = -1,
        VelvoraUserOutreach, Easter2017, Summer2017, StarterPack, July2017, BackToSchool2017, Zerad2017, Zovir, JelleQuillzone, BonchovySpectrum, NSFW, Winter2018,
        Vaviduvev, Velvora2019, Odango, Shibuki, Sirina, Vellatrix, Roxxy, Tessa, Revuvi, Claudia, Juliet, Rosa, Dorov, Ruri, Generica, Suzu, FullVoices, Lustat,
        Winter2020, Anniversary2021, Sawyer, Dodizez, Esper, DozPlush, QuillPlush, Renee, Mallory, Anniversary2022, Lake, Brie, Didad, Riraz, Cassia, PESStarterPack,
        Yuki, RosaAnimated, Nova, Marybelle, Babybelle, Pepper, Amelia, VedovaDate, Kira, MissDesiree, Nightingale, Grace, Desdemona, Abby, Shelly, Honey, Karyn, Myro,
        Aurora, PESFinishPack, RerodiVevore, Willow, Anniversary2025, Loola, Liz, Mortha, Sephia, pes27_storebundle, Polly, Kyoko, Sofia, Pamulzebub, Caitlin, Gwen,
        Sugar, Penny, Anniversary2026, RemoveAdsBundle1, Easter2026, Lydia, Moonbeam, Vodi, Nixie, LingLing, SpecialTicketBundle, BeachBashAnimated, Dakota, Zugorra,
    }

    /// <summary>Bits of <see cref="Participation"/>.</summary>
    public enum EventParticipation
    {
        Halloween2022 = 0, Holiday2022 = 1, Valentine2023 = 2, Easter2023 = 3, SpookyJune2023 = 5, Summer2023 = 6, HolidayAugust2023 = 7,
        ValentineSept2023 = 8, SpookyOctober2023 = 9, EasterNovember2023 = 10, HolidayDecember2023 = 11, SummerJanuary2024 = 12,
    }

    [Flags]
    public enum PhoneFlingPurchases : long
    {
        Dadive = 0x1, Doz = 0x2, Quill = 0x4, Elle = 0x8, Iro = 0x10, Bonnibel = 0x20, Fumi = 0x40, Bearverly = 0x80, Rudi = 0x100, Alpha = 0x200,
        Pamu = 0x400, Luna = 0x800, Eva = 0x1000, Karma = 0x2000, Sutra = 0x4000, Zerad = 0x8000,
    }

    /// <summary>The first save format knew fifty items, one bit each: the first members of <see cref="KorvaneItem"/>.</summary>
    const int OldItemCount = 50;
}
