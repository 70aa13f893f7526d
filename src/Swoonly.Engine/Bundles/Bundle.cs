using System.Collections.Concurrent;

namespace Swoonly.Engine;

/// <summary>A set of assets that comes and goes as a whole. It is data from outside: nothing in it is run.</summary>
public sealed class Bundle
{
    readonly BundleSource source;
    readonly AssetIndex index;
    readonly Dictionary<string, string[]> people = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, string[]> borrowed = new(StringComparer.OrdinalIgnoreCase);
    readonly ConcurrentDictionary<(string Name, Type Kind), Lazy<object?>> loaded = new();
    readonly Lock skeletons = new();

    internal Bundle(string name, BundleSource source)
    {
        Name = name;
        this.source = source;
        // Pictures that are put together from the art kit (asset;recipe;mood;outfit;frame), and further names for the program's own
        // (asset;picture). Both are listed like files.
        ReadTable("figures.csv", columns: 4, people);
        ReadTable("pictures.csv", columns: 1, borrowed);
        AssetNames = people.Count + borrowed.Count == 0 ? source.Names : [.. source.Names.Union(people.Keys.Concat(borrowed.Keys), StringComparer.OrdinalIgnoreCase).Order(StringComparer.OrdinalIgnoreCase)];
        index = new AssetIndex(AssetNames);
    }

    public string Name { get; }
    public bool Exists { get; private set; } = true;

    /// <summary>Full paths with their ending, sorted without regard to case.</summary>
    public IReadOnlyList<string> AssetNames { get; }

    public bool Contains(string name) => index.Find(name, typeof(object)) != null;

    /// <summary>Null when there is no such asset, or only one of another kind.</summary>
    public T? Load<T>(string name) where T : class => Find(typeof(T), name) as T;

    /// <summary>Reads and decodes on another thread; an asset that is loaded already is there when the call returns.</summary>
    public AssetRequest<T> LoadAsync<T>(string name) where T : class
    {
        var request = new AssetRequest<T>();
        // Trees are made of objects, which belong to the game thread.
        if (Place(typeof(T), name) is not { } place || place.Kind == typeof(SceneObject) || IsLoaded(place)) request.Finish(Load<T>(name));
        else Host.Current.Work.Run(() => Prepared(Load<T>(name)), request.Finish, e => request.Fail(Name, name, e));
        return request;
    }

    /// <summary>Every asset of a kind; "object" stands for all kinds.</summary>
    public AssetRequest<IReadOnlyList<T>> LoadAllAsync<T>() where T : class
    {
        var request = new AssetRequest<IReadOnlyList<T>>();
        var names = AssetNames.Where(static n => AssetKinds.Fits(typeof(T), n)).ToArray();
        Host.Current.Work.Run(ReadAhead, _ => request.Finish([.. names.Select(Load<T>).OfType<T>()]), e => request.Fail(Name, "all", e));
        return request;

        bool ReadAhead()
        {
            for (var i = 0; i < names.Length; i++)
            {
                if (Place(typeof(T), names[i]) is { } place && place.Kind != typeof(SceneObject)) Prepared(Load<T>(names[i]));
                request.Progress = i / (float)names.Length;
            }
            return true;
        }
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

    bool IsLoaded((string Name, Type Kind) place) =>
        borrowed.TryGetValue(place.Name, out var row) ? Host.Current.Assets.IsLoaded(place.Kind, row[0]) : loaded.TryGetValue(place, out var known) && known.IsValueCreated;

    object? Find(Type kind, string name)
    {
        if (Place(kind, name) is not { } place) return null;
        // Belongs to the program, not to the bundle: it stays when this is closed.
        if (borrowed.TryGetValue(place.Name, out var row)) return Host.Current.Assets.Find(kind == typeof(object) ? place.Kind : kind, row[0]);
        var asset = loaded.GetOrAdd(place, p => new Lazy<object?>(() => Read(p.Name, p.Kind)));
        return kind == typeof(Texture) ? (Value(asset, place.Kind) as Sprite)?.Texture : Value(asset, place.Kind);
    }

    // Skeletons may be based on each other: two threads that each hold one would wait for the other's for ever.
    object? Value(Lazy<object?> asset, Type kind)
    {
        if (kind != typeof(Skeleton) || asset.IsValueCreated) return asset.Value;
        lock (skeletons) return asset.Value;
    }

    (string Name, Type Kind)? Place(Type kind, string name)
    {
        if (!Exists || index.Find(name, kind) is not { } full) return null;
        if (kind == typeof(Texture)) return (full, typeof(Sprite));
        return (full, kind == typeof(object) ? AssetKinds.Natural(full) : kind);
    }

    object? Read(string full, Type kind)
    {
        try
        {
            if (people.TryGetValue(full, out var row)) return kind == typeof(Sprite) ? Host.Current.People.FromTable(Path.GetFileNameWithoutExtension(full), row) : null;
            return kind == typeof(string) ? source.ReadText(full) : AssetKinds.Read(kind, full, source.Read(full), Beside);
        }
        catch (Exception e)
        {
            // It was closed in the middle of it: nobody waits for the asset any more.
            if (!Exists) return null;
            return AssetKinds.Damaged(kind, "Bundle", $"{Name}/{full}", e);
        }
    }

    /// <summary>What an asset of this bundle means by a name: something in the bundle, else something that ships with the program.</summary>
    object? Beside(Type kind, string name) => Find(kind, name) ?? Host.Current.Assets.Find(kind, name);

    static T? Prepared<T>(T? asset) where T : class
    {
        if (asset is Sprite sprite) sprite.Texture.Prepare();
        if (asset is Texture texture) texture.Prepare();
        if (asset is Skeleton skeleton) skeleton.Prepare();
        return asset;
    }

    void ReadTable(string file, int columns, Dictionary<string, string[]> into)
    {
        if (source.Names.FirstOrDefault(n => Path.GetFileName(n.AsSpan()).Equals(file, StringComparison.OrdinalIgnoreCase)) is not { } table) return;
        try
        {
            foreach (var line in source.ReadText(table).Split('\n').Skip(1))
                if (line.Trim().Split(';') is [{ Length: > 0 } name, .. var row] && row.Length >= columns) into.TryAdd(name + ".png", row);
        }
        catch (InvalidDataException e)
        {
            Log.Error($"[Bundle] {Name}/{table}: {e.Message}");
        }
    }
}
