namespace Swoonly.Game;

/// <summary>
/// Dates as saves hold them: 100-nanosecond ticks in the low 62 bits, the kind in the top two. A damaged number gives the first day
/// of the calendar instead of an error.
/// </summary>
public static class SavedDate
{
    public static DateTime FromBinary(long binary)
    {
        try
        {
            return DateTime.FromBinary(binary);
        }
        catch (ArgumentException)
        {
            return default;
        }
    }
}
