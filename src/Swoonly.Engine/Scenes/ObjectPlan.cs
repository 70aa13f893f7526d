namespace Swoonly.Engine;

/// <summary>An object as a scene file describes it, templates already filled in. Plans are data: read on any thread, built many times.</summary>
sealed class ObjectPlan
{
    public string Name { get; set; } = "";
    public List<Setting> Settings { get; } = [];
    public List<ComponentPlan> Components { get; } = [];
    public List<ObjectPlan> Children { get; } = [];

    /// <summary>Not the template's own but added by its user: never meant when the next user's child has the same name.</summary>
    public bool IsAdded { get; set; }

    public int Count => 1 + Children.Sum(static c => c.Count);

    /// <summary>The object called so inside this one, nearest first: a user of a template may change whatever it holds by name.</summary>
    public ObjectPlan? Inside(string name)
    {
        if (name.Length == 0) return null;
        for (IReadOnlyList<ObjectPlan> level = Children; level.Count > 0; level = [.. level.SelectMany(static c => c.Children)])
            if (level.FirstOrDefault(c => c.Name == name && !c.IsAdded) is { } found) return found;
        return null;
    }
}

/// <summary>A component or a record, with what is written into it.</summary>
sealed class ComponentPlan(Place place, string type)
{
    public Place Place { get; } = place;
    public string Type { get; } = type;
    public List<Setting> Settings { get; } = [];
    public List<ComponentPlan> Records { get; } = [];
}

/// <summary>One attribute: name="text".</summary>
readonly record struct Setting(Place Place, string Name, string Text);

readonly record struct Place(string File, int Line)
{
    public SceneFileException Error(string problem) => new(File, Line, problem);
}
