namespace Swoonly.Game;

/// <summary>The card behind a list row: white while something goes on, pale when it rests, gold when it is gilded.</summary>
public sealed class RowLook : Component
{
    public enum State { Working, Stopped, Gilded, Locked, Learned }

    static readonly Color[] TileTints = [Color.Parse("#FFE9B0"), Color.Parse("#DDF1FD"), Color.Parse("#CFF3EC"), Color.Parse("#EBDDF3"), Color.Parse("#FFD8E1")];
    static readonly Color LockedTile = Color.Parse("#DFCBD6");
    static readonly Color RestingFace = Color.Parse("#FBF1F7");
    static readonly Color RestingRim = new(202 / 255f, 67 / 255f, 240 / 255f);

    /// <summary>Seconds for which the sign of a row that has begun is still seen.</summary>
    float signTime;
    Image? sign;

    public Sprite? Working { get; set; }
    public Sprite? Stopped { get; set; }
    public Sprite? Gilded { get; set; }
    public Sprite? Locked { get; set; }

    /// <summary>The card is only a rim under <see cref="Face"/>: the colour of its lip tells whether the row rests.</summary>
    public bool Rimmed { get; set; }
    public Image? Face { get; set; }

    /// <summary>The tile under the row's picture.</summary>
    public Image? Tile { get; set; }
    public Image? Picture { get; set; }

    /// <summary>A player would notice what happens to the row. Half of it, left over by a list that was scrolled, says nothing.</summary>
    public bool IsSeen => sign is { Object.IsWhollyInView: true };

    protected override void OnCreated() => sign = Object.Find<Image>("Icon");

    /// <summary>That something begins is said once: the sign swells, fades and is gone.</summary>
    public void LetSignGo() => signTime = 1;

    public void KeepSign()
    {
        signTime = 0;
        if (sign != null) (sign.Tint, sign.Object.Scale) = (Color.White, Vector2.One);
    }

    protected override void OnFrame()
    {
        if (signTime <= 0 || sign == null) return;
        signTime = Math.Max(0, signTime - Time.Delta);
        sign.Object.Scale = new(2 - signTime);
        sign.Tint = Color.White.WithAlpha(signTime);
    }

    public void Show(State state)
    {
        if (Object.Get<Image>() is { } card)
        {
            card.Sprite = state switch { State.Working or State.Learned => Working, State.Gilded => Gilded ?? Working, State.Locked => Locked, _ => Stopped };
            if (Rimmed) card.Tint = state is State.Stopped or State.Learned ? RestingRim : Color.White;
        }
        if (Face != null)
        {
            Face.Object.Active = Rimmed && state is State.Working or State.Stopped or State.Learned;
            Face.Tint = state == State.Stopped ? RestingFace : Color.White;
        }
        Tile?.Tint = state == State.Locked ? LockedTile : TileOf(Object);
        Picture?.Alpha = state switch { State.Locked => 0.35f, State.Stopped => 0.55f, _ => 1 };
    }

    /// <summary>The offer to gild, or a seal with what gilding brought.</summary>
    public void ShowGild(SceneObject offer, int? factor, Action<HobbyGild> open)
    {
        offer.Show("Offer", factor == null);
        if (offer.Find("Seal") is { } seal)
        {
            seal.Active = factor != null;
            if (factor != null) seal.Write("Text", string.Create(CultureInfo.InvariantCulture, $"x{factor}"));
        }
        if (offer.Get<Button>() is not { } button) return;
        button.Clicked.Clear();
        if (factor == null)
            button.Clicked.Add(() =>
            {
                if (GameState.FindChild<HobbyGild>("Popups/Gild Popup") is { } popup) open(popup);
                Utilities.PlaySound(Audio.AudioFile.Select);
            });
    }

    /// <summary>Something opened, or was learnt.</summary>
    public static void Celebrate(SceneObject row)
    {
        row.Find<Particles>("Unlock System")?.Play();
        Utilities.PlaySound(Audio.AudioFile.GirlUnlock);
    }

    /// <summary>Neighbours have different colours.</summary>
    public static Color TileOf(SceneObject row) => TileTints[(row.Parent?.Children.TakeWhile(other => other != row).Count() ?? 0) % TileTints.Length];
}
