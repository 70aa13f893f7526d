namespace Swoonly.Game;

/// <summary>One element that pops in with its panel.</summary>
public sealed class OnEnableEffectChild : Component
{
    public bool Scale { get; set; }
    public Vector2 ScaleMax { get; set; } = new(2);
    public Vector2 ScaleMin { get; set; }
    public bool Fade { get; set; }

    /// <summary>It takes 1 ÷ Speed seconds.</summary>
    public float Speed { get; set; } = 2;

    /// <summary>Seconds it waits after its panel has begun.</summary>
    public float Offset { get; set; }

    public Vector2 OriginalScale { get; private set; } = Vector2.One;

    protected override void OnCreated() => OriginalScale = Object.Scale;
    protected override void OnDisabled() => Finish();

    public void Begin()
    {
        OriginalScale = Object.Scale;
        // Both would change the scale.
        LetButtonScale(false);
        if (Scale) Object.Scale = Vector2.Zero;
        if (Fade) SetAlpha(0);
    }

    public void Animate(float time)
    {
        var t = Math.Clamp((time - Offset) * Speed, 0, 1);
        if (Scale) Object.Scale = Vector2.Clamp(new(ZestroEasings.Back.Out(t)), ScaleMin, ScaleMax);
        if (Fade) SetAlpha(ZestroEasings.Exponential.Out(t));
    }

    public void Finish()
    {
        LetButtonScale(true);
        if (Scale) Object.Scale = Vector2.One;
        if (Fade) SetAlpha(1);
    }

    void LetButtonScale(bool enabled) => Object.Get<ButtonScale>()?.Enabled = enabled;

    void SetAlpha(float alpha)
    {
        if (Object.Get<Group>() is { } group) group.Alpha = alpha;
        else Object.Get<Text>()?.Alpha = alpha;
    }
}
