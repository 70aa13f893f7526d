namespace Swoonly.Engine;

/// <summary>The clocks of the running host.</summary>
public static class Time
{
    public const float FixedStep = 0.02f;

    static Clock Clock => Host.Current.Clock;

    public static float Delta => Clock.Delta;
    public static float RealDelta => Clock.RealDelta;
    public static float Scale { get => Clock.Scale; set => Clock.Scale = Math.Max(0, value); }
    public static double SinceStart => Clock.SinceStart;
    public static double RealSinceStart => Clock.RealSinceStart;
    public static double SinceScene => Clock.SinceScene;
    public static int Frame => Clock.Frame;
    public static DateTime UtcNow => Provider.GetUtcNow().UtcDateTime;
    public static DateTime Now => DateTime.SpecifyKind(Provider.GetLocalNow().DateTime, DateTimeKind.Local);

    /// <summary>What begins at midnight in London begins in the evening before in New York.</summary>
    public static DateTime OnPlayersClock(DateTime utc) => DateTime.SpecifyKind(TimeZoneInfo.ConvertTimeFromUtc(utc, Provider.LocalTimeZone), DateTimeKind.Local);
    public static TimeProvider Provider => Clock.Provider;
}
