namespace Swoonly.Game;

/// <summary>For developers: leads from an empty scene into another one.</summary>
public sealed class DebugBootstrapper : Component
{
    const float Delay = 10;

    public string SceneToLoad { get; set; } = "";

    protected override void OnStart() => Run(Load());

    IEnumerator Load()
    {
        yield return Wait.RealSeconds(Delay);
        Scenes.Load(SceneToLoad);
    }
}
