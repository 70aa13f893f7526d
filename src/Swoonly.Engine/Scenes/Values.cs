using System.Collections;
using System.Globalization;
using System.Numerics;

namespace Swoonly.Engine;

/// <summary>Reads what scene files write into members.</summary>
static class Values
{
    const string NoAsset = "there is no such asset";

    static readonly Dictionary<Type, Func<string, object>> Readers = new()
    {
        [typeof(string)] = static t => t.Replace("\\n", "\n"),
        [typeof(bool)] = static t => bool.Parse(t),
        [typeof(int)] = static t => int.Parse(t, CultureInfo.InvariantCulture),
        [typeof(long)] = static t => long.Parse(t, CultureInfo.InvariantCulture),
        [typeof(short)] = static t => short.Parse(t, CultureInfo.InvariantCulture),
        [typeof(float)] = static t => Number(t),
        [typeof(double)] = static t => double.Parse(t, CultureInfo.InvariantCulture),
        [typeof(Vector2)] = static t => Numbers(t) is [var x, var y] ? new Vector2(x, y) : new Vector2(Number(t)),
        [typeof(Color)] = static t => Color.Parse(t),
        [typeof(Padding)] = static t => Padding.Parse(Numbers(t)),
        [typeof(Edges)] = static t => Edges.Parse(Numbers(t)),
        [typeof(Spread)] = static t => Spread.Parse(Numbers(t)),
        [typeof(Curve)] = static t => Curve.Parse(t),
    };

    /// <summary>Objects and components are named by path and found when the whole tree stands.</summary>
    public static bool IsReference(Type type)
    {
        var one = ItemType(type) ?? type;
        return one == typeof(SceneObject) || one.IsAssignableTo(typeof(Component));
    }

    /// <summary>What a list or an array holds; null for anything else.</summary>
    public static Type? ItemType(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        return type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;
    }

    /// <summary>The same list with one more item, or a new array that has it. A null item only makes sure that there is a list.</summary>
    public static object Append(Type type, object? list, object? item)
    {
        var itemType = ItemType(type)!;
        if (!type.IsArray)
        {
            var grown = (IList)(list ?? Activator.CreateInstance(type)!);
            if (item != null) grown.Add(item);
            return grown;
        }
        var old = (Array?)list;
        var made = Array.CreateInstance(itemType, (old?.Length ?? 0) + (item == null ? 0 : 1));
        old?.CopyTo(made, 0);
        if (item != null) made.SetValue(item, made.Length - 1);
        return made;
    }

    public static object Parse(Type type, Setting setting, Func<Type, string, object?>? find = null)
    {
        try
        {
            return Parse(type, setting.Text, find ?? Shipped);
        }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
        {
            throw Mistake(e.Message);
        }

        // The scene can be shown without it.
        object? Shipped(Type kind, string name)
        {
            if (Host.Current.Assets.Find(kind, name) is { } asset) return asset;
            var standIn = AssetKinds.StandIn(kind, name);
            if (standIn != null) SceneFiles.Report(Mistake(NoAsset));
            return standIn;
        }

        SceneFileException Mistake(string why) => setting.Place.Error($"{setting.Name}=\"{setting.Text}\" is no {type.Name}: {why}");
    }

    public static object Parse(Type type, string text, Func<Type, string, object?>? find = null)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (Readers.TryGetValue(type, out var read)) return read(text);
        if (type.IsEnum) return Enum.Parse(type, text.Replace('|', ','));
        if (ItemType(type) is { } item)
        {
            object? list = null;
            foreach (var part in Items(text))
                list = Append(type, list, Parse(item, part, find));
            return list ?? Append(type, null, null);
        }
        return (find ?? Host.Current.Assets.Find)(type, text) ?? throw new FormatException(NoAsset);
    }

    /// <summary>Lists are written with semicolons.</summary>
    public static string[] Items(string text) => text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    public static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    public static float[] Numbers(string text) =>
        [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(Number)];
}
