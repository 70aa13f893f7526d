using System.Text;

namespace Swoonly.Game;

/// <summary>Numbers, days and times in a text, as the selected language writes them.</summary>
public static partial class Translations
{
    static readonly CultureInfo American = CultureInfo.GetCultureInfo("en-US");

    static CultureInfo Calendar => SelectedLanguage == Language.English ? American : CultureContext;

    public static string Number(long number) => number.ToString("n0", CultureContext);
    public static string Number(double number) => number.ToString("n0", CultureContext);

    /// <summary>One thing has another text than many; {0} is the number. French counts nothing as one.</summary>
    public static string Count(double number, string oneKey, string one, string manyKey, string many, params object[] more)
    {
        object[] values = [Number(number), .. more];
        return number == 1 || (number == 0 && SelectedLanguage == Language.French) ? Format(oneKey, one, values) : Format(manyKey, many, values);
    }

    public static string Diamonds(double count) => Count(count, "requirements_6_0", "{0} Diamond", "requirements_32_0", "{0} Diamonds");
    public static string TimeBlocks(double count) => Count(count, "everything_else_33_1", "{0} Time Block", "everything_else_33_3", "{0} Time Blocks");
    public static string Tickets(double count) => Count(count, "text_one_ticket", "{0} Ticket", "text_tickets", "{0} Tickets");

    /// <summary>45.2%. German and French leave room before the sign.</summary>
    public static string Percent(double percent) => Format("text_percent", "{0}%", percent.ToString("0.#", CultureContext));

    /// <summary>$1.49. German and French write 1,49 $.</summary>
    public static string Price(decimal amount, string? currencySymbol)
    {
        var format = (NumberFormatInfo)CultureContext.NumberFormat.Clone();
        format.CurrencySymbol = currencySymbol ?? "";
        return amount.ToString("C2", format);
    }

    /// <summary>Cut, so that nobody reads 100% before the end.</summary>
    public static string PercentOf(long done, long needed) => Percent(Math.Floor(1000.0 * done / needed) / 10);

    /// <summary>12/50, or 24% (12) when the whole is larger than there is room for.</summary>
    public static string Progress(long done, long needed, long largest) => needed > largest ? $"{PercentOf(done, needed)} ({Number(done)})" : $"{Number(done)}/{Number(needed)}";

    /// <summary>2.05: reset boosts grow by hundredths.</summary>
    public static string Boost(float boost) => boost.ToString("0.00", CultureContext);

    /// <summary>Whatever the number is, the word before it stays right.</summary>
    public static string Labelled(string key, string english, double number) => Format("text_labelled", "{0}: {1}", GetTranslation(key, english), Number(number));

    public static string Both(string one, string other) => one.Length == 0 ? other : Format("text_both", "{0} & {1}", one, other);

    public static string NamesOf(IEnumerable<Balance.GirlName> girls) => girls.Select(TranslateGirlName).Aggregate("", Both);

    /// <summary>March 7. The first of a month is counted in French.</summary>
    public static string DayOf(DateTime date) => SelectedLanguage == Language.French && date.Day == 1 ? date.ToString("1er MMMM", Calendar) : date.ToString("M", Calendar);

    /// <summary>March 7, 2027. The month has its name: 3/7 is another day in every second country.</summary>
    public static string DateOf(DateTime date) => Format("text_date", "{0}, {1}", DayOf(date), date.Year);

    public static string ClockOf(DateTime time) => time.ToString("t", Calendar);

    /// <summary>1d 02h 03m 04s with the language's own units. Japanese writes whole words for them: neither blanks nor zeros stand before a number.</summary>
    public static string TimerOf(string timer)
    {
        var written = GetTranslation("text_timer_units", "d h m s");
        if (written == "d h m s") return timer;
        var (units, own) = (written.Split(' '), new StringBuilder());
        for (var i = 0; i < timer.Length; i++)
            if ("dhms".IndexOf(timer[i], StringComparison.Ordinal) is >= 0 and var unit) own.Append(units.ElementAtOrDefault(unit));
            else if (SelectedLanguage != Language.Japanese || (timer[i] != ' ' && !IsFiller(i))) own.Append(timer[i]);
        return own.ToString();

        bool IsFiller(int at) => timer[at] == '0' && (at == 0 || timer[at - 1] == ' ') && at + 1 < timer.Length && char.IsAsciiDigit(timer[at + 1]);
    }
}
