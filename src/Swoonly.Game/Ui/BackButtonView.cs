namespace Swoonly.Game;

/// <summary>Makes a popup or panel answer to the back key while it is open.</summary>
public sealed class BackButtonView : Component
{
    bool _wasDisabledFromStack;
    Action? _doOnPopAction;

    /// <summary>While it is on top, the back key only asks whether to quit.</summary>
    [InScene] bool _locksView { get; set; }

    /// <summary>Closing it by other means runs none of its callbacks.</summary>
    [InScene] bool _onPopOnlyFromBackButton { get; set; }
    [InScene] bool _canAddToBackButtonStack { get; set; } = true;
    [InScene] Signal _onPopAction { get; } = new();
    [InScene] Signal _backButtonOverride { get; } = new();

    /// <summary>Whether the back key hides a view that has no callbacks.</summary>
    public bool CanBeDisabled { get; set; } = true;

    /// <summary>What was opened last.</summary>
    internal static SceneObject? OnTop => BackButtonController.Current?.Top?.Object;

    public void SetCanAddToStack(bool value) => _canAddToBackButtonStack = value;

    /// <summary>Counts at once for what is open.</summary>
    public void SetLocksView(bool value)
    {
        var isOnTop = OnTop == Object;
        if (isOnTop) OnLostContext();
        _locksView = value;
        if (isOnTop) OnGotContext();
    }

    public void SetOnPopOnlyFromBackButton(bool value) => _onPopOnlyFromBackButton = value;
    public void SetDoOnPopAction(Action callback) => _doOnPopAction = callback;
    public void RemoveDoOnPopAction() => _doOnPopAction = null;

    public bool CheckDoBackButtonOverride()
    {
        if (!_backButtonOverride.HasSceneListener) return false;
        _backButtonOverride.Raise();
        return true;
    }

    public void OnGotContext()
    {
        if (_locksView) BackButtonController.Current?.LockView();
    }

    public void OnLostContext()
    {
        if (_locksView) BackButtonController.Current?.UnlockView();
    }

    /// <summary>A view with callbacks closes itself in them.</summary>
    public void DoOnPop(bool fromBackButton)
    {
        _wasDisabledFromStack = fromBackButton;
        if (!fromBackButton && _onPopOnlyFromBackButton) return;
        var handled = _doOnPopAction != null || _onPopAction.HasSceneListener;
        if (_onPopAction.HasSceneListener) _onPopAction.Raise();
        _doOnPopAction?.Invoke();
        if (!handled && CanBeDisabled && fromBackButton) Object.Active = false;
    }

    protected override void OnEnabled()
    {
        if (!_canAddToBackButtonStack) return;
        BackButtonController.Current?.PushToStack(this);
        _wasDisabledFromStack = false;
    }

    protected override void OnDisabled()
    {
        if (BackButtonController.Current is not { Exists: true } controller) return;
        OnLostContext();
        if (_canAddToBackButtonStack && !_wasDisabledFromStack) controller.Remove(this, fromBackButton: false);
    }
}
