namespace Swoonly.Game;

/// <summary>Puts one element of a template inside the display's cut-outs.</summary>
public sealed class SafeAreaElement : Component
{
    public SceneObject? targetRectTransform { get; set; }

    protected override void OnStart() => GameState.currentState?.Object.Get<SafeArea>()?.ApplyAnchors(targetRectTransform ?? Object);
}
