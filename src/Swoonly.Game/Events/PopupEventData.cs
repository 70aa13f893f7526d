using System.Text.Json;

namespace Swoonly.Game;

/// <summary>
/// Popups that the backend sends are trees without behaviour. This description, which lies beside the tree, says which components
/// its parts get and with which values.
/// </summary>
public sealed partial class PopupEventData
{
    /// <summary>Only these can be asked for: a description comes from outside.</summary>
    static readonly Dictionary<string, Type> Containers = new[]
    {
        typeof(AudioData), typeof(CountdownBehaviourData), typeof(EventButtonCallbackData), typeof(HardcodedLocalizedTextData), typeof(TMProTextData), typeof(SkeletonGraphicData),
    }.ToDictionary(static t => t.Name);

    public string BundleWithHash { get; set; } = "";
    public List<DataContainerTemplate>? dataContainers { get; set; }

    /// <summary>Replays the description on a copy of the tree. A step that fails is reported and left out.</summary>
    public IEnumerator Deserialize(SceneObject rootTransform)
    {
        foreach (var step in dataContainers ?? [])
        {
            if (Utilities.GetTransformFromPath(rootTransform, step.PathFromParent) is not { } target) Log.Error("No transform found for: " + step.PathFromParent);
            else if (!Containers.TryGetValue(step.ComponentType, out var type))
                Log.Error($"{step.ComponentType} null or not a subclass of EventDataContainer. Path: {step.PathFromParent}");
            else if (Read(step, type) is { } container) yield return container.Deserialize(rootTransform, target);
        }
    }

    static EventDataContainer? Read(DataContainerTemplate step, Type type)
    {
        try
        {
            return step.DataContainer switch
            {
                EventDataContainer made => made,
                JsonElement json => KorvaneJson.Read(json, type) as EventDataContainer,
                _ => null,
            };
        }
        catch (JsonException e)
        {
            Log.Error($"{step.ComponentType} can't be read. Path: {step.PathFromParent}. {e.Message}");
            return null;
        }
    }
}

/// <summary>One step of the replay.</summary>
public sealed class DataContainerTemplate
{
    /// <summary>Names from below the popup's root down to the part, with "/" between them.</summary>
    public string PathFromParent { get; set; } = "";
    public string ComponentType { get; set; } = "";

    /// <summary>Of the type that is named above.</summary>
    public object? DataContainer { get; set; }
}
