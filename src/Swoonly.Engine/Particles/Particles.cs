using System.Numerics;

namespace Swoonly.Engine;

/// <summary>Coins, hearts, confetti: many small copies of one picture that fly from the object's pivot.</summary>
public sealed partial class Particles : Component
{
    Particle[] all = [];
    int count;
    float due;
    float round;
    bool isSending;

    public Sprite? Sprite { get; set; }

    /// <summary>No more than this many at once.</summary>
    public int Max { get; set; } = 100;

    /// <summary>How many come each second.</summary>
    public float Rate { get; set; }

    /// <summary>How many come at the start, all at once.</summary>
    public int Burst { get; set; }

    /// <summary>Begins again after each round. A round is as long as the longest life.</summary>
    public bool Loops { get; set; }
    public bool PlayOnShow { get; set; }

    /// <summary>Seconds.</summary>
    public Spread Life { get; set; } = new(1, 1);

    /// <summary>Units a second.</summary>
    public Spread Speed { get; set; } = new(100, 200);

    /// <summary>Where they fly: degrees, counter-clockwise from the right.</summary>
    public Spread Angle { get; set; } = new(0, 360);

    /// <summary>The picture's width.</summary>
    public Spread Size { get; set; } = new(48, 48);

    /// <summary>Degrees a second.</summary>
    public Spread Spin { get; set; }

    /// <summary>What is added to the velocity each second.</summary>
    public Vector2 Gravity { get; set; }
    public Curve SizeOverLife { get; set; } = new((0, 1));
    public Curve AlphaOverLife { get; set; } = new((0, 1));
    public Color Tint { get; set; } = Color.White;

    /// <summary>Something comes or still flies, here or in the systems below.</summary>
    public bool IsPlaying => AllBelow().Any(static s => s.isSending || s.count > 0);

    /// <summary>Those that fly, in their own memory: they may be moved in place.</summary>
    public Span<Particle> Alive => all.AsSpan(0, count);

    /// <summary>Goes on sending particles, with the systems below.</summary>
    public void Play()
    {
        foreach (var system in AllBelow())
            if (!system.isSending) system.Begin();
    }

    /// <summary>Clears everything and begins at 0.</summary>
    public void Restart()
    {
        foreach (var system in AllBelow())
        {
            system.Clear();
            system.Begin();
        }
    }

    /// <summary>Sends some now, whatever else it does.</summary>
    public void Emit(int number)
    {
        if (!IsRunning) return;
        var room = Math.Min(number, Max - count);
        if (count + room > all.Length) Array.Resize(ref all, Math.Max(count + room, Math.Min(Max, all.Length * 2)));
        for (var i = 0; i < room; i++) all[count++] = New();
        if (room > 0) Changes.Looks();
    }

    /// <summary>What flies already flies to its end.</summary>
    public void Stop()
    {
        foreach (var system in AllBelow()) system.isSending = false;
    }

    protected override void OnEnabled()
    {
        if (PlayOnShow && !isSending) Begin();
    }

    protected override void OnDisabled()
    {
        isSending = false;
        Clear();
    }

    protected override void OnFrame()
    {
        if (isSending) Send(Time.Delta);
        if (count > 0) Fly(Time.Delta);
    }

    IEnumerable<Particles> AllBelow() => Object.AllBelow<Particles>();

    void Begin()
    {
        if (!IsRunning) return;
        isSending = true;
        (round, due) = (0, 0);
        Emit(Scaled(Burst));
        isSending = Loops || Rate > 0;
    }

    void Clear()
    {
        if (count == 0) return;
        count = 0;
        Changes.Looks();
    }

    void Send(float seconds)
    {
        round += seconds;
        due += Rate * Share * seconds;
        Emit((int)due);
        due -= (int)due;
        if (round < Math.Max(Life.To, 0.05f)) return;
        round = 0;
        if (Loops) Emit(Scaled(Burst));
        else isSending = false;
    }

    /// <summary>Simple looks also mean fewer particles.</summary>
    static float Share => Host.Current.Screen.Quality switch { 0 => 0.4f, 1 => 0.7f, _ => 1 };

    static int Scaled(int number) => (int)MathF.Ceiling(number * Share);

    Particle New()
    {
        var angle = Angle.Pick() * MathF.PI / 180;
        var velocity = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Speed.Pick();
        var life = Math.Max(Life.Pick(), 0.01f);
        return new Particle
        {
            Velocity = velocity,
            Life = life,
            Left = life,
            Size = Size.Pick(),
            Spin = Spin.Pick(),
            Tint = Tint,
        };
    }

    void Fly(float seconds)
    {
        if (seconds <= 0) return;
        var left = 0;
        for (var i = 0; i < count; i++)
        {
            ref var p = ref all[i];
            p.Left -= seconds;
            if (p.Left <= 0) continue;
            p.Velocity += Gravity * seconds;
            p.Position += p.Velocity * seconds;
            p.Rotation += p.Spin * seconds;
            all[left++] = p;
        }
        count = left;
        Changes.Looks();
    }
}
