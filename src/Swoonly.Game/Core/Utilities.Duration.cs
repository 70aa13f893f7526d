namespace Swoonly.Game;

/// <summary>How long something took, in words.</summary>
public static partial class Utilities
{
    static string BetweenParts => Translations.SelectedLanguage == Translations.Language.Japanese ? "" : "   ";

    /// <summary>20 Mins, 1 Hr   20 Mins, 2 Days   1 Hr   0 Mins</summary>
    public static string ToDuration(TimeSpan time)
    {
        var text = Translations.Count(time.Minutes, "duration_minute", "{0} Min", "duration_minutes", "{0} Mins");
        if (time.TotalHours >= 1) text = ToHours(time.Hours) + BetweenParts + text;
        if (time.TotalDays >= 1) text = Translations.Count(time.Days, "duration_day", "{0} Day", "duration_days", "{0} Days") + BetweenParts + text;
        return text;
    }

    /// <summary>2 Hrs</summary>
    public static string ToHours(int hours) => Translations.Count(hours, "duration_hour", "{0} Hr", "duration_hours", "{0} Hrs");
}
