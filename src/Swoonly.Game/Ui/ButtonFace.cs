namespace Swoonly.Game;

/// <summary>Gives a button that can't be used the pale face and ink, and its own ones back when it can.</summary>
public sealed class ButtonFace : Component
{
    const float OffIcon = 0.45f;

    bool isOff;
    Sprite? usualFace;
    Color usualInk;

    /// <summary>The face while it is off.</summary>
    public Sprite? Off { get; set; }
    public Color OffInk { get; set; }

    /// <summary>What it says. A picture beside it pales, too, and so does the sign on an arrow.</summary>
    public string Label { get; set; } = "Text";

    protected override void OnEnabled() => Follow();
    protected override void OnLateFrame() => Follow();

    void Follow()
    {
        if (Object.Get<Button>() is not { } button || button.CanInteract != isOff) return;
        isOff = !isOff;
        if (Object.Get<Image>() is { } face) (face.Sprite, usualFace) = isOff ? (Off, face.Sprite) : (usualFace, null);
        var text = Object.Find<Text>(Label);
        if (text != null) (text.Tint, usualInk) = isOff ? (OffInk, text.Tint) : (usualInk, default);
        var beside = text?.Object.Parent ?? Object;
        (beside.Find<Image>("Icon") ?? beside.Find<Image>("Sign"))?.Alpha = isOff ? OffIcon : 1;
    }
}
