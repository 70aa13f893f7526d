namespace Swoonly.Game;

/// <summary>Plays the game with keys. The ring shows what Enter does; it goes when the mouse moves.</summary>
public sealed class Keyboard : Component
{
    const float RingMargin = 11;

    /// <summary>Whatever is as high as wide is a disc up to this size, and a tile with corners above it.</summary>
    const float LargestDisc = 130;

    /// <summary>In seconds, as for clicks: by then the player has seen that the cover is gone.</summary>
    const double Habit = 1.5;

    static readonly Key[] Digits = [Key.D1, Key.D2, Key.D3, Key.D4, Key.D5, Key.D6, Key.D7, Key.D8, Key.D9];

    static readonly (Key Key, Vector2 Way)[] Arrows = [(Key.Up, new(0, 1)), (Key.Down, new(0, -1)), (Key.Left, new(-1, 0)), (Key.Right, new(1, 0))];

    double pressedCover = double.NegativeInfinity;

    /// <summary>The page on which it was chosen, or which it has opened.</summary>
    SceneObject? page;

    /// <summary>Where the arrows have led. It is forgotten as soon as something lies over it, or another key has led to another page.</summary>
    internal Button? Chosen
    {
        get;
        set => (field, page) = (value, PanelScript.Page);
    }

    public SceneObject? Ring { get; set; }
    public Sprite? Round { get; set; }
    public Sprite? Square { get; set; }

    protected override void OnFrame()
    {
        if (Chosen != null && (Pointer.LeadsNow || !IsReachable(Chosen) || PanelScript.Page != page)) Chosen = null;
        foreach (var (key, way) in Arrows)
            for (var left = Keys.Presses(key); left > 0; left--) Lead(way);
        if (Keys.Pressed(Key.F11) || (Keys.Held(Key.Alt) && Keys.Pressed(Key.Enter))) ChangeWindow();
        // As with a click, what this opens is complete before it is seen. With Alt or Control the space bar is the desktop's.
        else if ((Keys.Pressed(Key.Enter) || Keys.Pressed(Key.Space)) && !Keys.Held(Key.Alt) && !Keys.Held(Key.Control)) App.Post(Press);
        else ChangePanel();
        ShowRing();
    }

    /// <summary>While the title goes, the game behind it has a keyboard as well: two would take each other's change back.</summary>
    void ChangeWindow()
    {
        if (Scenes.First<Keyboard>() == this) Screen.Window = Screen.Window == WindowMode.Window ? WindowMode.FullScreen : WindowMode.Window;
    }

    void Press()
    {
        if (IsCovered) pressedCover = Time.RealSinceStart;
        // Whoever presses until the title goes presses once too often, and doesn't mean the report of the night that lay behind.
        if (Time.RealSinceStart - pressedCover < Habit) return;
        if (Chosen == null && MainButton.OnTop is { } main) main.Press();
        else if ((Chosen ?? OnlyCross) is { } button)
        {
            button.Object.Get<ButtonAudio>()?.PlayClick();
            button.Press();
            page = PanelScript.Page;
        }
    }

    /// <summary>A cover has a scene and keys of its own.</summary>
    bool IsCovered => Scenes.First<Cover>() is { } cover && cover.Object.Scene != Object.Scene;

    /// <summary>An explanation has nothing else to press. The credits are none: who read the ending with this key goes on pressing it while they are still below the screen.</summary>
    static Button? OnlyCross => BackButtonView.OnTop is { } top && top.Get<CreditsMobile>() == null && top.AllBelow<Button>().Where(IsReachable).ToArray() is [var only] && IsCross(only) ? only : null;

    static bool IsReachable(Button button) => button.Exists && CanLead(button) && Pointer.Reaches(button.Object);

    /// <summary>Whatever looks like a button, and a girl herself: every tap on her brings hearts.</summary>
    static bool CanLead(Button button) => button.CanInteract && (button.Sink > 0 || button.Object.Get<HitArea>() != null);

    static bool IsCross(Button button) => button.Object.Get<CloseDisc>() != null;

    void Lead(Vector2 way)
    {
        Chosen = ((Chosen?.Object ?? MainButton.OnTop?.Object) is { } from ? Nearest(from.WorldMiddle, way, HalfOf(from)) : Enter(way)) ?? Chosen;
        if (Chosen?.Object.GetAbove<ScrollView>() is { } list) Reveal(list, Chosen.Object);
    }

    /// <summary>The first key leads into what was opened last, whichever it is. Only from there one gets up to the bar.</summary>
    Button? Enter(Vector2 way)
    {
        const float awning = 142;
        return (way.Y > 0 ? null : FirstOf(BackButtonView.OnTop)) ?? Nearest(new(0, Screen.Canvas.Y / 2 - awning), way) ?? OnlyCross;
    }

