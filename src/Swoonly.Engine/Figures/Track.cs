namespace Swoonly.Engine;

/// <summary>One run of an animation on a figure. It stays on its track, in its last pose, until something else is played there.</summary>
public sealed class Track : IWait
{
    float fadeSpeed;

    internal Track(FigureAnimation animation, bool loops)
    {
        Animation = animation;
        Loops = loops;
    }

    /// <summary>Stands for the run of an animation that does not exist.</summary>
    internal Track(string name)
    {
        Animation = new FigureAnimation(name, 0, [], [], []);
        Done = true;
    }

    public string Name => Animation.Name;
    public float Length => Animation.Length;

    /// <summary>In seconds of the animation, within its round.</summary>
    public float Time { get; set; }
    public float Speed { get; set; } = 1;

    /// <summary>How much of the movement is seen, 0 to 1.</summary>
    public float Strength { get; set; } = 1;
    public bool Loops { get; set; }

    /// <summary>Its last frame was reached, or something took its place.</summary>
    public bool Done { get; private set; }

    /// <summary>Raised at the end of every round.</summary>
    public Signal Ended { get; } = new();

    internal FigureAnimation Animation { get; }

    internal bool IsLeaving => fadeSpeed > 0;

    internal void End() => Done = true;

    internal void Leave(float seconds)
    {
        fadeSpeed = Math.Max(Strength, 0.001f) / seconds;
        Done = true;
    }

    /// <returns>False when nothing is left to see.</returns>
    internal bool Fade(float seconds)
    {
        Strength -= fadeSpeed * seconds;
        return Strength > 0;
    }
}
