namespace Swoonly.Game;

/// <summary>A hundred million points, and somebody who needed the socket.</summary>
public sealed class DozIntroduction : GenericIntroduction
{
    const string Record = "100m";

    /// <summary>Once the screen is black, her record blinks on in the air until her last line.</summary>
    const int Lost = 3;

    SceneObject? _highScore;

    public DozIntroduction(Girl girl) : base(girl) => AddPicture(Record);

    public override IEnumerator Initialize(IntroProvider provider)
    {
        yield return base.Initialize(provider);
        InitHighscore(provider, provider.Sprites.ElementAtOrDefault(_assets.IndexOf(Record)));
    }

    public override void Update(IntroProvider provider)
    {
        base.Update(provider);
        _highScore?.Active = _state < _finalState && (_isDozod || _state >= Lost) && _currentTime % 1 < 0.5f;
    }

    public override void Destroy(IntroProvider provider)
    {
        base.Destroy(provider);
        _highScore?.Destroy();
        _highScore = null;
    }

    void InitHighscore(IntroProvider provider, Sprite? sprite)
    {
        var portrait = provider.Portrait.Object;
        _highScore = SceneObject.New("High Score", portrait);
        _highScore.Active = false;
        _highScore.Size = new(310, 66);
        _highScore.Position = new(0, 10);
        var image = _highScore.Add<Image>();
        image.Sprite = sprite;
    }
}
