namespace Swoonly.Game;

/// <summary>The mood of a date: a bar that fills, and hearts above it that follow.</summary>
public sealed class HeartsController : Component
{
    /// <summary>A heart is full a little before the bar has reached its end.</summary>
    const float Early = 30;
    const float ParticlesStay = 5;

    float _heartFactor;
    float _widthFactor;
    int _lastMood;
    Routine? _resize;
    DialogueManager? _manager;

    public float MinFillWidth { get; set; }

    /// <summary>Units of the canvas in a second.</summary>
    public float LerpSpeed { get; set; }

    /// <summary>How long the meter takes to come forward, and to go back.</summary>
    public float FlyInTime { get; set; }
    public Vector2 HeartParticlesPositionOffset { get; set; }
    public Curve LerpCurve { get; set; } = new((0, 0), (1, 1));
    public SceneObject? Fill { get; set; }
    public SceneObject? HeartsContainer { get; set; }
    public Sprite? HeartEmpty { get; set; }
    public Sprite? HeartFull { get; set; }
    public Clip? MoodUp { get; set; }
    public Clip? MoodDown { get; set; }
    public SoundSource? AudioSource { get; set; }
    public SceneObject? HeartParticles { get; set; }
    public MeterFlight? HeartsAnimator { get; set; }

    protected override void OnCreated()
    {
        _manager = Scenes.First<DialogueManager>();
        if (_manager == null)
        {
            Log.Error("HeartsController requires a DialogueManager!");
            return;
        }
        _manager.OnMoodChange.Add(OnMoodChanged);
        _widthFactor = (Object.Size.X - MinFillWidth) / _manager.MaxMood;
        _heartFactor = Object.Size.X / Math.Max(1, HeartsContainer?.Children.Count ?? 0);
    }

    public void OnMoodChanged(int value)
    {
        if ((value > _lastMood ? MoodUp : value < _lastMood ? MoodDown : null) is { } sound) AudioSource?.PlayOnce(sound);
        _lastMood = value;
        _resize?.Stop();
        _resize = Run(Resize(value <= 0 ? 0 : MinFillWidth + _widthFactor * (value - 1)));
    }

    IEnumerator Resize(float to)
    {
        if (Fill is not { } fill) yield break;
        var start = fill.Size.X;
        if (to == start && fill.Active) yield break;
        HeartsAnimator?.Fly(forward: true);
        yield return Wait.Seconds(FlyInTime);
        var distance = Math.Abs(to - start);
        for (var t = 0f; t <= 1 && distance > 0; t += Time.Delta * LerpSpeed / distance)
        {
            UpdateFill(fill, start + (to - start) * Math.Clamp(LerpCurve.At(t), 0, 1));
            yield return null;
        }
        UpdateFill(fill, to);
        HeartsAnimator?.Fly(forward: false);
        yield return Wait.Seconds(FlyInTime);
    }

    void UpdateFill(SceneObject fill, float width)
    {
        fill.Size = fill.Size with { X = width };
        fill.Active = width >= MinFillWidth;
        var hearts = HeartsContainer?.Children ?? [];
        var full = (int)MathF.Floor((width + Early) / _heartFactor);
        for (var i = 0; i < hearts.Count; i++)
            // The last one says that it could not be better.
            UpdateHeart(hearts[i], i < full && (i < hearts.Count - 1 || _lastMood >= _manager!.MaxMood));
    }

    void UpdateHeart(SceneObject heart, bool isFull)
    {
        if (heart.GetBelow<Image>() is not { } image) Log.Error("Heart container is missing image component!");
        else if (heart.GetBelow<HeartBump>() is not { } bump) Log.Error("Heart container is missing animator component!");
        else
        {
            var fills = isFull && image.Sprite == HeartEmpty;
            image.Sprite = isFull ? HeartFull : HeartEmpty;
            if (!fills) return;
            bump.Play();
            Burst(heart);
        }
    }

    void Burst(SceneObject heart)
    {
        if (HeartParticles == null || Settings.ParticlesDisabled) return;
        var burst = HeartParticles.CopyTo(Object);
        burst.Active = true;
        burst.WorldPosition = heart.WorldPosition + HeartParticlesPositionOffset;
        burst.Get<Particles>()?.Restart();
        Run(Leave(burst));
    }

    static IEnumerator Leave(SceneObject burst)
    {
        yield return Wait.Seconds(ParticlesStay);
        burst.Destroy();
    }
}
