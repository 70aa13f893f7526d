namespace Swoonly.Engine;

/// <summary>What scene files name: component classes, templates, and the pictures and sounds that ship with the program.</summary>
sealed class AssetShelf : IDisposable
{
    readonly Lazy<ComponentTypes> componentTypes = new(static () => new ComponentTypes(Host.Current.Options.Components));

    public ComponentTypes ComponentTypes => componentTypes.Value;
    public TemplateLibrary Templates { get; } = new();

    public object? Find(Type type, string name) => null;

    public void Dispose() { }
}
