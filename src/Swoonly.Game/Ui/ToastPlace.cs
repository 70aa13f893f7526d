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

    float usual;

    /// <summary>They count while they are shown.</summary>
    ToastShelf[] shelves = [];

    protected override void OnStart()
    {
        usual = Object.At.Y;
        shelves = [.. Object.Scene.Roots.SelectMany(static root => root.AllBelow<ToastShelf>())];
    }

    protected override void OnFrame()
    {
        var popups = Popup.IsAnyOpen ? GameState.currentState!.Object.Find("Popups") : null;
        var lift = 0f;
        foreach (var shelf in shelves)
        {
            var thing = shelf.Object;
            if (!thing.IsShown || (popups != null && !thing.IsBelow(popups))) continue;
            // They come in the order in which they are drawn: what dims the screen hides those before it.
            lift = shelf.Dims ? 0 : Math.Max(lift, thing.ToWorld(new(0, thing.Height * (1 - thing.Pivot.Y))).Y + Screen.Canvas.Y / 2 - BottomBar);
        }
        var y = usual + Math.Min(lift, Chin * Screen.Canvas.Y - BottomBar - Gap - Height);
        if (Math.Abs(Object.At.Y - y) > 0.5f) Object.At = Object.At with { Y = y };
    }
}
