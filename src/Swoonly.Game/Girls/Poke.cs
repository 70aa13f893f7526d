namespace Swoonly.Game;

/// <summary>The word that pops up when somebody is poked.</summary>
public sealed class Poke : PokeAnswer
{
    /// <summary>Seconds until it has its size.</summary>
    const float Popped = 1;

    [InScene] Sprite? _englishPokeText { get; set; }
    [InScene] Sprite? _japanesePokeText { get; set; }
    [InScene] Sprite? _germanPokeText { get; set; }
    [InScene] Sprite? _frenchPokeText { get; set; }

    Sprite? Word => Translations.SelectedLanguage switch
    {
        Translations.Language.Japanese => _japanesePokeText,
        Translations.Language.German => _germanPokeText,
        Translations.Language.French => _frenchPokeText,
        _ => _englishPokeText,
    };

    public override void OnPoke()
    {
        base.OnPoke();
        Object.Scale = Vector2.Zero;
        Picture?.Sprite = Girls.CurrentGirl is { } girl && Girl.IsKaijuGirl(girl.GirlName) ? _japanesePokeText : Word;
    }

    protected override void Grow(float time) => Object.Scale = new(time >= Popped ? 1 : ZestroEasings.Elastic.Out(time));
}
