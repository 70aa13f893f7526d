namespace Swoonly.Engine;

static class ComponentLife
{
    /// <summary>First everyone is created, then everyone is enabled: a component may count on its neighbours in OnEnabled.</summary>
    public static void Show(List<Component> newcomers)
    {
        foreach (var component in newcomers)
            if (component.Object.IsShown) component.TellCreated();
        foreach (var component in newcomers) component.UpdateRunning();
    }
}
