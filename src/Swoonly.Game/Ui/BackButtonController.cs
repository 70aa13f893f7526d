namespace Swoonly.Game;

/// <summary>The back key closes what was opened last, then leads to the girls, then asks whether to quit.</summary>
public sealed class BackButtonController : Component
{
    readonly List<BackButtonView> _viewStack = [];
    bool _isViewLocked;

    /// <summary>How many views the lock has found. What opens in front of them answers as ever.</summary>
    int lockedViews;

    public SceneObject? QuitGamePopup { get; set; }
    public new Signal OnQuit { get; } = new();

    bool IsLocked => _isViewLocked && _viewStack.Count <= lockedViews;

    /// <summary>Whether to quit is asked, and nothing lies in front of the question.</summary>
    bool IsAsking => QuitGamePopup is { Active: true } question && Top?.Object.LiesInFrontOf(question) != true;

    /// <summary>Many press it to get past a picture, and mean nothing that lies behind.</summary>
    static bool IsCovered => Scenes.First<Cover>() != null;

    /// <summary>That of the game, or of a scene beside it.</summary>
    internal static BackButtonController? Current => GameState.currentState?.Object.Get<BackButtonController>() ?? Scenes.Find("Canvas")?.Get<BackButtonController>();

    internal BackButtonView? Top => _viewStack.Count > 0 ? _viewStack[^1] : null;

    protected override void OnStart()
    {
        if (QuitGamePopup == null) Log.Error("[BackButtonController] Quit Game Popup cannot be null");
    }

    protected override void OnFrame()
    {
        if (!Keys.Take(Key.Escape) || IsCovered) return;
        Utilities.PlaySound(Audio.AudioFile.Click2);
        if (Top is not { } top || IsLocked || IsAsking) HandleEmptyStack();
        else if (!top.CheckDoBackButtonOverride()) Pop(fromBackButton: true);
    }

    public void LockView() => (_isViewLocked, lockedViews) = (true, _viewStack.Count);
    public void UnlockView() => _isViewLocked = false;

    /// <summary>What appears behind an open popup waits until that is closed.</summary>
    public void PushToStack(BackButtonView view)
    {
        if (_viewStack.Contains(view)) return;
        var place = _viewStack.Count;
        while (place > 0 && _viewStack[place - 1].Object is var other && other.Scene == view.Object.Scene && other.LiesInFrontOf(view.Object)) place--;
        if (place == _viewStack.Count) Top?.OnLostContext();
        _viewStack.Insert(place, view);
        if (place < lockedViews) lockedViews++;
        if (Top == view) view.OnGotContext();
    }

    public void Pop(bool fromBackButton)
    {
        if (Top is { } top) Remove(top, fromBackButton);
    }

    /// <summary>Takes that very view off, wherever it lies: closing a lower one must not run another one's callbacks.</summary>
    internal void Remove(BackButtonView view, bool fromBackButton)
    {
        var place = _viewStack.IndexOf(view);
        if (place < 0) return;
        _viewStack.RemoveAt(place);
        if (place < lockedViews) lockedViews--;
        view.DoOnPop(fromBackButton);
        // Also when a lower one went: it may have taken the lock of the one on top with it.
        Top?.OnGotContext();
    }

    void HandleEmptyStack()
    {
        if (QuitGamePopup is { Active: true })
        {
            QuitGamePopup.Active = false;
            OnQuit.Raise();
            return;
        }
        if (!IsLocked && GameState.currentState != null && GameState.GetGirlScreen()?.Object.Active == false)
        {
            App.Post(static () => PanelScript.Current?.ClickGirl());
            return;
        }
        if (QuitGamePopup == null) return;
        QuitGamePopup.MoveToTop();
        QuitGamePopup.Active = true;
    }
}
