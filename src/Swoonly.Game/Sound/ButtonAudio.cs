namespace Swoonly.Game;

/// <summary>What a button sounds like: a clip, a sound of the interface, or both. Where neither is given, the code that it calls makes the sound, or it leads nowhere.</summary>
public sealed class ButtonAudio : Component
{
    Button? buttonComponent;

    public Clip? OnMouseClick { get; set; }
    public Clip? OnMouseOver { get; set; }
    public Clip? OnMouseDown { get; set; }
    public Audio.AudioFile OnMouseClickAlt { get; set; }
    public Audio.AudioFile OnMouseOverAlt { get; set; }
    public Audio.AudioFile OnMouseDownAlt { get; set; }

    protected override bool HearsFirst => true;

    protected override void OnStart() => buttonComponent = Object.Get<Button>();

    protected override void OnPointerClick(PointerEvent e) => Play(OnMouseClick, OnMouseClickAlt);
    protected override void OnPointerEnter(PointerEvent e) => Play(OnMouseOver, OnMouseOverAlt);
    protected override void OnPointerDown(PointerEvent e) => Play(OnMouseDown, OnMouseDownAlt);

    /// <summary>For a press with a key.</summary>
    public void PlayClick() => Play(OnMouseClick, OnMouseClickAlt);

    void Play(Clip? clip, Audio.AudioFile file)
    {
        if (buttonComponent is { Interactable: false } || Audio.Current is not { } audio) return;
        if (clip != null) audio.PlayOnce(clip);
        if (file != Audio.AudioFile.None) audio.PlayOnce(file);
    }
}
