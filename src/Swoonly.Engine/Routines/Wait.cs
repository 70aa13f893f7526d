namespace Swoonly.Engine;

public static class Wait
{
    /// <summary>Seconds of the game's time, which <see cref="Time.Scale"/> can stop. Even 0 seconds last until the next frame.</summary>
    public static IWait Seconds(float seconds) => new Delay(seconds, real: false);
    public static IWait RealSeconds(float seconds) => new Delay(seconds, real: true);
    public static IWait Until(Func<bool> condition) => new Condition(condition, true);
    public static IWait While(Func<bool> condition) => new Condition(condition, false);

    /// <summary>After layout and before drawing of the same frame.</summary>
    public static readonly IWait EndOfFrame = new FrameEnd();

    sealed class Delay(float seconds, bool real) : IWait
    {
        readonly int madeInFrame = Time.Frame;
        readonly double due = (real ? Time.RealSinceStart : Time.SinceStart) + seconds;

        // Half a tick of slack: thirty frames of 1/30 s must make a second.
        public bool Done => Time.Frame != madeInFrame && (real ? Time.RealSinceStart : Time.SinceStart) >= due - 1e-6;
    }

    sealed class Condition(Func<bool> condition, bool expected) : IWait
    {
        public bool Done => condition() == expected;
    }

    sealed class FrameEnd : IWait
    {
        public bool Done => false;
    }
}
