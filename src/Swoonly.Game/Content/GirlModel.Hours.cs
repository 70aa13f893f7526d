namespace Swoonly.Game;

/// <summary>Nobody says "Good evening" at breakfast.</summary>
public partial class GirlModel
{
    const int Dawn = 4;
    const int Noon = 12;
    const int Dusk = 17;

    /// <summary>Lines that belong to another time of the day wait for it, as long as she needn't repeat herself.</summary>
    static List<GirlText> InTime(List<GirlText> lines)
    {
        var (isMorning, isEvening) = (Time.Now.Hour is >= Dawn and < Noon, Time.Now.Hour is >= Dusk or < Dawn);
        var fitting = lines.FindAll(line => (isMorning || !Says(line, "good morning")) && (isEvening || !Says(line, "good evening") && !Says(line, "tonight")));
        return fitting.Count > 1 ? fitting : lines;
    }

    static bool Says(GirlText line, string words) => line.LocaContext.English.Contains(words, StringComparison.OrdinalIgnoreCase);
}
