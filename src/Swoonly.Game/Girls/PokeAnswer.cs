namespace Swoonly.Game;

/// <summary>What is seen for three seconds after somebody was poked, and then fades.</summary>
public abstract class PokeAnswer : Component
{
    const float FadesFrom = 3;
    const float Over = 3.5f;

    float _pokeAnimation = Over;

    protected Image? Picture { get; private set; }

    public virtual void OnPoke()
    {
        _pokeAnimation = 0;
        Object.Active = true;
        Fade(1);
    }

    protected override void OnCreated() => Picture = Object.Get<Image>();

    protected override void OnFrame()
    {
        _pokeAnimation += Time.Delta;
        Grow(_pokeAnimation);
        if (_pokeAnimation is > FadesFrom and < Over) Fade(1 - (_pokeAnimation - FadesFrom) * 2);
        else if (_pokeAnimation >= Over) Object.Active = false;
    }

    /// <param name="time">Seconds since the poke.</param>
    protected virtual void Grow(float time) { }

    void Fade(float alpha) => Picture?.Tint = Color.White.WithAlpha(alpha);
}
