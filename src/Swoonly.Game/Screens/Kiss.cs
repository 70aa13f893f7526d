namespace Swoonly.Game;

/// <summary>One picture, full screen.</summary>
public sealed partial class Kiss : Component
{
    public void InitAsync(Girl girl, Girl.SpriteType picture) { }

    /// <summary>Runs once, when the picture was closed.</summary>
    public void SetOnIntroductionDoneCallback(Action onDone) { }
}
