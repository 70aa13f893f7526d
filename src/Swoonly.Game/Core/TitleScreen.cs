namespace Swoonly.Game;

/// <summary>
/// The first scene. It brings the game up behind its picture, at the start of the program and whenever the game begins anew: after a
/// reset, or with another save.
/// </summary>
public sealed partial class TitleScreen : Cover
{
    const float LogoTime = 3;
    const float LoudestMusic = 0.5f;
    const float FadeTime = 0.3f;

    float _timer;
    bool isSeen;
    bool isFull;
    bool isLeaving;

    /// <summary>The maker's name.</summary>
    public SceneObject? QuenlowLogo { get; set; }
    public SceneObject? SwoonlyTitle { get; set; }

    /// <summary>Says that something went wrong, and offers to try again.</summary>
    public SceneObject? ErrorPopup { get; set; }

    /// <summary>Rides on the end of the bar.</summary>
    public SceneObject? Heart { get; set; }

    /// <summary>What goes before the title itself does.</summary>
    public List<SceneObject> DestroyOnLoad { get; set; } = [];

    public void OpenTermsOfUse() => Utilities.OpenTermsOfUse();
    public void OpenPrivacyPolicy() => Utilities.OpenPrivacyPolicy();

    /// <summary>Begins anew, with nothing left of what went wrong.</summary>
    public void Retry() => GameState.StartAnew();

    public void Quit() => App.Quit();

    /// <summary>Shows what lies behind.</summary>
    public void Leave()
    {
        if (isLeaving) return;
        isLeaving = true;
        Run(Steps());

        IEnumerator Steps()
        {
            var all = Object.Get<Group>() ?? Object.Add<Group>();
            for (var left = FadeTime; left > 0; left -= Time.RealDelta)
            {
                all.Alpha = left / FadeTime;
                yield return null;
            }
            foreach (var o in DestroyOnLoad) o.Destroy();
            Object.Destroy();
        }
    }

    protected override void OnStart()
    {
        Log.Info($"Swoonly version 0.{GameState.CurrentVersion}");
        // Whoever reads the settings writes down their first volumes, and nothing would look like a first start any more.
        PlayMusic();
        Translations.InitShipped(Settings.NextLanguage);
        Screen.TargetRate = Screen.Mode.Rate;
        Run(Load());
    }

    protected override void OnFrame()
    {
        _timer += Time.Delta;
        // Who has agreed to the terms and clicks once more wants to play.
        isSeen |= _currentState > LoadingState.Consent && (Keys.AnyPressed || Pointer.Touch is { Phase: TouchPhase.Began });
        if (_timer > LogoTime) QuenlowLogo?.Active = false;
        // One tune at a time: the game's own begins before its picture, and a slow computer takes a while from there.
        if ((isLeaving || Audio.Current?.Music is { IsPlaying: true }) && Music is { } music) music.Volume = Math.Max(0, music.Volume - LoudestMusic * Time.RealDelta / FadeTime);
        if (Object.Find("Progress") is not { } progress || progress.Find<Image>("Fill") is not { } bar) return;
        Heart?.At = new(bar.Object.Width * bar.Object.Scale.X * (bar.Fill - 0.5f), 0);
        if (isFull == bar.Fill >= 1) return;
        isFull = !isFull;
        progress.Get<SpringCanvasGroupAlpha>()?.SetGoal(isFull ? 0 : 1, resetVelocity: false);
    }

    SoundSource? Music => Object.Find<SoundSource>("Main Camera/Audio Source");

    void PlayMusic()
    {
        if (PlayerPrefs.GetInt("SettingsSoundMute", ignorePes: true) == 1 || Music is not { } music) return;
        // It is as loud as the effects, but who wants no music wants none here.
        if (PlayerPrefs.HasKey("SettingsMusic", ignorePes: true) && PlayerPrefs.GetFloat("SettingsMusic", ignorePes: true) == 0) return;
        // A default given here would become the player's volume: the store keeps the first one it hears.
        var isChosen = PlayerPrefs.HasKey("SettingsEffects", ignorePes: true);
        music.Volume = isChosen ? Math.Min(PlayerPrefs.GetFloat("SettingsEffects", ignorePes: true), LoudestMusic) : LoudestMusic;
        music.Play();
    }
}
