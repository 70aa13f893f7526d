namespace Swoonly.Game;

/// <summary>The credits roll upwards until the thanks have arrived; those stay for a moment and fade.</summary>
public sealed class CreditsMobile : Component
{
    const string PicturesBundle = "universe/credits";
    const string TextWithSize = "<size={0}>{1}</size>";
    const float ThanksStay = 3;
    const float _speed = 100;
    const int _maxMultiplier = 8;

    readonly List<SceneObject> _creditsObjects = [];
    Bundle? _creditsBundle;
    float _currentTime;
    float _fadeTime;
    bool _isReady;
    bool _prestigeOnSkip;

    public int TitleSize { get; set; } = 36;
    public int TextSize { get; set; } = 24;

    /// <summary>Between the last block and the thanks.</summary>
    public float Spacing { get; set; } = 500;

    /// <param name="prestigeOnSkip">They follow an ending that begins the game anew.</param>
    public void Init(bool prestigeOnSkip)
    {
        _prestigeOnSkip = prestigeOnSkip;
        Object.Active = true;
    }

    /// <summary>However they close, the ending that led to them is completed once.</summary>
    public void Skip()
    {
        var completesEnding = _prestigeOnSkip;
        _prestigeOnSkip = false;
        Object.Active = false;
        if (!completesEnding) return;
        Utilities.SendAnalytic(Utilities.AnalyticType.Unlock, "SacrificeSelf");
        Girl.FindGirl(Balance.GirlName.VEzara)?.Love = (int)Girl.LoveLevel.Lover;
        Achievements.TriggerLoveAchievement(Balance.GirlName.VEzara);
        GameState.currentState?.Prestige();
        // The reset forgets what was news before it.
        Achievements.ForceAchievement(Achievements.SacrificedYourself);
        // Many a player closes the game at its end.
        PlayerPrefs.Save();
    }

    protected override void OnEnabled()
    {
        _currentTime = _fadeTime = 0;
        _isReady = false;
        Content?.At = Vector2.Zero;
        if (Thanks is { } thanks) thanks.Tint = thanks.Tint.WithAlpha(1);
        GameState.Voiceover?.AddPlaybackBlocker(Object);
        Run(CreateCredits());
    }

    protected override void OnDisabled()
    {
        GameState.Voiceover?.RemovePlaybackBlocker(Object, playQueued: true);
        DisposeCredits();
    }

    protected override void OnFixedStep()
    {
        if (!_isReady || Content is not { } content || Thanks is not { } thanks) return;
        if (thanks.Object.WorldPosition.Y < thanks.Object.Height / 2)
        {
            // Only who tests the game has no time to read them.
            _currentTime += Time.FixedStep * (KorvaneIntegration.IsTestDevice && Keys.AnyHeld ? _maxMultiplier : 1);
            content.At = new(0, _currentTime * _speed);
            return;
        }
        _fadeTime += Time.FixedStep;
        var faded = Math.Clamp(_fadeTime - ThanksStay, 0, 1);
        thanks.Tint = thanks.Tint.WithAlpha(1 - faded);
        if (faded < 1) return;
        Skip();
        Achievements.ForceAchievement(Achievements.CreditsSeen);
    }

    SceneObject? Content => Object.Find("Content");
    Text? Thanks => Object.Find<Text>("Content/Thanks Container/Text");

    IEnumerator CreateCredits()
    {
        DisposeCredits();
        yield return null;
        if (Universe.Credits.Exists(static c => c.IsPortraitType) && GameState.AssetManager is { } bundles)
        {
            var request = bundles.GetBundleAsync(PicturesBundle, downloadWithoutPrompt: true);
            yield return request;
            _creditsBundle = request.AssetBundle;
        }
        foreach (var credit in Universe.Credits) CreateCreditsObject(credit);
        if (Content is { } content)
        {
            var gap = SceneObject.New("Spacing", content);
            gap.Size = new(1, Spacing);
            _creditsObjects.Add(gap);
            content.Find("Thanks Container")?.MoveToTop();
        }
        yield return null;
        _isReady = true;
    }

    void CreateCreditsObject(CreditsModel credit)
    {
        if (Content is not { } content || content.Find(credit.IsPortraitType ? "Sprite Template" : "Group Template") is not { } template) return;
        var block = template.CopyTo(content, credit.Category);
        if (credit.IsPortraitType) block.GetBelow<Image>()?.Sprite = _creditsBundle?.Load<Sprite>(credit.Sprite);
        if (block.GetBelow<Text>() is { } text) FormatTextComponent(text, credit);
        block.Active = true;
        _creditsObjects.Add(block);
    }

    void FormatTextComponent(Text text, CreditsModel credit)
    {
        text.Write(() => Words(credit));
        text.Size = TextSize;
    }

    string Words(CreditsModel credit)
    {
        var key = "credits_" + credit.Category.Replace(' ', '_').ToLowerInvariant();
        var title = string.Format(CultureInfo.InvariantCulture, TextWithSize, TitleSize, Translations.GetTranslation(key, credit.Category));
        var names = credit.Names.Select((name, i) => Translations.GetTranslation($"{key}_{i}", name));
        return $"{title}\n{(credit.IsPortraitType ? "" : "\n")}{string.Join('\n', names)}";
    }

    void DisposeCredits()
    {
        foreach (var block in _creditsObjects) block.Destroy();
        _creditsObjects.Clear();
        if (_creditsBundle != null) GameState.AssetManager?.UnloadBundle(_creditsBundle, unloadAllLoadedObjects: true);
        _creditsBundle = null;
    }
}
