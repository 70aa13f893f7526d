namespace Swoonly.Game;

/// <summary>The end of the story, told by the guide: her farewell, then the one that the player chose.</summary>
public sealed class EndingCutScene : GenericIntroduction
{
    public enum CutSceneType { Outro = 0, SacrificeYourself = 1, SacrificeVezara = 2 }

    const string Pictures = "universe/outro";

    /// <summary>The first line waits until everybody looks.</summary>
    const float FirstVoiceoverDelay = 1.2f;

    /// <summary>From this line on the picture goes out.</summary>
    const int LightsOut = 4;

    static readonly Color Night = new(0.11764706f, 0.05882353f, 0.2901961f);
    static readonly Color Dark = new(28 / 255f, 28 / 255f, 28 / 255f);

    readonly CutSceneType _cutSceneType;
    bool _setAudio;
    Bundle? _pictures;

    public EndingCutScene(Girl girl, List<GirlModel.IntroData> rows, CutSceneType type) : base(girl, rows)
    {
        _cutSceneType = type;
        _backgroundColor = Night;
    }

    bool IsSacrifice => _cutSceneType != CutSceneType.Outro;

    public CutSceneType GetCutSceneType() => _cutSceneType;

    public override string GetAssetBundleName(string name) => Pictures;

    public override IEnumerator Initialize(IntroProvider provider)
    {
        // Nobody speaks in a farewell.
        if (IsSacrifice) GameState.Voiceover?.AddPlaybackBlocker(provider.Object);
        if (_cutSceneType == CutSceneType.SacrificeVezara) WinVEzara();
        if (GameState.AssetManager is { } bundles)
        {
            var request = bundles.GetBundleAsync(Pictures, downloadWithoutPrompt: true);
            yield return request;
            _pictures = request.AssetBundle;
        }
        yield return base.Initialize(provider);
    }

    public override void OnClick(IntroProvider provider)
    {
        VoiceoverDelay = _state == 0 ? FirstVoiceoverDelay : 0.2f;
        base.OnClick(provider);
        if (!IsSacrifice || _state != LightsOut) return;
        _currentTime = 0;
        ShowLight(provider, true);
    }

    public override void Update(IntroProvider provider)
    {
        if (!IsSacrifice) FadeToWind();
        base.Update(provider);
        if (IsSacrifice && _state >= LightsOut) GoOut(provider);
    }

    public override void OnSceneDone()
    {
        base.OnSceneDone();
        // Nobody congratulates during a farewell.
        if (_cutSceneType == CutSceneType.SacrificeVezara) Achievements.TriggerLoveAchievement(Balance.GirlName.VEzara);
    }

    public override void Destroy(IntroProvider provider)
    {
        if (IsSacrifice)
        {
            ShowLight(provider, false);
            ShowDark(provider, 0);
            GameState.Voiceover?.RemovePlaybackBlocker(provider.Object, playQueued: true);
            Audio.Current?.PlayMusic(Audio.Music1);
        }
        if (_pictures != null) GameState.AssetManager?.UnloadBundle(_pictures, unloadAllLoadedObjects: true);
        _pictures = null;
        base.Destroy(provider);
    }

    /// <summary>She passes her exam and stays a friend from above.</summary>
    void WinVEzara()
    {
        Utilities.SendAnalytic(Utilities.AnalyticType.Unlock, "SacrificeVEzara");
        Achievements.ForceAchievement(Achievements.SacrificedVEzara);
        Girl.Love = (int)Girl.LoveLevel.Lover;
        Girl.StoreState();
        GameState.currentState?.QueueSave();
        GameState.GetGirlScreen()?.SetGirl(Girl.FindGirl(Balance.GirlName.Dadive));
    }

    void FadeToWind()
    {
        if (Audio.Current is not { Music: { } source } || _setAudio) return;
        if (_currentTime < 1)
        {
            source.Volume = Settings.MusicVolume * (1 - _currentTime);
            _currentTime += Time.Delta;
            return;
        }
        _setAudio = true;
        source.Clip = Audio.HowlingWind;
        source.Volume = Voiceover.IsVoiceEnabled ? Settings.VoiceVolume / 3 : Math.Max(Settings.EffectsVolume, Settings.MusicVolume);
        if (Settings.EffectsVolume > 0 || Settings.MusicVolume > 0) source.Play();
    }

    /// <summary>She flies on, and a star falls; he begins again, and a bicycle comes.</summary>
    void ShowLight(IntroProvider provider, bool shown)
    {
        provider.Object.Show(_cutSceneType == CutSceneType.SacrificeVezara ? "Falling Star" : "Bicycle Lamp", shown);
    }

    /// <summary>Over the sides of a wide window. A tint would leave them darker than the scene.</summary>
    static void ShowDark(IntroProvider provider, float alpha) => provider.Surroundings?.Object.Find<Image>("Dark")?.Alpha = alpha;

    void GoOut(IntroProvider provider)
    {
        var left = Math.Max(0, 1 - _currentTime);
        provider.Background.Tint = Color.Mix(Dark, _backgroundColor, left);
        ShowDark(provider, 1 - left);
        provider.Portrait.Alpha = left;
        if (_currentTime < 1) _currentTime += Time.Delta;
    }
}
