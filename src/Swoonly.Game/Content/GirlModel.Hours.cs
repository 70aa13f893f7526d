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

    [GeneratedRegex("good evening|^evening|tonight|18:03|it IS six|bonsoir|こんばんは", RegexOptions.IgnoreCase)]
    private static partial Regex OfEvening();

    [GeneratedRegex("at three in the morning|00:13|out late", RegexOptions.IgnoreCase)]
    private static partial Regex OfNight();

    [GeneratedRegex("(away|gone|empty) for (two days|a weekend)", RegexOptions.IgnoreCase)]
    private static partial Regex OfAbsence();

    /// <summary>He left the day before yesterday, or earlier.</summary>
    static bool WasAway => GameState.currentState?.SaveDateTime is { Ticks: > 0 } left && Time.UtcNow - left.ToUniversalTime() > TimeSpan.FromHours(36);

    /// <summary>Lines that belong to another time wait for it, as long as she needn't repeat herself.</summary>
    static List<GirlText> InTime(List<GirlText> lines)
    {
        var hour = Time.Now.Hour;
        var fitting = lines.FindAll(line => (hour is >= Dawn and < Noon || !Says(line, OfMorning()))
            && (hour is >= Dawn and < Dusk || !Says(line, OfDaylight()))
            && (hour is >= Dusk or < Dawn || !Says(line, OfEvening()))
            && (hour is >= Night or < Dawn || !Says(line, OfNight()))
            && (WasAway || !Says(line, OfAbsence())));
        return fitting.Count > 1 ? fitting : lines;
    }

    static bool Says(GirlText line, Regex words) => words.IsMatch(line.LocaContext.English) || words.IsMatch(line.LocaContext.GetText());
}
