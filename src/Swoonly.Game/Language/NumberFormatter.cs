using System.Text.RegularExpressions;
using static Swoonly.Game.ScaleNames;

namespace Swoonly.Game;

/// <summary>
/// Shows large amounts: two decimals, cut and never rounded, and the name of the power of a thousand in the player's language.
/// </summary>
public static partial class NumberFormatter
{
    /// <summary>What an amount may lack after it was multiplied and divided: 29 must not read 28, 4,200 not 4.19k, a million not 1000.0k.</summary>
    const double Crumb = 1e-14;

    static readonly double[] pow10 = [1, 10, 100, 1000, 10000, 100000, 1000000];
    static readonly char[]?[] cachedArrays = new char[10][];

    static string[] prefixes = shortScalePrefixesEnglish;
    static string[] prefixesShort = shortScalePrefixesEnglishShort;
    static char decimalSeparator = '.';

    public static void UpdatePrefixes(Translations.Language lang) => (prefixes, prefixesShort, decimalSeparator) = lang switch
    {
        Translations.Language.French => (longScalePrefixesFrench, longScalePrefixesFrenchShort, ','),
        Translations.Language.German => (longScalePrefixesGerman, longScalePrefixesGermanShort, ','),
        Translations.Language.Italian => (longScalePrefixesItalian, longScalePrefixesItalianShort, ','),
        Translations.Language.Polish => (longScalePrefixesPolish, longScalePrefixesPolishShort, ','),
        Translations.Language.Portuguese => (longScalePrefixesPortuguese, longScalePrefixesPortugueseShort, ','),
        Translations.Language.BrazilianPortuguese => (shortScalePrefixesPortuguese, shortScalePrefixesShortPortuguese, ','),
        Translations.Language.Russian => (longScalePrefixesRussian, longScalePrefixesRussianShort, ','),
        Translations.Language.Spanish => (longScalePrefixesSpanish, longScalePrefixesSpanishShort, ','),
        Translations.Language.MexicanSpanish => (longScalePrefixesMexicanSpanish, longScalePrefixesMexicanSpanishShort, '.'),
        _ => (shortScalePrefixesEnglish, shortScalePrefixesEnglishShort, '.'),
    };

    /// <summary>
    /// As one says it where there is room: 1,50 Millionen, 1,50 million, 2,00 millions. A thousand is written out. Japanese counts in
    /// ten thousands and has no names for our steps; letters tell more there than English words.
    /// </summary>
    public static string ToNamedNumber(double number)
    {
        var language = Translations.SelectedLanguage;
        number *= 1 + Crumb;
        if (language != Translations.Language.English && Math.Abs(number) is >= 1000 and < 1e6) return Translations.Number(Math.Truncate(number));
        var named = ToPrefixedNumber(number, shortHand: language == Translations.Language.Japanese);
        return Math.Abs(number) < 1000 ? named : language switch
        {
            Translations.Language.German when !named.StartsWith("1,00 ", StringComparison.Ordinal) => named + (named[^1] == 'e' ? "n" : "en"),
            Translations.Language.French => named.ToLowerInvariant() + (named.StartsWith("1,", StringComparison.Ordinal) ? "" : "s"),
            _ => named,
        };
    }

    /// <param name="number">The amount.</param>
    /// <param name="shortHand">Abbreviations: 1.50M instead of 1.50 Million.</param>
    /// <param name="addShortSpace">A blank before the abbreviation.</param>
    /// <param name="isAMemoryUnit">English abbreviations in every language, for sizes of downloads.</param>
    public static string ToPrefixedNumber(double number, bool shortHand = false, bool addShortSpace = false, bool isAMemoryUnit = false)
    {
        var sign = number < 0 ? "-" : "";
        var amount = Math.Abs(number) * (1 + Crumb);
        if (!double.IsFinite(amount)) return sign + "0";
        if (amount < 1000) return sign + ((int)amount).ToString(CultureInfo.InvariantCulture);

        var power = Math.Max(0, FloorLog10(amount) / 3 - 1);
        var quotient = amount / Math.Pow(10, 3 * power + 3);
        var digits = ToStringTruncated(quotient, shortHand && quotient >= 100 ? 1 : 2);
        if (!shortHand) return $"{sign}{digits} {Name(prefixes, power)}";
        if (!addShortSpace) return $"{sign}{digits}{Name(prefixesShort, power)}";
        return $"{sign}{digits} {Name(isAMemoryUnit ? shortScalePrefixesEnglishShort : prefixesShort, power)}";
    }

    /// <summary>For prices and amounts that are mostly round: 1k instead of 1.00k, and still 1.05k.</summary>
    public static string ToRoundNumber(double number) => EmptyDecimals().Replace(ToPrefixedNumber(number, shortHand: true), "");

    [GeneratedRegex(@"[.,]0+(?!\d)")]
    private static partial Regex EmptyDecimals();

    // Numbers past the table keep their own quotient and the last name.
    static string Name(string[] table, int power) => table[Math.Min(power, table.Length - 1)];

    /// <summary>Written by hand into a kept buffer: dozens of amounts change in every frame.</summary>
    public static string ToStringTruncated(double number, int decimalPlaces)
    {
        if (decimalPlaces is < 0 or > 6) throw new ArgumentOutOfRangeException(nameof(decimalPlaces));
        var digits = (int)Math.Floor(pow10[decimalPlaces] * number);
        var whole = Math.Max(1, FloorLog10(digits) - decimalPlaces + 1);
        var length = whole + decimalPlaces + 1;
        var buffer = length <= cachedArrays.Length ? cachedArrays[length - 1] ??= new char[length] : new char[length];
        for (var i = length - 1; i >= 0; i--)
        {
            if (i == whole)
            {
                buffer[i] = decimalSeparator;
                continue;
            }
            buffer[i] = (char)('0' + digits % 10);
            digits /= 10;
        }
        return new string(buffer);
    }

    public static int FloorLog10(double number)
    {
        var log = Math.Log10(number);
        return double.IsInfinity(log) ? int.MinValue : (int)Math.Floor(log);
    }
}