    /// <summary>Where one begins to read. Nobody begins with the cross.</summary>
    static Button? FirstOf(SceneObject? page)
    {
        const float sameRow = 40;
        var buttons = (page?.AllBelow<Button>() ?? []).Where(static b => b.Object.IsShown && !IsCross(b)).OrderByDescending(static b => b.Object.WorldMiddle.Y).ToList();
        var first = buttons.Find(IsReachable);
        return first == null ? null : buttons.Where(b => Math.Abs(b.Object.WorldMiddle.Y - first.Object.WorldMiddle.Y) < sameRow && IsReachable(b)).MinBy(static b => b.Object.WorldMiddle.X);
    }

    /// <summary>To the nearest button that way. Left and right follow the row as far as it goes; what lies outside of row or column counts double.</summary>
    /// <param name="from">The middle of what the arrow leaves.</param>
    /// <param name="way">One step up, down, left or right.</param>
    /// <param name="half">Half of its size.</param>
    Button? Nearest(Vector2 from, Vector2 way, Vector2 half = default)
    {
        const float least = 20;
        var across = Vector2.Abs(new(way.Y, way.X));
        return Object.Scene.Roots.SelectMany(static root => root.AllBelow<Button>()).Where(b => b != Chosen && b.Object.IsShown && (Chosen != null || !IsCross(b)))
            .Select(Measure).Where(static b => b.Along > least)
            .OrderBy(b => way.Y == 0 && b.Outside > 0).ThenBy(static b => b.Along + 2 * b.Outside + b.Aside / 4).FirstOrDefault(b => IsReachable(b.Button) || ComesIntoView(b.Button)).Button;

        (Button Button, float Along, float Aside, float Outside) Measure(Button button)
        {
            var off = button.Object.WorldMiddle - from;
            var aside = Math.Abs(Vector2.Dot(off, across));
            return (button, Vector2.Dot(off, way), aside, Math.Max(0, aside - Vector2.Dot(half + HalfOf(button.Object), across)));
        }
    }

    static Vector2 HalfOf(SceneObject o)
    {
        var corners = o.WorldCorners;
        return (corners[2] - corners[0]) / 2;
    }

    /// <summary>Whether the list in which the ring is can bring it from behind an end, or from below the bar.</summary>
    bool ComesIntoView(Button button)
    {
        if (!CanLead(button) || Chosen?.Object.GetAbove<ScrollView>() is not { } list || !button.Object.IsBelow(list.Content)) return false;
        var before = list.Scrolled;
        Reveal(list, button.Object, least: 0);
        if (IsReachable(button)) return true;
        list.Scrolled = before;
        return false;
    }

    /// <summary>The list moves on before the ring reaches its end.</summary>
    /// <param name="list">Goes up and down, or sideways.</param>
    /// <param name="row">Comes to its middle.</param>
    /// <param name="least">Nearer to the middle it may stay where it is: a share of what is seen.</param>
    static void Reveal(ScrollView list, SceneObject row, float least = 0.25f)
    {
        var (rows, view) = (list.Content, list.Viewport);
        var (way, spare, length) = list.Horizontal ? (Vector2.UnitX, rows.Width - view.Width, view.Width) : (Vector2.UnitY, rows.Height - view.Height, view.Height);
        if (spare <= 0) return;
        var off = Vector2.Dot(row.WorldMiddle - view.WorldMiddle, way);
        if (Math.Abs(off) > length * least) list.Scrolled = Vector2.Clamp(list.Scrolled + way * off / spare, Vector2.Zero, Vector2.One);
    }

    void ChangePanel()
    {
        var digit = Array.FindIndex(Digits, Keys.Pressed);
        var step = Keys.Presses(Key.Tab) * (Keys.Held(Key.Shift) ? -1 : 1);
        if ((digit < 0 && step == 0) || GameState.currentState == null || GameState.FindChild("Bottom UI") is not { } bar) return;
        var buttons = bar.Children.Where(static b => b.IsShown && b.Get<Button>() is { CanInteract: true } && b.Name != "ReturnBTN").ToArray();
        // A season may begin with nothing but the way back.
        if (buttons.Length == 0) return;
        if (step != 0) digit = (Array.FindIndex(buttons, static b => b.Find("Icon")?.Scale.X > 1) + step % buttons.Length + buttons.Length) % buttons.Length;
        // Below a popup the bar can't be reached, with the mouse as little as with keys.
        if (digit < buttons.Length && Pointer.Reaches(buttons[digit])) App.Post(buttons[digit].Get<Button>()!.Press);
    }

    void ShowRing()
    {
        if (Ring == null) return;
        var main = Pointer.LeadsNow || Chosen != null ? null : MainButton.OnTop;
        // A girl is taller than what is seen of her, and the ring would cross what she says.
        var face = Chosen?.Object.Find("Ring Place") ?? Chosen?.Object ?? main?.Face ?? main?.Object;
        Ring.Active = face != null;
        if (face == null) return;
        var corners = face.WorldCorners;
        Ring.Size = corners[2] - corners[0] + new Vector2(2 * RingMargin);
        Ring.WorldPosition = face.WorldMiddle;
        var isRound = main?.IsRound ?? (Math.Abs(face.Width - face.Height) < 12 && face.Width < LargestDisc);
        Ring.Get<Image>()?.Sprite = isRound ? Round : Square;
    }
}
