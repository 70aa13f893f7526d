namespace Swoonly.Game;

/// <summary>Stands where something could not be loaded: it says so, and tries again when it is asked to.</summary>
public sealed class LoadFailure : Component
{
    Action? again;

    public static void Show(SceneObject? place, Action again)
    {
        if (place == null || (place.GetBelow<LoadFailure>() ?? Scenes.Template("load-failure")?.CopyTo(place).Get<LoadFailure>()) is not { } failure) return;
        failure.again = again;
        failure.Object.Active = true;
    }

    public static void Hide(SceneObject? place) => place?.GetBelow<LoadFailure>()?.Object.Active = false;

    public void TryAgain()
    {
        Object.Active = false;
        again?.Invoke();
    }
}
