using System.Text.Json.Serialization;

namespace Swoonly.Game;

/// <summary>Makes the description from a designed popup, for the tool that packs it.</summary>
public sealed partial class PopupEventData
{
    [JsonIgnore] public RequirementData _requirementData { get; set; } = new();
    [JsonIgnore] public int _completedLteID { get; set; } = -1;
    [JsonIgnore] public long _itemID { get; set; } = -1;
    [JsonIgnore] public int _maxClientVersion { get; set; } = -1;
    [JsonIgnore] public int _minClientVersion { get; set; } = -1;
    [JsonIgnore] public int _minApiLevel { get; set; } = -1;
    [JsonIgnore] public int _maxApiLevel { get; set; } = -1;

    public RequirementData GetRequirementData() => _requirementData;
    public HideEventRequirement GetHideEventRequirement() => _requirementData.hideEventRequirement;

    /// <summary>Takes the behaviour off the tree and writes it down.</summary>
    /// <returns>False when two parts have the same path: the replay could not tell them apart.</returns>
    public bool Serialize(SceneObject rootTransform)
    {
        var paths = new HashSet<string>();
        foreach (var part in ActiveParts(rootTransform))
        {
            if (paths.Add(EventDataContainerController.GetPathToParent(part, rootTransform))) continue;
            Log.Error("Found duplicate: " + EventDataContainerController.GetPathToParent(part, rootTransform));
            return false;
        }
        int[] ids = [_minClientVersion, _completedLteID, _maxClientVersion, _minApiLevel, _maxApiLevel];
        if (_itemID != -1 || Array.Exists(ids, static id => id != -1)) (_requirementData.ids, _requirementData.itemId) = (ids, _itemID);

        dataContainers = [];
        foreach (var controller in rootTransform.AllBelow<EventDataContainerController>(hiddenToo: false))
        {
            if (controller.CanSerialize()) Add(rootTransform, controller.Object, controller.GetDataContainerType(), controller.GetDataContainer());
            else Log.Error("Skipping serialization on: " + controller.Object.Name);
            controller.Destroy();
        }
        foreach (var label in rootTransform.AllBelow<Text>())
        {
            var data = new TMProTextData();
            data.SetData(label);
            Add(rootTransform, label.Object, nameof(TMProTextData), data);
            label.Destroy();
        }
        return true;
    }

    void Add(SceneObject root, SceneObject part, string type, EventDataContainer data) =>
        dataContainers!.Add(new() { PathFromParent = EventDataContainerController.GetPathToParent(part, root), ComponentType = type, DataContainer = data });

    static IEnumerable<SceneObject> ActiveParts(SceneObject root) => !root.Active ? [] : root.Children.SelectMany(ActiveParts).Prepend(root);
}

/// <summary>Holds the values of a component while its popup is designed.</summary>
public abstract class EventDataContainerController : Component
{
    public abstract EventDataContainer GetDataContainer();
    public virtual string GetDataContainerType() => GetDataContainer().GetType().Name;
    public virtual bool CanSerialize() => true;

    public static string GetPathToParent(SceneObject targetTransform, SceneObject? parent) =>
        targetTransform == parent ? ""
            : targetTransform.Parent is { } above && above != parent ? $"{GetPathToParent(above, parent)}/{targetTransform.Name}"
            : targetTransform.Name;
}

public sealed class ButtonAudioData : EventDataContainerController
{
    public AudioData audioData { get; set; } = new();

    public override EventDataContainer GetDataContainer() => audioData;
}

public sealed class EventButtonCallbackController : EventDataContainerController
{
    public EventButtonCallbackData dataContainer { get; set; } = new();

    public override EventDataContainer GetDataContainer() => dataContainer;
    public override bool CanSerialize() => Object.Get<Button>() != null;
}

/// <summary>Lies on the root of a popup that is being designed.</summary>
public sealed class EventPopupDataTemplate : Component
{
    public PopupEventData popupEventData { get; set; } = new();
}
