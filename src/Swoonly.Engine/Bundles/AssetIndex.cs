using System.Collections.Concurrent;

namespace Swoonly.Engine;

/// <summary>
/// Finds assets by the names that code and sheets use, without regard to case: the full path, else the file name with its ending,
/// else without. The first that fits wins; blanks and dots belong to a name.
/// </summary>
sealed class AssetIndex(IReadOnlyList<string> names)
{
    static readonly Func<string, string?>[] Forms = [static n => n, Path.GetFileName, static n => Path.ChangeExtension(n, null), Path.GetFileNameWithoutExtension];

    // A text and a picture may carry the same name side by side.
    readonly ConcurrentDictionary<Type, Dictionary<string, string>> byKind = new();

    public string? Find(string name, Type kind) => byKind.GetOrAdd(kind, Build).GetValueOrDefault(name);

    Dictionary<string, string> Build(Type kind)
    {
        var index = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var form in Forms)
            foreach (var name in names)
                if (AssetKinds.Fits(kind, name)) index.TryAdd(form(name)!, name);
        return index;
    }
}
