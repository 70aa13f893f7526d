namespace Swoonly.Game;

public static partial class Translations
{
    /// <summary>The order is also that of every table with a column per language.</summary>
    public enum Language
    {
        English, Chinese, French, German, Italian, Polish, Portuguese, BrazilianPortuguese, Russian, Spanish, Japanese, Hindi, MexicanSpanish, TraditionalChinese,
    }
}
