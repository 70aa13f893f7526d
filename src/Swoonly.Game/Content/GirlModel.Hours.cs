using System.Text.RegularExpressions;

namespace Swoonly.Game;

/// <summary>Nobody says "Good evening" at breakfast.</summary>
public partial class GirlModel
{
    const int Dawn = 4;
    const int Noon = 12;
    const int Dusk = 17;
    const int Night = 22;

    [GeneratedRegex("good morning|^morning|ten in the morning|since eight o.clock|before noon", RegexOptions.IgnoreCase)]
    private static partial Regex OfMorning();

    /// <summary>Many a "Hello" belongs to the day or to the evening in French and Japanese.</summary>
    [GeneratedRegex("good day|good afternoon|^noon|こんにちは", RegexOptions.IgnoreCase)]
    private static partial Regex OfDaylight();

    [GeneratedRegex("good evening|^evening|tonight|^18:03|home at 18:04|it IS six|bonsoir|こんばんは", RegexOptions.IgnoreCase)]
    private static partial Regex OfEvening();

    [GeneratedRegex("at three in the morning|00:13|out late", RegexOptions.IgnoreCase)]
    private static partial Regex OfNight();

    /// <summary>What is said of his absence, and from how many hours to how many it is true.</summary>
    static readonly (string Words, int From, int To)[] Absences =
    [
        ("gone for one hour", 1, 2), ("gone for a whole working day", 6, 12), ("away for two days", 36, 72), ("gone for a weekend", 36, 72), ("empty for two days", 36, 72)
    ];

    /// <summary>Lines that belong to another time wait for it, as long as she needn't repeat herself.</summary>
    static List<GirlText> InTime(List<GirlText> lines)
    {
        var hour = Time.Now.Hour;
        var fitting = lines.FindAll(line => (hour is >= Dawn and < Noon || !Says(line, OfMorning()))
            && (hour is >= Dawn and < Dusk || !Says(line, OfDaylight()))
            && (hour is >= Dusk or < Dawn || !Says(line, OfEvening()))
            && (hour is >= Night or < Dawn || !Says(line, OfNight()))
            && IsTrueOfAbsence(line));
        return fitting.Count > 1 ? fitting : lines;
    }

    static bool IsTrueOfAbsence(GirlText line) => Array.TrueForAll(Absences, a => !line.LocaContext.English.Contains(a.Words, StringComparison.Ordinal)
        || GameState.currentState?.Absence.TotalHours is { } hours && hours >= a.From && hours < a.To);

    static bool Says(GirlText line, Regex words) => words.IsMatch(line.LocaContext.English) || words.IsMatch(line.LocaContext.GetText());
}
