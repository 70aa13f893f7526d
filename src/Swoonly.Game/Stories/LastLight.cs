namespace Swoonly.Game;

/// <summary>A small light in the dark after a farewell: it travels its way once, and all is not lost.</summary>
public sealed class LastLight : Component
{
    /// <summary>The dark comes first.</summary>
    const float Delay = 1.6f;
    const float FadeTime = 0.6f;

    float since;

    public Vector2 From { get; set; }
    public Vector2 To { get; set; }
    public float FirstSize { get; set; } = 1;
    public float LastSize { get; set; } = 1;

    /// <summary>Seconds of its way.</summary>
    public float Lasts { get; set; } = 3;

    /// <summary>It stays where it arrives; a falling star doesn't.</summary>
    public bool Stays { get; set; }

    protected override void OnEnabled()
    {
        since = -Delay;
        Show();
    }

    protected override void OnFrame()
    {
        if (since > Lasts + FadeTime) return;
        since += Time.Delta;
        Show();
    }

    void Show()
    {
        var way = Math.Clamp(since / Lasts, 0, 1);
        // What comes nearer grows faster and faster.
        var size = FirstSize * MathF.Pow(LastSize / FirstSize, way);
        Object.At = Vector2.Lerp(From, To, way);
        Object.Scale = new(size);
        var alpha = Math.Clamp(since / FadeTime, 0, 1);
        if (!Stays) alpha *= Math.Clamp((Lasts - since) / FadeTime, 0, 1);
        Object.Get<Group>()?.Alpha = alpha;
    }
}
