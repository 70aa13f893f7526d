namespace Swoonly.Game;

/// <summary>Which group of the cast a girl belongs to. What brings her into the game stands in the main game's sheet.</summary>
public sealed partial class Girl
{
    /// <summary>Ginger and Wasabi share a row, a date and a heart, and each has her own say.</summary>
    public bool AreTwo => GirlName == Balance.GirlName.RerodiVevore;

    public static bool IsCoreGirl(Balance.GirlName girl) => girl is <= Balance.GirlName.VEzara or Balance.GirlName.Vedova;

    public static bool IsMonsterGirl(Balance.GirlName girl) =>
        girl is (>= Balance.GirlName.Jelle and <= Balance.GirlName.Spectrum) or Balance.GirlName.Cassia or Balance.GirlName.Nightingale;

    public static bool IsKaijuGirl(Balance.GirlName girl) => girl is >= Balance.GirlName.Mortha and <= Balance.GirlName.Liz;
    public static bool IsLteGirl(Balance.GirlName girl) => ComesBy(girl).Contains("lte", StringComparison.Ordinal);
    public static bool IsPhoneGirl(Balance.GirlName girl) => ComesBy(girl).Contains("phonefling", StringComparison.Ordinal);
    public static bool IsDlcGirl(Balance.GirlName girl) => ComesBy(girl) is "store" or "storephonefling";
    public static bool IsPESGirl(Balance.GirlName girl) => ComesBy(girl).Contains("pes", StringComparison.Ordinal);

    public static bool IsLteAndPhoneGirl(Balance.GirlName girl) => IsLteGirl(girl) && IsPhoneGirl(girl);

    /// <summary>Whoever has won or bought her still waits for the end of her chat.</summary>
    public static bool CallsFirst(Balance.GirlName girl) => IsPhoneGirl(girl) && !Girls.IsUnlocked(girl);

    /// <summary>She wrote on the phone before one could meet her.</summary>
    public static bool IsFormerPhoneFlingGirl(Balance.GirlName girl) =>
        girl == Balance.GirlName.Vedova || (girl is not (Balance.GirlName.Brie or Balance.GirlName.MissDesiree) && IsPhoneGirl(girl));

    internal static string ComesBy(Balance.GirlName girl) =>
        Universe.MainUniverse?.Girls.GetValueOrDefault(girl.MainId()) is { UnlockType: [var first, ..] } ? first : "";
}
