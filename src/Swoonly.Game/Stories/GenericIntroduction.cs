namespace Swoonly.Game;

/// <summary>
/// A scripted scene: lines with pictures, shown one after the other on an <see cref="IntroProvider"/>. Girls with more to show than
/// that have a class of their own.
/// </summary>
public class GenericIntroduction
{
    // Seconds since the crush began.
    const float ShakeEnds = 1;
    const float StampFades = 1.5f;
    const float StampGone = 2;

    readonly List<LocalizationContext> _lines = [];

    /// <summary>Names of the pictures; the provider's sprites stand at the same places.</summary>
    protected readonly List<string> _assets = [];
    protected Color _backgroundColor;

    /// <summary>Seconds since the last crush.</summary>
    protected float _currentTime;

    /// <summary>She has fallen in love in the present line.</summary>
    protected bool _isDozod;

    /// <summary>The line that comes next: after a click, the number of the line that is shown, counted from 1.</summary>
    protected int _state;

    List<GirlModel.IntroData> _cachedIntroDataList;

    public GenericIntroduction(Girl girl) : this(girl, girl.Data.IntroDataList) { }

    public GenericIntroduction(Girl girl, List<GirlModel.IntroData> rows)
    {
        Girl = girl;
        _cachedIntroDataList = rows;
        _backgroundColor = girl.Data.IntroColor;
        foreach (var row in rows)
        {
            _lines.Add(new LocalizationContext(row.English, $"{Name}_{row.ID}"));
            AddPicture(row.Data);
        }
    }

    public Girl Girl { get; }

    /// <summary>Whom the player wanted to meet: twins share a scene.</summary>
    public Girl Wanted { get => field ?? Girl; init; }
    public Color BackgroundColor => _backgroundColor;

    /// <summary>Called once, when the scene is over or was skipped.</summary>
    public Action? OnIntroductionDone { get; set; }

    /// <summary>Seconds before a line is spoken.</summary>
    public float VoiceoverDelay { get; set; } = 0.2f;

    protected int _finalState => _cachedIntroDataList.Count;
    protected string Name => Girl.GirlName.ToLowerFriendlyString();

    /// <summary>What stands next in the script; null after its end.</summary>
    protected GirlModel.IntroData? Next => _state < _finalState ? _cachedIntroDataList[_state] : null;

    public virtual string GetAssetBundleName(string name) => $"{name}/{name}_pinups_mobile";

    /// <summary>Loads voice and pictures and shows the first line.</summary>
    public virtual IEnumerator Initialize(IntroProvider provider)
    {
        Voiceover.Stop();
        yield return Voiceover.LoadSpecialBundle(Girl.GirlName, force: false);
        yield return provider.LoadIntroSpritesAsync(GetAssetBundleName(Name), [.. _assets]);
        provider.Dozod.Sprite = Girl.IsKaijuGirl(Girl.GirlName) ? provider.DozodJA : provider.DozodEN;
        OnClick(provider);
    }

    /// <summary>Pictures of a scene's own appear and go with the others.</summary>
    public virtual void Fade(IntroProvider provider, float alpha) { }

    public virtual void OnClick(IntroProvider provider)
    {
        while (Next is { Playable: false }) _state++;
        Voiceover.Stop();
        if (Next is not { } row)
        {
            End(provider);
            return;
        }
        if (row.Data.Length > 0) ShowPicture(provider, row.Data);
        provider.Portrait.Next = _cachedIntroDataList.Skip(_state + 1).FirstOrDefault(static next => next.Data.Length > 0) is { } next ? PictureOf(provider, next.Data) : null;
        HandleDozod(provider);
        provider.TextBox.Value = Translations.GetTranslation(TranslationKey(_lines[_state].Id), row.English);
        Voiceover.Play(Girl.GirlName, Voiceover.BundleType.Special, _lines[_state].Id, VoiceoverDelay, provider.TextBox.Value, provider.Portrait.Sprite?.MoodOf(Girl.GirlName.ToString()));
        _state++;
    }

