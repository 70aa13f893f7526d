namespace Swoonly.Game;

/// <summary>Shows pictures one after the other.</summary>
public sealed class FlipbookAnimator : Component
{
    Image? image;
    float timer;
    int currentFrame;
    float _delay;

    public Sprite[] frames { get; set; } = [];
    public float framesPerSecond { get; set; } = 10;
    public bool loop { get; set; } = true;
    public bool playOnStart { get; set; } = true;

    /// <summary>How long the last picture stays before the first comes again.</summary>
    public float delayBeforeLoop { get; set; }

    public bool isPlaying { get; private set; }

    protected override void OnCreated() => image = Object.Get<Image>();

    protected override void OnStart()
    {
        if (playOnStart) Play();
    }

    public void Play()
    {
        if (frames.Length == 0) return;
        isPlaying = true;
        ResetAnimation();
    }

    public void Stop() => isPlaying = false;

    public void ResetAnimation()
    {
        timer = 0;
        Show(0);
    }

    protected override void OnFrame()
    {
        if (!isPlaying || frames.Length == 0) return;
        var step = 1 / framesPerSecond;
        for (timer += Time.Delta; timer >= step && isPlaying; timer -= step) Step();
    }

    void Step()
    {
        if (currentFrame + 1 < frames.Length) Show(currentFrame + 1);
        else if (!loop) isPlaying = false;
        else Linger();
    }

    void Linger()
    {
        if (_delay == 0) _delay = delayBeforeLoop;
        _delay -= Time.Delta;
        if (_delay > 0) return;
        _delay = delayBeforeLoop;
        Show(0);
    }

    void Show(int frame)
    {
        currentFrame = frame;
        if (image != null && frame < frames.Length) image.Sprite = frames[frame];
    }
}
