namespace Swoonly.Game;

/// <summary>A pat instead of a poke. It stays for three seconds and fades.</summary>
public sealed class HeadPat : Component
{
    const float FadesFrom = 3;
    const float Over = 3.5f;

    Image? _image;
    float _pokeAnimation = Over;

    public void OnPoke()
    {
        _pokeAnimation = 0;
        Object.Active = true;
        Fade(1);
    }

    protected override void OnCreated() => _image = Object.Get<Image>();

    protected override void OnFrame()
    {
        var t = _pokeAnimation;
        _pokeAnimation += Time.Delta;
        if (t is > FadesFrom and < Over) Fade(1 - (t - FadesFrom) * 2);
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
