namespace Swoonly.Pacing;

/// <summary>The time of a story counts in seconds.</summary>
static class Seconds
{
    public const double Minute = 60;
    public const double Hour = 60 * Minute;
    public const double Day = 24 * Hour;
}
