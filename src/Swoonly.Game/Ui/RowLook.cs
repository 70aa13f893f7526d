namespace Swoonly.Game;

/// <summary>The card behind a list row: white while something goes on, pale when it rests, gold when it is gilded.</summary>
public sealed class RowLook : Component
{
    public enum State { Working, Stopped, Gilded, Locked }

    public Sprite? Working { get; set; }
    public Sprite? Stopped { get; set; }
    public Sprite? Gilded { get; set; }
    public Sprite? Locked { get; set; }

    /// <summary>The tile under the row's picture.</summary>
    public Image? Tile { get; set; }
    public Image? Picture { get; set; }

    public void Show(State state)
    {
        if (Object.Get<Image>() is { } card)
            card.Sprite = state switch { State.Working => Working, State.Gilded => Gilded ?? Working, State.Locked => Locked, _ => Stopped };
        if (Picture != null) Picture.Alpha = state switch { State.Locked => 0.35f, State.Stopped => 0.6f, _ => 1 };
    }
}
