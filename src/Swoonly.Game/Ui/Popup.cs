namespace Swoonly.Game;

/// <summary>For popups that only come and go: Click="Popup.Close", and from elsewhere Click="Popup.Open(@/Canvas/Popups/Credits)".</summary>
public sealed class Popup : Component
{
    Action? closed;

    /// <summary>What a scene file does when the player agrees with Click="Popup.Agree".</summary>
    public Signal Agreed { get; } = new();

    /// <summary>The screen below is dimmed and waits. Commercials and surveys lie over the whole game.</summary>
    public static bool IsAnyOpen => GameState.currentState?.Object is { } game
        && (game.Find("Popups")?.GetBelow<BackButtonView>(hiddenToo: false) != null || game.Scene.Roots.Any(static root => root.Active && root.Get<BackButtonView>() != null));

    /// <summary>A date, gifts, her profile, the choice of a name: what covers a page.</summary>
    public static bool IsSheetOpen => GameState.currentState?.Object is { } game
        && (game.Find("Leaderboard/Name Picker") is { IsShown: true } || game.Find("Girls/Popups")?.Children.Any(static sheet => sheet.IsShown) == true);

    /// <summary>By one of these, or by her joy at the next level.</summary>
    public static bool IsGameCovered => IsAnyOpen || IsSheetOpen || GameState.currentState?.Object.Find("Girls/Level Celebration") is { IsShown: true };

    public static bool IsOpen(string name) => GameState.currentState?.Object.Find("Popups/" + name) is { Active: true };

    /// <summary>Opens or closes a popup of the main scene. Elsewhere there is none.</summary>
    public static void Show(string name, bool shown = true) => GameState.currentState?.Object.Show("Popups/" + name, shown);

    public static void Open(SceneObject popup) => popup.Active = true;

    public void Close() => Object.Active = false;

    /// <summary>For whoever leads to another page: nothing stays lying over it. The guide goes along.</summary>
    public static void CloseAll()
    {
        foreach (var popup in GameState.currentState?.Object.Find("Popups")?.AllBelow<BackButtonView>(hiddenToo: false) ?? [])
            if (popup.CanBeDisabled) popup.Object.Active = false;
    }

    /// <summary>The back key closes it, unless its scene file says otherwise.</summary>
    protected override void OnCreated()
    {
        if (Object.Get<BackButtonView>() == null) Object.Add<BackButtonView>();
    }

    /// <summary>Whoever opens a page with a field wants to write.</summary>
    protected override void OnEnabled() => Object.AllBelow<InputField>().FirstOrDefault(static field => field.Object.IsShown)?.TakeCaret();

    /// <summary>Runs the action once, however the popup is closed: by its buttons, beside it, with the back key or by code. Null takes it back.</summary>
    public void WhenClosed(Action? action) => closed = action;

    /// <summary>The player agreed: closes it without that action, and goes on with this one.</summary>
    public void Accept(Action? then)
    {
        closed = null;
        Close();
        then?.Invoke();
    }

    public void Agree() => Accept(Agreed.Raise);

    protected override void OnDisabled()
    {
        // Otherwise it is only covered, or goes with its scene.
        if (Object.Active) return;
        var end = closed;
        closed = null;
        end?.Invoke();
    }
}
