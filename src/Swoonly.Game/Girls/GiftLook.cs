namespace Swoonly.Game;

/// <summary>The card of a gift or a date: pale when it is too dear, flat while it can't be had at all (a gift under a lock), framed while she wears it.</summary>
public sealed class GiftLook : Component
{
    public enum State { Usual, TooDear, Locked, Worn }

    static readonly Color LockedTile = Color.Parse("#DFCBD6");
    static readonly Color PaleInk = Color.Parse("#7C4A72");
    static readonly Color Ink = Color.Parse("#4B2346");

    public Sprite? Card { get; set; }
    public Sprite? LockedCard { get; set; }
    public SceneObject? Frame { get; set; }
    public SceneObject? Lock { get; set; }
    public Image? Tile { get; set; }
    public Image? Picture { get; set; }
    public Text? Price { get; set; }

    public void Show(State state)
    {
        var isLocked = state == State.Locked;
        Object.Get<Image>()?.Sprite = isLocked ? LockedCard : Card;
        Frame?.Active = state == State.Worn;
        Lock?.Active = isLocked;
        Tile?.Tint = isLocked ? LockedTile : state == State.Worn ? Color.White : RowLook.TileOf(Object);
        Picture?.Alpha = state switch { State.Locked => 0.35f, State.TooDear => 0.55f, _ => 1 };
        Price?.Tint = state == State.TooDear ? PaleInk : Ink;
    }
}
