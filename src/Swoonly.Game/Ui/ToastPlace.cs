namespace Swoonly.Game;

/// <summary>Lifts the toasts above whatever is to be read or pressed there: a message must not hide the button below it.</summary>
public sealed class ToastPlace : Component
{
    /// <summary>Between a toast and what it stands on.</summary>
    const float Gap = 24;
    const float BottomBar = 168;
    const float Height = 84;

    /// <summary>The part of the window's height above which her face begins.</summary>
    const float Chin = 0.63f;

    /// <summary>So wide must the room beside the canvas be, in its units.</summary>
    const float Beside = 520;

    Vector2 usual;

    /// <summary>They count while they are shown.</summary>
    ToastShelf[] shelves = [];

    /// <summary>Toasts come after a story, and after whatever they would cover: a popup, or her joy at the next level.</summary>
    public static bool HasToWait => StoryTime.IsOn || (!IsBeside && (Popup.IsAnyOpen || IsSheetOpen || GameState.currentState?.Object.Find("Girls/Level Celebration") is { IsShown: true }));

    /// <summary>A date, gifts, her profile, the choice of a name: what covers a page.</summary>
    public static bool IsSheetOpen => GameState.currentState?.Object is { } game
        && (game.Find("Leaderboard/Name Picker") is { IsShown: true } || game.Find("Girls/Popups")?.Children.Any(static sheet => sheet.IsShown) == true);

    /// <summary>In a wide window they lie in the dark beside the column, where nothing is read or pressed.</summary>
    static bool IsBeside => SideRoom >= Beside;

    static float SideRoom => (Screen.Around.X - Screen.Canvas.X) / 2;

    protected override void OnStart()
    {
        usual = Object.At;
        shelves = [.. Object.Scene.Roots.SelectMany(static root => root.AllBelow<ToastShelf>())];
    }

    protected override void OnFrame()
    {
        if (IsBeside)
        {
            Object.At = usual + new Vector2((Screen.Canvas.X + SideRoom) / 2, 48 - BottomBar - Gap);
            return;
        }
        var popups = Popup.IsAnyOpen ? GameState.currentState!.Object.Find("Popups") : null;
        var lift = 0f;
        foreach (var shelf in shelves)
        {
            var thing = shelf.Object;
            if (!thing.IsShown || (popups != null && !thing.IsBelow(popups))) continue;
            // They come in the order in which they are drawn: what dims the screen hides those before it.
            lift = shelf.Dims ? 0 : Math.Max(lift, thing.ToWorld(new(0, thing.Height * (1 - thing.Pivot.Y))).Y + Screen.Canvas.Y / 2 - BottomBar);
        }
        var y = usual.Y + Math.Min(lift, Chin * Screen.Canvas.Y - BottomBar - Gap - Height);
        if (Math.Abs(Object.At.Y - y) > 0.5f || Object.At.X != usual.X) Object.At = new(usual.X, y);
    }
}
