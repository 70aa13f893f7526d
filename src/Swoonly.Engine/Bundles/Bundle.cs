using System.Collections.Concurrent;

namespace Swoonly.Engine;

/// <summary>A set of assets that comes and goes as a whole. It is data from outside: nothing in it is run.</summary>
public sealed class Bundle
{
    readonly BundleSource source;
    readonly ConcurrentDictionary<(string Name, Type Kind), Lazy<object?>> loaded = new();
    readonly Dictionary<string, string> byShortName = new(StringComparer.OrdinalIgnoreCase);
    readonly Lazy<Dictionary<string, string[]>> composed;
    readonly Lazy<Dictionary<string, string>> shared;

    internal Bundle(string name, BundleSource source)
    {
        Name = name;
        this.source = source;
        composed = new(ReadFigures);
        shared = new(ReadShared);
        // The first name wins, and a name with its ending beats one without.
        foreach (var full in source.Names) byShortName.TryAdd(Path.GetFileName(full), full);
        foreach (var full in source.Names) byShortName.TryAdd(Path.GetFileNameWithoutExtension(full), full);
    }

    public string Name { get; }
    public bool Exists { get; private set; } = true;
    public IReadOnlyList<string> AssetNames => source.Names;

    public bool Contains(string name) => shared.Value.ContainsKey(name) || FullName(name) != null || composed.Value.ContainsKey(name);

    /// <summary>Null when there is no such asset, or only one of another kind.</summary>
    public T? Load<T>(string name) where T : class
    {
        if (!Exists) return null;
        return Find(name, typeof(T)) as T;
    }

    /// <summary>Reads and decodes on another thread; an asset that is loaded already is there when the call returns.</summary>
    public AssetRequest<T> LoadAsync<T>(string name) where T : class
    {
        var request = new AssetRequest<T>();
        if (!Exists || IsLoaded(name, typeof(T)) || typeof(T) == typeof(SceneObject)) request.Finish(Load<T>(name));
        else Host.Current.Work.Run(() => Load<T>(name), request.Finish, e => request.Fail(Name, name, e));
        return request;
    }

    /// <summary>Every asset of a kind; "object" stands for all kinds.</summary>
    public AssetRequest<IReadOnlyList<T>> LoadAllAsync<T>() where T : class
    {
        var request = new AssetRequest<IReadOnlyList<T>>();
        Host.Current.Work.Run(All<T>, request.Finish, e => request.Fail(Name, "all", e));
        return request;
    }

    /// <param name="withAssets">Also takes pictures and sounds off what still shows them; otherwise they stay until nobody uses them.</param>
    public void Close(bool withAssets)
    {
        if (!Exists) return;
        Exists = false;
        if (withAssets) AssetRemoval.TakeOff([.. loaded.Values.Where(static l => l.IsValueCreated).Select(static l => l.Value).OfType<object>()]);
        loaded.Clear();
        source.Dispose();
    }

    IReadOnlyList<T> All<T>() where T : class
    {
        var found = new List<T>();
        foreach (var name in source.Names.Concat(composed.Value.Keys))
            if (Find(name, typeof(T) == typeof(object) ? AssetKinds.Natural(name) : typeof(T)) is T asset) found.Add(asset);
        return found;
    }

    bool IsLoaded(string name, Type kind) => loaded.TryGetValue((FullName(name) ?? name, kind), out var known) && known.IsValueCreated;

    object? Find(string name, Type kind)
    {
        if (shared.Value.TryGetValue(name, out var art)) return Host.Current.Assets.Find(kind, art);
        if (kind == typeof(Texture)) return (Find(name, typeof(Sprite)) as Sprite)?.Texture;
        // A text and a picture may carry the same name side by side.
        var full = FullName(name, kind);
        if (full == null && !composed.Value.ContainsKey(name)) return null;
        return loaded.GetOrAdd((full ?? name, kind), _ => new Lazy<object?>(() => Read(full, name, kind))).Value;
    }

    object? Read(string? full, string name, Type kind)
    {
        try
        {
            if (full == null) return kind == typeof(Sprite) ? Host.Current.People.FromTable(name, composed.Value[name]) : null;
            return AssetKinds.Read(kind, full, source.Read(full), (other, beside) => Find(beside, other) ?? Host.Current.Assets.Find(other, beside));
        }
        catch (Exception e) when (e is InvalidDataException or FormatException or IOException or System.Xml.XmlException or ArgumentException or SceneFileException)
        {
            Log.Error($"[Bundle] {Name}/{full ?? name}: {e.Message}");
            return kind == typeof(Sprite) ? Sprite.Of(Texture.Missing(name, "damaged"), name) : null;
        }
    }

    string? FullName(string name) => source.Names.FirstOrDefault(n => n.Equals(name, StringComparison.OrdinalIgnoreCase)) ?? byShortName.GetValueOrDefault(name);

    string? FullName(string name, Type kind)
    {
        var full = byShortName.GetValueOrDefault(name);
        if (full != null && AssetKinds.Fits(kind, full)) return full;
        return source.Names.FirstOrDefault(n => AssetKinds.Fits(kind, n) && (n.Equals(name, StringComparison.OrdinalIgnoreCase)
            || Path.GetFileName(n).Equals(name, StringComparison.OrdinalIgnoreCase)
            || Path.GetFileNameWithoutExtension(n).Equals(name, StringComparison.OrdinalIgnoreCase)
            || Path.ChangeExtension(n, null).Equals(name, StringComparison.OrdinalIgnoreCase)));
    }

    /// <summary>"figures.csv" names pictures that are put together from the art kit: asset;recipe;mood;outfit;frame.</summary>
    Dictionary<string, string[]> ReadFigures()
    {
        var table = new Dictionary<string, string[]>(StringComparer.OrdinalIgnoreCase);
        if (!byShortName.TryGetValue("figures.csv", out var file)) return table;
        foreach (var line in System.Text.Encoding.UTF8.GetString(source.Read(file)).Split('\n').Skip(1))
            if (line.Trim().Split(';') is [var name, .. var row] && row.Length >= 4) table.TryAdd(name, row);
        return table;
    }

    /// <summary>"pictures.csv" gives pictures of the program's own art further names: asset;picture.</summary>
    Dictionary<string, string> ReadShared()
    {
        var table = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        if (!byShortName.TryGetValue("pictures.csv", out var file)) return table;
        foreach (var line in System.Text.Encoding.UTF8.GetString(source.Read(file)).Split('\n').Skip(1))
            if (line.Trim().Split(';') is [var name, var art]) table.TryAdd(name, art);
        return table;
    }
}
