namespace Swoonly.Game;

/// <summary>Finds the toasts a place where nothing is read or pressed: a message must not hide the button below it.</summary>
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

    // A phone shows its news in the line with its clock, so far below its upper edge.
    const float PhoneLine = 80;
    const float SizeOnPhone = 0.78f;

    Vector2 usualScale;

    /// <summary>There is room for the newest only.</summary>
    bool isNarrow;

    /// <summary>They count while they are shown. The first toast looks for them: the frame in which the whole scene appears has enough to do.</summary>
    ToastShelf[]? shelves;

    public ToastTray? Tray { get; set; }

    /// <summary>News comes after a story, and after whatever it would cover.</summary>
    public static bool HasToWait => StoryTime.IsOn || (!IsBeside && (Popup.IsGameCovered || Popup.IsOpen("Dusk")));

    /// <summary>In a wide window they lie in the dark beside the column, where nothing is read or pressed.</summary>
    static bool IsBeside => SideRoom >= Beside;

    static float SideRoom => (Screen.Around.X - Screen.Canvas.X) / 2;

    bool IsSpeaking => Object.Children.Any(static toast => toast.Get<Group>() is { Alpha: > 0 });

    protected override void OnStart() => usualScale = Object.Scale;

    protected override void OnFrame()
    {
        var isInPopup = Popup.IsAnyOpen;
        isNarrow = isInPopup && !IsBeside;
        if (!IsSpeaking)
        {
            Tray?.Carry(null);
            return;
        }
        Vector2? onBar = null;
        if (IsBeside) MoveTo(new((Screen.Canvas.X + SideRoom) / 2, 48 + Height / 2));
        else if (!isInPopup && GameState.GetCellphone() is { Object.IsShown: true })
        {
            MoveTo(new(0, Screen.Canvas.Y - PhoneLine), SizeOnPhone);
            isNarrow = true;
        }
        else if (HighestShelf(isInPopup) is { } lift)
        {
            var bottom = BottomBar + lift + Gap;
            if (!isInPopup && Girls.IsOpen)
            {
                var chin = Chin * Screen.Canvas.Y;
                bottom = Math.Min(bottom, chin - Height);
                isNarrow = bottom + Height + Notifications.RowHeight * usualScale.Y > chin;
                // In the lowest window the last of her wishes ends just above what she says.
                if (GameState.GetGirlScreen()?.Requirements is [{ Parent: { IsShown: true } wishes }, ..])
                    bottom = Math.Min(bottom, wishes.ToWorld(new(0, -wishes.Height * wishes.Pivot.Y)).Y + Screen.Canvas.Y / 2 - Height);
            }
            MoveTo(new(0, bottom + Height / 2));
        }
        // Behind a popup the bar is dark, and nobody needs it. A popup in a low window reaches down to it.
        else if (isInPopup) MoveTo(new(0, Gap + Height / 2));
        else
        {
            onBar = new(0, BottomBar + ToastTray.Full / 2);
            MoveTo(onBar.Value);
        }
        Tray?.Carry(onBar - new Vector2(0, Screen.Canvas.Y / 2));
        isNarrow |= Tray is { IsUp: true };
        FitInto((IsBeside ? SideRoom : Screen.Canvas.X) - Gap);
    }

    /// <summary>The longest are written smaller: the window's edge would cut them, and beside the column they would lie on it.</summary>
    void FitInto(float room)
    {
        foreach (var toast in Object.Children) toast.Scale = Vector2.Min(Vector2.One / usualScale, new(room / (toast.Width * Object.Scale.X)));
    }

    /// <summary>Older ones are gone before they have moved up.</summary>
    protected override void OnLateFrame()
    {
        if (!isNarrow) return;
        foreach (var toast in Object.Children)
            if (toast.Get<Group>() is { Alpha: > 0 } group) group.Alpha = Math.Clamp(1 - 2 * (toast.Position.Y - Notifications.Rest.Y) / Notifications.RowHeight, 0, group.Alpha);
    }

    /// <returns>Above the bottom bar; null where no shelf is shown.</returns>
    float? HighestShelf(bool isInPopup)
    {
        // Of several popups the last one lies on top.
        var popup = isInPopup ? GameState.currentState!.Object.Find("Popups")?.Children.LastOrDefault(static p => p.GetBelow<BackButtonView>(hiddenToo: false) != null) : null;
        float? lift = null;
        foreach (var shelf in shelves ??= [.. Object.Scene.Roots.SelectMany(static root => root.AllBelow<ToastShelf>())])
        {
            var thing = shelf.Object;
            if (!thing.IsShown || (isInPopup && (popup == null || !thing.IsBelow(popup)))) continue;
            // They come in the order in which they are drawn: what dims the screen hides those before it.
            lift = shelf.Dims ? 0 : Math.Max(lift ?? 0, thing.ToWorld(new(0, thing.Height * (1 - thing.Pivot.Y))).Y + Screen.Canvas.Y / 2 - BottomBar);
        }
        return lift;
    }

    /// <param name="middle">Of the newest toast, from the middle of the canvas's lower edge.</param>
    /// <param name="size">Compared with the usual one.</param>
    void MoveTo(Vector2 middle, float size = 1)
    {
        Object.Scale = usualScale * size;
        var at = middle - Notifications.Rest * Object.Scale + new Vector2(0, (Screen.Around.Y - Screen.Canvas.Y) / 2);
        if (Vector2.DistanceSquared(Object.At, at) > 0.25f) Object.At = at;
    }
}
