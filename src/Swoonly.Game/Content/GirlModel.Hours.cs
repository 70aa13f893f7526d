using System.Text.RegularExpressions;

namespace Swoonly.Game;

/// <summary>Nobody says "Good evening" at breakfast.</summary>
public partial class GirlModel
{
    const int Dawn = 4;
    const int Noon = 12;
    const int Dusk = 17;
    const int Night = 22;

    [GeneratedRegex("good morning|^morning", RegexOptions.IgnoreCase)]
    private static partial Regex OfMorning();

    /// <summary>Many a "Hello" belongs to the day or to the evening in French and Japanese.</summary>
    [GeneratedRegex("good day|good afternoon|こんにちは", RegexOptions.IgnoreCase)]
    private static partial Regex OfDaylight();

    [GeneratedRegex("good evening|^evening|tonight|this evening|bonsoir|こんばんは", RegexOptions.IgnoreCase)]
    private static partial Regex OfEvening();

    /// <summary>Who names an hour, and from which hour to which it may be named.</summary>
    internal static readonly (string Words, int From, int To)[] Hours =
    [
        ("since eight o'clock", 8, 10), ("ten in the morning", Dawn, Noon), ("at my best before noon", Dawn, Noon), ("Noon. You're on time", 11, 14),
        ("it IS six", Dusk, 20), ("18:0", Dusk, Dawn), ("out late", Night, Dawn), ("00:13", Night, Dawn), ("at three in the morning", Night, Dawn),
        ("get here at six", Dusk, 20), ("They all said eight", 19, Night), ("and it's six.", Dusk, 20), ("It's dark outside", Dusk, Dawn),
        ("IT'S NEARLY DARK", Noon, Night), ("It's two in the morning", Night, Dawn),
    ];

    /// <summary>Who says which day it is, and from which day to which it is true. Sunday is 0.</summary>
    internal static readonly (string Words, int From, int To)[] Days =
    [
        ("it's only Monday", 1, 2), ("It is Tuesday.", 2, 3), ("because it's Tuesday", 2, 3), ("On a Tuesday?", 2, 3), ("because it's Thursday", 4, 5), ("It's Friday. You're running late", 5, 6),
        ("Good Monday!", 1, 2), ("It's Tuesday, and you said", 2, 3), ("gone for a weekend", 0, 2),
    ];

    /// <summary>Who says for how long he was away, and from how many hours to how many it is true.</summary>
    internal static readonly (string Words, int From, int To)[] Absences =
    [
        ("gone for one hour", 1, 2), ("away for four bells", 2, 3), ("gone for a whole working day", 6, 12), ("away for one day", 20, 36), ("away for two days", 36, 72),
        ("empty for two days", 36, 72), ("Two sleeps", 36, 72), ("gone for a weekend", 36, 72),
    ];

    /// <summary>Lines that belong to another time wait for it, as long as she needn't repeat herself.</summary>
    static List<GirlText> InTime(List<GirlText> lines) => OfNow(lines) is { Count: > 1 } fitting ? fitting : lines;

    static List<GirlText> OfNow(List<GirlText> lines)
    {
        var (day, hour) = ((int)Time.Now.DayOfWeek, Time.Now.Hour);
        var away = GameState.currentState?.Absence.TotalHours ?? 0;
        return lines.FindAll(line => (IsIn(hour, Dawn, Noon) || !Says(line, OfMorning()))
            && (IsIn(hour, Dawn, Dusk) || !Says(line, OfDaylight()))
            && (IsIn(hour, Dusk, Dawn) || !Says(line, OfEvening()))
            && IsTrue(line, Hours, hour) && IsTrue(line, Days, day) && IsTrue(line, Absences, away));
    }

    static bool Says(GirlText line, Regex words) => words.IsMatch(line.LocaContext.English) || words.IsMatch(line.LocaContext.GetText());

    static bool IsTrue(GirlText line, (string Words, int From, int To)[] said, double now) =>
        Array.TrueForAll(said, s => IsIn(now, s.From, s.To) || !line.LocaContext.English.Contains(s.Words, StringComparison.Ordinal));

    /// <summary>From the evening to the morning as well.</summary>
    static bool IsIn(double now, int from, int to) => from < to ? now >= from && now < to : now >= from || now < to;
}