    public virtual void HandleDozod(IntroProvider provider)
    {
        if (Next is { isDozod: true }) FallInLove(provider);
        else Calm(provider);
    }

    public virtual void Update(IntroProvider provider)
    {
        if (_isDozod) ShakeAndStamp(provider);
        _currentTime += Time.Delta;
    }

    public virtual void Skip(IntroProvider provider) => provider.Skip();

    public virtual void OnSceneDone()
    {
        Voiceover.UnloadSpecialBundle(Girl.GirlName, forceUnload: false);
        OnIntroductionDone?.Invoke();
    }

    public virtual void Destroy(IntroProvider provider)
    {
        provider.Sprites = [];
        _cachedIntroDataList = [];
    }

    /// <summary>Says the present line again, in the language that was just chosen.</summary>
    public virtual void UpdateTranslation(IntroProvider provider)
    {
        if (_lines.ElementAtOrDefault(Math.Max(_state - 1, 0)) is { } line) provider.TextBox.Value = Translations.GetTranslation(TranslationKey(line.Id), line.English);
    }

    protected void AddPicture(string name)
    {
        if (!_assets.Contains(name)) _assets.Add(name);
    }

    protected void ShowPicture(IntroProvider provider, string name) => provider.Portrait.Sprite = PictureOf(provider, name);

    Sprite? PictureOf(IntroProvider provider, string name) => provider.Sprites.ElementAtOrDefault(_assets.IndexOf(name));

    /// <summary>The moment that every meeting leads to.</summary>
    protected void FallInLove(IntroProvider provider)
    {
        _isDozod = true;
        _currentTime = 0;
        Utilities.PlaySound(Audio.AudioFile.BadReaction);
        if (!Settings.VibrationDisabled) Device.Vibrate();
        provider.Dozod.Object.Active = true;
        // It may come after this frame's update, and would be seen at its full size before it grows.
        ShakeAndStamp(provider);
        // She is the town's night shift, and its battery.
        if (Girl.GirlName == Balance.GirlName.Vodi) provider.Object.GetBelow<PowerOutage>()?.Object.Active = true;
    }

    /// <summary>Whoever reads on quickly must not leave a picture askew, or the stamp on it.</summary>
    protected void Calm(IntroProvider provider)
    {
        _isDozod = false;
        provider.Dozod.Object.Active = false;
        provider.Portrait.Object.Position = new(0, IntroProvider.YOffset);
    }

    void ShakeAndStamp(IntroProvider provider)
    {
        var t = _currentTime;
        var settled = t < ShakeEnds ? ZestroEasings.Elastic.Out(t) : 1;
        provider.Portrait.Object.Position = new Vector2((1 - settled) * MathF.Sin(20 * t), (1 - settled) * MathF.Cos(35 * t)) * IntroProvider.Shake + new Vector2(0, IntroProvider.YOffset);
        provider.Dozod.Object.Scale = new(settled);
        provider.Dozod.Object.Rotation = 10 * t;
        provider.Dozod.Alpha = Math.Clamp(1 - (t - StampFades) / (StampGone - StampFades), 0, 1);
        if (t > StampGone) provider.Dozod.Object.Active = false;
    }

    void End(IntroProvider provider)
    {
        if (!IntroProvider.IsFirstScene(this) || GameState.GetIntroScreen() is not { } guide)
        {
            Skip(provider);
            return;
        }
        // The guide talks over the last picture, and closes it when she is done.
        provider.ShowControls(false);
        guide.FirstIntro();
    }

    /// <summary>Tables of girls who also write on the phone carry another name.</summary>
    string TranslationKey(string key)
    {
        if (Girl.IsFormerPhoneFlingGirl(Girl.GirlName)) key = key.Replace("_", "full_", StringComparison.Ordinal);
        return Girl.AreTwo ? key.Replace("rerodivevore", "ginger", StringComparison.Ordinal) : key;
    }
}
