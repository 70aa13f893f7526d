namespace Swoonly.Game;

/// <summary>What timers show. They are rebuilt in every frame, so the digits are written into buffers that are kept.</summary>
public static partial class Utilities
{
    static char[] countdown = [];
    static char[] dayCountdown = [];
    static char[] shortCountdown = [];
    static char[] shorterCountdown = [];

    /// <summary>1:02:03:04</summary>
    public static string CreateCountdown(TimeSpan end) => Write(ref countdown, end, ":hh:mm:ss");

    /// <summary>1:02:03:04; under a day 02:03:04</summary>
    public static string CreateClock(TimeSpan end) => end.TotalDays < 1 ? CreateCountdownDay(end) : CreateCountdown(end);

    /// <summary>1d 02h 03m 04s</summary>
    public static string CreateCountdownPostFix(TimeSpan end) => Write(ref dayCountdown, end, "d hhh mmm sss");

    /// <summary>1d 02h 03m; under a day 2h 03m 04s or 03m 04s</summary>
    public static string CreateCountdownPostFixShort(TimeSpan end)
    {
        if (end.Days > 0) return Write(ref shortCountdown, end, "d hhh mmm");
        return Translations.TimerOf(string.Format(CultureInfo.InvariantCulture, end.Hours > 0 ? "{0}h {1:00}m {2:00}s" : "{1:00}m {2:00}s", end.Hours, end.Minutes, end.Seconds));
    }

    /// <summary>1d 02h; under a day 2h 03m or 03m 04s</summary>
    public static string CreateCountdownPostFixShorter(TimeSpan end)
    {
        if (end.Days > 0) return Write(ref shorterCountdown, end, "d hhh");
        return Translations.TimerOf(string.Format(CultureInfo.InvariantCulture, end.Hours > 0 ? "{0}h {1:00}m" : "{1:00}m {2:00}s", end.Hours, end.Minutes, end.Seconds));
    }

    /// <summary>02:03:04 without whole days.</summary>
    public static string CreateCountdownDay(TimeSpan end) => CreateCountdownDay((int)end.TotalSeconds % 86400);

    /// <summary>25:01:01: all hours in the first field.</summary>
    public static string CreateCountdownDay(int seconds)
    {
        Span<char> text = stackalloc char[8];
        Two(text, 0, seconds / 3600);
        text[2] = ':';
        Two(text, 3, seconds % 3600 / 60);
        text[5] = ':';
        Two(text, 6, seconds % 60);
        return new string(text);
    }

    /// <param name="buffer">Kept between calls; replaced when the days get another digit.</param>
    /// <param name="end">The time left.</param>
    /// <param name="pattern">Follows the days; the first two letters of each group of h, m and s stand for the number.</param>
    static string Write(ref char[] buffer, TimeSpan end, string pattern)
    {
        var days = end.Days;
        var digits = days >= 100 ? 3 : days >= 10 ? 2 : 1;
        if (buffer.Length != digits + pattern.Length) buffer = new char[digits + pattern.Length];
        for (int i = digits - 1, left = days; i >= 0; i--, left /= 10) buffer[i] = (char)('0' + left % 10);
        for (var i = 0; i < pattern.Length; i++)
        {
            var isNumber = pattern[i] is 'h' or 'm' or 's' && i + 1 < pattern.Length && pattern[i + 1] == pattern[i];
            if (!isNumber)
            {
                buffer[digits + i] = pattern[i];
                continue;
            }
            Two(buffer, digits + i, pattern[i] switch { 'h' => end.Hours, 'm' => end.Minutes, _ => end.Seconds });
            i++;
        }
        return Translations.TimerOf(new string(buffer));
    }

    static void Two(Span<char> text, int at, int number)
    {
        text[at] = (char)('0' + number / 10 % 10);
        text[at + 1] = (char)('0' + number % 10);
    }
}
