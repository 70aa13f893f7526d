namespace Swoonly.Game;

/// <summary>What only one season has: a sound of the sea, a tumbleweed. Each theme brings a template.</summary>
public sealed class PesCustomBehaviours : Component
{
    SceneObject? behaviour;

    protected override void OnStart()
    {
        behaviour?.Destroy();
        behaviour = null;
        if (!Universe.PES || PesManager.ActivePES == null) return;
        if (PesManager.PesTheme is not { Length: > 0 } theme)
        {
            Log.Warning("[PesCustomBehaviours] PES is active but theme string is null or empty.");
            return;
        }
        var name = theme.ToLowerInvariant();
        if (Scenes.Template(name + "_behaviour_mobile", name + "_behaviour") is not { } template)
        {
            Log.Warning($"[PesCustomBehaviours] No custom behaviour prefab found for theme: '{name}'");
            return;
        }
        behaviour = template.CopyTo(Object);
        behaviour.Name = $"PES_{theme}_Behaviour";
    }
}
