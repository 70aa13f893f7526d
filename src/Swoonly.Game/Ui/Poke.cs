namespace Swoonly.Game;

/// <summary>The word that pops up when somebody is poked.</summary>
public sealed class Poke : Component
{
    // Seconds since the poke.
    const float Popped = 1;
    const float FadesFrom = 3;
    const float Over = 3.5f;

    Image? _image;
    float _pokeAnimation = Over;

    [InScene] Sprite? _englishPokeText { get; set; }
    [InScene] Sprite? _japanesePokeText { get; set; }

    protected override void OnCreated() => _image = Object.Get<Image>();

    public void OnPoke()
    {
        _pokeAnimation = 0;
        Object.Scale = Vector2.Zero;
        Object.Active = true;
        if (_image == null) return;
        _image.Tint = Color.White;
        _image.Sprite = Girls.CurrentGirl is { } girl && Girl.IsKaijuGirl(girl.GirlName) ? _japanesePokeText : _englishPokeText;
    }

    protected override void OnFrame()
    {
        var t = _pokeAnimation;
        _pokeAnimation += Time.Delta;
        if (t < Popped) Object.Scale = new(_pokeAnimation >= Popped ? 1 : ZestroEasings.Elastic.Out(t));
        else if (t is > FadesFrom and < Over) Fade(1 - (t - FadesFrom) * 2);
        else if (t > Over)
        {
            Object.Active = false;
            Fade(1);
        }
    }

    void Fade(float alpha)
    {
        if (_image != null) _image.Tint = Color.White.WithAlpha(alpha);
    }
}
