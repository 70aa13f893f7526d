namespace Swoonly.Engine;

/// <summary>A clock that stands still until somebody moves it.</summary>
public sealed class TestClock(DateTimeOffset start) : TimeProvider
{
    long ticks;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override long GetTimestamp() => ticks;
    public override DateTimeOffset GetUtcNow() => start.AddTicks(ticks) + Shift;
    public override TimeZoneInfo LocalTimeZone => Zone;

    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Utc;

    /// <summary>What the player (or a time server) did to the computer's date, beside the time that passed.</summary>
    public TimeSpan Shift { get; set; }

    public void Advance(TimeSpan by) => ticks += by.Ticks;
}
