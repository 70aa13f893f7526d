using System.Collections.Concurrent;

namespace Swoonly.Engine;

/// <summary>
/// What scene files name: component classes, templates, and the pictures, sounds and styles that ship with the program.
/// </summary>
sealed class AssetShelf : IDisposable
{
    readonly HostOptions options;
    readonly Lazy<ComponentTypes> componentTypes;
    readonly Lazy<Dictionary<string, string>> files;
    readonly Lazy<Dictionary<string, Edges>> slices;
    readonly ConcurrentDictionary<(Type, string), Lazy<object?>> found = new();

    public AssetShelf(HostOptions options)
    {
        this.options = options;
        Cache = new BundleCache(options.Saves);
        componentTypes = new(() => new ComponentTypes(options.Components));
        files = new(Index);
        slices = new(ReadSlices);
    }

    public ComponentTypes ComponentTypes => componentTypes.Value;
    public TemplateLibrary Templates { get; } = new();
    public BundleCache Cache { get; }

    /// <summary>By file name without its ending; with the folder in front where two have the same name: "jobs/art".</summary>
    public object? Find(Type type, string name)
    {
        // These have a place of their own and may change while the program runs.
        if (type == typeof(SoundGroup)) return SoundGroup.Named(name);
        if (type == typeof(TextStyle)) return Templates.Style(name);
        if (type == typeof(SceneObject)) return Templates.Object(name);
        if (type == typeof(Texture)) return Find<Sprite>(name)?.Texture;
        if (type == typeof(Font) && name == Font.Main.Name) return Font.Main;
        if (type == typeof(Sprite) && name == Sprite.Plain.Name) return Sprite.Plain;
        return (found.TryGetValue((type, name), out var known) ? known : found.GetOrAdd((type, name), _ => new Lazy<object?>(() => Read(type, name)))).Value;
    }

    public bool IsLoaded(Type type, string name) => found.TryGetValue((type, name), out var known) && known.IsValueCreated;

    public T? Find<T>(string name) where T : class => Find(typeof(T), name) as T;

    object? Read(Type type, string name)
    {
        if (PathOf(type, name) is not { } path) return Host.Current.People.Find(type, name);
        try
        {
            return Read(type, name, path);
        }
        catch (Exception e)
        {
            // A scene that names the file can still be shown.
            return AssetKinds.Damaged(type, "Assets", Shown(path), e) ?? AssetKinds.StandIn(type, name);
        }
    }

    object? Read(Type type, string name, string path)
    {
        if (type == typeof(Clip)) return ReadBefore.Get(options, path, "sound", () => AssetKinds.Read(type, path, File.ReadAllBytes(path), Find)!);
        var data = File.ReadAllBytes(path);
        if (type != typeof(Sprite)) return AssetKinds.Read(type, path, data, Find);
        var texture = AssetKinds.Picture(Shown(path), data);
        // Parsed ahead by idle cores; whoever draws it first waits only for the rest.
        if (!options.Inline) ThreadPool.QueueUserWorkItem(static t => t.Prepare(), texture, preferLocal: false);
        return Sprite.Of(texture, name, slices.Value.TryGetValue(name, out var edges) ? edges : null);
    }

    /// <summary>As logs name it.</summary>
    string Shown(string path) => Path.GetRelativePath(options.Content, path).Replace('\\', '/');

    string? PathOf(Type type, string name)
    {
        if (files.Value.TryGetValue(name, out var path) && AssetKinds.Fits(type, path)) return path;
        // A sound may be called like a picture.
        return type == typeof(Clip) ? files.Value.GetValueOrDefault($"sounds/{name}") : null;
    }

    Dictionary<string, string> Index()
    {
        var index = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var folder in new[] { "art", "sounds" })
        {
            var root = Path.Combine(options.Content, folder);
            if (!Directory.Exists(root)) continue;
            foreach (var path in Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            {
                // Parts of figures are put together by name, never shown alone.
                if (path.Contains($"{Path.DirectorySeparatorChar}parts{Path.DirectorySeparatorChar}", StringComparison.Ordinal) || AssetKinds.Natural(path) == typeof(string)) continue;
                var name = Path.GetFileNameWithoutExtension(path);
                index.TryAdd(name, path);
                index.TryAdd($"{Path.GetFileName(Path.GetDirectoryName(path))}/{name}", path);
            }
        }
        return index;
    }

    /// <summary>Which pictures are frames, and their borders: name;left;top;right;bottom.</summary>
    Dictionary<string, Edges> ReadSlices()
    {
        var path = Path.Combine(options.Content, "art", "icons", "slices.csv");
        var borders = new Dictionary<string, Edges>();
        if (!File.Exists(path)) return borders;
        foreach (var (line, number) in File.ReadLines(path).Select(static (l, i) => (l, i + 1)).Skip(1))
        {
            var cells = line.Split(';');
            try
            {
                borders[cells[0]] = Edges.Parse([.. cells[1..].Select(Values.Number)]);
            }
            catch (FormatException e)
            {
                Log.Error($"[Assets] slices.csv:{number}: {e.Message}");
            }
        }
        return borders;
    }

    public void Dispose() => found.Clear();
}
