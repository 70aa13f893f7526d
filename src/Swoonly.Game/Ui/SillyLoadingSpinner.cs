namespace Swoonly.Game;

/// <summary>Turns while something loads, and admits it when that takes long.</summary>
public sealed class SillyLoadingSpinner : Component
{
    static readonly (float At, string Text, bool OffersSkip)[] Excuses =
    [
        (3, "Taking longer than usual...", false),
        (8, "You can skip if you'd like...", true),
        (15, "Pretty sure something bad happened...", false),
        (25, "Do you have slow internet?", false),
        (35, "Maybe our server is broken :(", false),
        (45, "Try skipping with the button above", true),
        (60, "Sorry about that...", false),
    ];

    const float OffersSkipAt = 8;

    SceneObject? _spinner;
    Text? _text;
    float _currentTime;

    /// <summary>Set by screens that can go on without what is loading.</summary>
    public Action? OnShowSkip { get; set; }

    public void Init()
    {
        GetChildren();
        _currentTime = 0;
        Say("Loading...", 0);
    }

    public void GetChildren()
    {
        _spinner ??= Object.Find("Spinner");
        _text ??= Object.Find<Text>("Text");
    }

    protected override void OnFrame()
    {
        GetChildren();
        LoadingIndicator.Turn(_spinner);
        var before = _currentTime;
        _currentTime += Time.Delta;
        // The first half second says nothing: most loads are over by then.
        if (before < 1) Say(null, Math.Clamp((_currentTime - 0.5f) * 2, 0, 1));
        foreach (var (at, text, offersSkip) in Excuses)
        {
            if (before >= at || _currentTime < at || (offersSkip && OnShowSkip == null)) continue;
            Say(text, 1);
            if (at == OffersSkipAt) OnShowSkip!();
            return;
        }
    }

    void Say(string? text, float alpha)
    {
        if (_text == null) return;
        if (text != null) _text.Value = Translations.GetTranslation($"text_waiting_{Array.FindIndex(Excuses, e => e.Text == text) + 1}", text);
        _text.Tint = Color.White.WithAlpha(alpha);
    }
}
