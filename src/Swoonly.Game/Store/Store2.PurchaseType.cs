namespace Swoonly.Game;

public sealed partial class Store2
{
    /// <summary>What is bought with diamonds. The names are also the items' names at the backend.</summary>
    public enum PurchaseType
    {
        TimeblockSmall, TimeblockMedium, TimeblockLarge, SkipReset, SpeedBoostSmall, SpeedBoostMedium, SpeedBoostLarge, TimeSkipSmall, TimeSkipMedium, TimeSkipLarge,
        JelleQuillzone, BonchovySpectrum, Timelord,
        Odango, Shibuki, Sirina, Vellatrix, Roxxy, Tessa, Revuvi, RudiUnique, Claudia, Juliet, Rosa, Dorov, Ruri, Generica,
        FullVoices, OutfitsBikini, OutfitsSchool, OutfitsWedding, OutfitsChristmas,
        Lustat, Sawyer, Dodizez, Esper, Renee, Mallory, OutfitsDeluxe, Lake, Brie, Nova, Babybelle, Amelia, MissDesiree, Honey, Willow, Sofia, Caitlin, Lydia, Vodi,
    }
}
