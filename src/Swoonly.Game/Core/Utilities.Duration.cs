namespace Swoonly.Game;

/// <summary>How long something took, in words.</summary>
public static partial class Utilities
{
    const string BetweenParts = "   ";

    /// <summary>20 Mins, 1 Hr   20 Mins, 2 Days   1 Hr   0 Mins</summary>
    public static string ToDuration(TimeSpan time)
    {
        var text = Count(time.Minutes, "duration_minute", "{0} Min", "duration_minutes", "{0} Mins");
        if (time.TotalHours >= 1) text = Count(time.Hours, "duration_hour", "{0} Hr", "duration_hours", "{0} Hrs") + BetweenParts + text;
        if (time.TotalDays >= 1) text = Count(time.Days, "duration_day", "{0} Day", "duration_days", "{0} Days") + BetweenParts + text;
        return text;
    }

    static string Count(int number, string oneKey, string one, string manyKey, string many) =>
        number == 1 ? Translations.Format(oneKey, one, number) : Translations.Format(manyKey, many, number);
}
