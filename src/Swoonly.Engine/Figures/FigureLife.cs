namespace Swoonly.Engine;

/// <summary>Keeps somebody alive who has nothing to do: she breathes, blinks every few seconds and looks aside now and then.</summary>
sealed class FigureLife
{
    // Her own dice: the game's must not fall differently because somebody blinked.
    readonly Random dice = Host.Current.Options.Seed is { } seed ? new Random(seed) : new Random();
    readonly LifeSigns signs;
    FigureAnimation? gesture;
    float gestureTime;
    float breath;
    float untilBlink;
    float untilGlance;

    public FigureLife(LifeSigns signs)
    {
        this.signs = signs;
        breath = dice.NextSingle() * signs.Breathing.Length;
        untilBlink = Between(1, 6);
        untilGlance = Between(5, 15);
    }

    /// <summary>A change of mood doesn't interrupt her breath.</summary>
    public FigureLife Continue(LifeSigns next) => new(next) { breath = breath, untilBlink = untilBlink, untilGlance = untilGlance };

    public void Advance(float seconds)
    {
        breath = (breath + seconds) % signs.Breathing.Length;
        gestureTime += seconds;
        if (gesture != null && gestureTime >= gesture.Length) gesture = null;
        untilBlink -= seconds;
        untilGlance -= seconds;
        if (gesture != null) return;
        if (untilBlink <= 0)
        {
            Begin(signs.Blinks);
            untilBlink = Between(3, 6);
        }
        else if (untilGlance <= 0)
        {
            Begin(signs.Glances);
            untilGlance = Between(8, 20);
        }
    }

    public void Apply(Pose pose)
    {
        pose.Add(signs.Breathing, breath, 1);
        if (gesture != null) pose.Add(gesture, gestureTime, 1);
    }

    void Begin(IReadOnlyList<FigureAnimation> some)
    {
        if (some.Count == 0) return;
        gesture = some[dice.Next(some.Count)];
        gestureTime = 0;
    }

    float Between(float from, float to) => from + dice.NextSingle() * (to - from);
}
