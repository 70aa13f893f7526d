using System.Text;

namespace Swoonly.Engine;

/// <summary>Which files can be read as what.</summary>
static class AssetKinds
{
    static readonly Dictionary<string, Type> ByEnding = new(StringComparer.OrdinalIgnoreCase)
    {
        [".svg"] = typeof(Sprite), [".png"] = typeof(Sprite), [".jpg"] = typeof(Sprite), [".collage"] = typeof(Sprite),
        [".ogg"] = typeof(Clip),
        [".ttf"] = typeof(Font), [".otf"] = typeof(Font),
        [".skeleton"] = typeof(Skeleton),
        [".tree"] = typeof(SceneObject),
    };

    /// <summary>What an asset is when nobody says what it should be.</summary>
    public static Type Natural(string name) => ByEnding.GetValueOrDefault(Path.GetExtension(name), typeof(string));

    /// <summary>Read once and then shared by everybody who names it.</summary>
    public static bool IsKept(Type kind) => kind == typeof(Sprite) || kind == typeof(Clip) || kind == typeof(Skeleton);

    public static bool Fits(Type kind, string name)
    {
        if (kind == typeof(byte[]) || kind == typeof(object)) return true;
        // Pictures and sounds are no texts, so that "Donut" can be a sheet and a picture.
        return Natural(name) == (kind == typeof(Texture) ? typeof(Sprite) : kind);
    }

    /// <param name="kind">What to make of it.</param>
    /// <param name="name">The file's, with its ending.</param>
    /// <param name="data">The whole file.</param>
    /// <param name="find">Other assets beside it, for those that name some.</param>
    public static object? Read(Type kind, string name, byte[] data, Func<Type, string, object?> find)
    {
        var shortName = Path.GetFileNameWithoutExtension(name);
        if (kind == typeof(byte[])) return data;
        if (kind == typeof(string)) return Text(data);
        if (kind == typeof(Sprite)) return Sprite.Of(Picture(name, data), shortName);
        if (kind == typeof(Clip)) return Clip.FromOgg(data, shortName);
        if (kind == typeof(Font)) return Font.FromBytes(data, shortName);
        if (kind == typeof(Skeleton)) return new SkeletonReader(shortName, find).Read(data);
        if (kind == typeof(SceneObject)) return SceneFiles.FromOutside(data, name, find);
        return null;
    }

    /// <summary>Without the mark that some editors put in front.</summary>
    public static string Text(ReadOnlySpan<byte> data) => Encoding.UTF8.GetString(data.StartsWith("\uFEFF"u8) ? data[3..] : data);

    /// <summary>What stands in for a file that can't be read, with one line in the log: a picture that is easy to see, else nothing.</summary>
    public static object? Damaged(Type kind, string owner, string file, Exception problem)
    {
        if (kind == typeof(Sprite)) return Sprite.Of(Texture.Missing(file, problem.Message), Path.GetFileNameWithoutExtension(file));
        Log.Error($"[{owner}] {file}: {problem.Message}");
        return null;
    }

    /// <summary>What a scene shows and plays in place of a file that is missing. Other kinds have none.</summary>
    public static object? StandIn(Type kind, string name)
    {
        if (kind == typeof(Sprite)) return Sprite.Of(Texture.Missing(name), name);
        return kind == typeof(Clip) ? Clip.Of([], 1, name) : null;
    }

    public static Texture Picture(string name, byte[] data) => Path.GetExtension(name).ToLowerInvariant() switch
    {
        ".svg" => Texture.FromSvg(data, name),
        ".collage" => CollageReader.Read(data, name),
        _ => Texture.FromPng(data, name),
    };
}
