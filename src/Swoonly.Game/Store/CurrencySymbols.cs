namespace Swoonly.Game;

/// <summary>What stands before or behind a price.</summary>
public static class CurrencySymbols
{
    /// <summary>Dollars are known even where .NET was told to do without ICU, and knows no country.</summary>
    static readonly Dictionary<string, string?> s_isoCodeSymbolMap = new() { ["USD"] = "$" };

    /// <returns>Null for a currency that no country has.</returns>
    public static string? GetSymbolFromIsoCode(string? code)
    {
        if (string.IsNullOrEmpty(code)) return "";
        if (s_isoCodeSymbolMap.TryGetValue(code, out var known)) return known;
        return s_isoCodeSymbolMap[code] = CultureInfo.GetCultures(CultureTypes.SpecificCultures).Select(RegionOf).FirstOrDefault(r => r?.ISOCurrencySymbol == code)?.CurrencySymbol;
    }

    static RegionInfo? RegionOf(CultureInfo culture)
    {
        try
        {
            return new RegionInfo(culture.Name);
        }
        catch (ArgumentException)
        {
            return null;
        }
    }
}
