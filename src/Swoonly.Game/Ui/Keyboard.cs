namespace Swoonly.Game;

/// <summary>Plays the game with keys. The ring shows what Enter does; it goes when the mouse moves.</summary>
public sealed class Keyboard : Component
{
    const float RingMargin = 11;

    static readonly Key[] Digits = [Key.D1, Key.D2, Key.D3, Key.D4, Key.D5, Key.D6, Key.D7, Key.D8, Key.D9];

    static readonly (Key Key, Vector2 Way)[] Arrows = [(Key.Up, new(0, 1)), (Key.Down, new(0, -1)), (Key.Left, new(-1, 0)), (Key.Right, new(1, 0))];

    /// <summary>Where the arrows have led. It is forgotten as soon as something lies over it.</summary>
    Button? chosen;

    public SceneObject? Ring { get; set; }
    public Sprite? Round { get; set; }
    public Sprite? Square { get; set; }

    protected override void OnFrame()
    {
        if (chosen != null && (Pointer.LeadsNow || !IsReachable(chosen))) chosen = null;
        foreach (var (key, way) in Arrows)
            if (Keys.Pressed(key)) Lead(way);
        if (Keys.Pressed(Key.F11) || (Keys.Held(Key.Alt) && Keys.Pressed(Key.Enter))) Screen.Window = Screen.Window == WindowMode.Window ? WindowMode.FullScreen : WindowMode.Window;
        else if (Keys.Pressed(Key.Enter) || Keys.Pressed(Key.Space)) Press();
        else ChangePanel();
        ShowRing();
    }

    void Press()
    {
        if (chosen == null) MainButton.OnTop?.Press();
        else
        {
            chosen.Object.Get<ButtonAudio>()?.PlayClick();
            chosen.Press();
        }
    }

    static bool IsReachable(Button button) => button is { Exists: true, Sink: > 0, CanInteract: true } && Pointer.Reaches(button.Object);

    /// <summary>To the nearest button that way; what lies aside counts double. Nobody begins with the cross.</summary>
    void Lead(Vector2 way)
    {
        const float least = 20;
        const float awning = 142;
        var from = chosen != null ? Middle(chosen.Object) : MainButton.OnTop is { } main ? Middle(main.Object) : new Vector2(0, Screen.Canvas.Y / 2 - awning);
        var next = Object.Scene.Roots.SelectMany(static root => root.AllBelow<Button>()).Where(b => b != chosen && b.Object.IsShown && (chosen != null || b.Object.Get<CloseDisc>() == null))
            .Select(b => (Button: b, Along: Vector2.Dot(Middle(b.Object) - from, way), Aside: Math.Abs(Vector2.Dot(Middle(b.Object) - from, new(way.Y, way.X)))))
            .Where(static b => b.Along > least).OrderBy(static b => b.Along + 2 * b.Aside).FirstOrDefault(static b => IsReachable(b.Button)).Button;
        if (next != null) chosen = next;
        if (chosen?.Object.GetAbove<ScrollView>() is { } list) Reveal(list, chosen.Object);
    }

    /// <summary>The list moves on before the ring reaches its end.</summary>
    static void Reveal(ScrollView list, SceneObject row)
    {
        var (rows, view) = (list.Content, list.Object);
        var spare = rows.Height - view.Height;
        if (spare <= 0) return;
        var off = (Middle(row) - Middle(view)).Y;
        if (Math.Abs(off) > view.Height / 4) list.Scrolled = list.Scrolled with { Y = Math.Clamp(list.Scrolled.Y + off / spare, 0, 1) };
    }

    static Vector2 Middle(SceneObject o)
    {
        var corners = o.WorldCorners;
        return (corners[0] + corners[2]) / 2;
    }

    void ChangePanel()
    {
        var digit = Array.FindIndex(Digits, Keys.Pressed);
        var step = !Keys.Pressed(Key.Tab) ? 0 : Keys.Held(Key.Shift) ? -1 : 1;
        if ((digit < 0 && step == 0) || GameState.currentState == null || GameState.FindChild("Bottom UI") is not { } bar) return;
        var buttons = bar.Children.Where(static b => b.IsShown && b.Get<Button>() is { CanInteract: true } && b.Name != "ReturnBTN").ToArray();
        if (step != 0) digit = (Array.FindIndex(buttons, static b => b.Find("Icon")?.Scale.X > 1) + step + buttons.Length) % buttons.Length;
        // Below a popup the bar can't be reached, with the mouse as little as with keys.
        if (digit < buttons.Length && Pointer.Reaches(buttons[digit])) buttons[digit].Get<Button>()!.Press();
    }

    void ShowRing()
    {
        if (Ring == null) return;
        var main = Pointer.LeadsNow || chosen != null ? null : MainButton.OnTop;
        var face = chosen?.Object ?? main?.Face ?? main?.Object;
        Ring.Active = face != null;
        if (face == null) return;
        var corners = face.WorldCorners;
        Ring.Size = corners[2] - corners[0] + new Vector2(2 * RingMargin);
        Ring.WorldPosition = Middle(face);
        var isRound = main?.IsRound ?? Math.Abs(face.Width - face.Height) < 12;
        if (Ring.Get<Image>() is { } image) image.Sprite = isRound ? Round : Square;
    }
}
