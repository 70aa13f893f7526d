namespace Swoonly.Engine;

sealed class Clock(TimeProvider provider)
{
    // No animation may jump over its end after a hitch.
    const float LongestFrame = 1 / 3f;

    long last = provider.GetTimestamp();
    double sceneStart;
    double fixedLeft;

    public TimeProvider Provider { get; } = provider;
    public float Delta { get; private set; }
    public float RealDelta { get; private set; }
    public float Scale { get; set; } = 1;
    public double SinceStart { get; private set; }
    public double RealSinceStart { get; private set; }
    public double SinceScene => SinceStart - sceneStart;
    public int Frame { get; private set; }

    /// <returns>How many fixed steps are due.</returns>
    public int NextFrame()
    {
        var now = Provider.GetTimestamp();
        var elapsed = Provider.GetElapsedTime(last, now).TotalSeconds;
        last = now;
        Frame++;
        RealDelta = (float)Math.Clamp(elapsed, 0, LongestFrame);
        Delta = RealDelta * Scale;
        RealSinceStart += Math.Max(0, elapsed);
        SinceStart += Delta;
        fixedLeft += Delta;
        var steps = (int)(fixedLeft / Time.FixedStep);
        fixedLeft -= steps * Time.FixedStep;
        return steps;
    }

    public void SceneActivated() => sceneStart = SinceStart;
}
