using System.Numerics;

namespace Swoonly.Engine;

/// <summary>What a scene file can say about an object itself. An object of which nothing is said fills its parent.</summary>
static class ObjectSettings
{
    static readonly Vector2 Half = new(0.5f);

    static readonly Dictionary<string, Action<SceneObject, string>> Known = new()
    {
        ["Active"] = static (o, t) => o.Active = bool.Parse(t),
        ["Layer"] = static (o, t) => o.Layer = Enum.Parse<DrawLayer>(t),
        ["Anchors"] = SetAnchors,
        ["AnchorMin"] = static (o, t) => o.AnchorMin = Vector(t),
        ["AnchorMax"] = static (o, t) => o.AnchorMax = Vector(t),
        ["Pivot"] = static (o, t) => o.Pivot = Vector(t),
        ["Scale"] = static (o, t) => o.Scale = Vector(t),
        ["Rotation"] = static (o, t) => o.Rotation = Values.Number(t),
        ["Size"] = static (o, t) => o.Size = Vector(t),
        ["Width"] = static (o, t) => o.Size = o.Size with { X = Values.Number(t) },
        ["Height"] = static (o, t) => o.Size = o.Size with { Y = Values.Number(t) },
        ["At"] = static (o, t) => o.At = Vector(t),
        ["OffsetMin"] = static (o, t) => o.OffsetMin = Vector(t),
        ["OffsetMax"] = static (o, t) => o.OffsetMax = Vector(t),
        ["Margin"] = SetMargin,
    };

    // Anchors and pivot decide what the other values mean, so they are set before them, whatever the order in the file.
    static readonly string[] Order = [.. Known.Keys];

    public static bool Knows(string name) => Known.ContainsKey(name);

    public static void Apply(SceneObject o, IReadOnlyCollection<Setting> settings)
    {
        if (!settings.Any(static s => s.Name is not ("Active" or "Layer" or "Scale" or "Rotation"))) SetAnchors(o, "fill");
        foreach (var setting in settings.OrderBy(static s => Array.IndexOf(Order, s.Name)))
            try
            {
                Known[setting.Name](o, setting.Text);
            }
            catch (Exception e) when (e is FormatException or ArgumentException)
            {
                throw setting.Place.Error($"{setting.Name}=\"{setting.Text}\" can't be read: {e.Message}");
            }
    }

    static Vector2 Vector(string text) => (Vector2)Values.Parse(typeof(Vector2), text);

    /// <summary>
    /// Words for the edges an object keeps to; its pivot goes to the same place, so that At measures from there.
    /// "fill" stretches both ways, "fill top" only across, at the upper edge; "fill left" only upwards, at the left edge.
    /// </summary>
    static void SetAnchors(SceneObject o, string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var place = Half;
        foreach (var word in words)
            place = word switch
            {
                "left" => place with { X = 0 },
                "right" => place with { X = 1 },
                "top" => place with { Y = 1 },
                "bottom" => place with { Y = 0 },
                "fill" or "centre" => place,
                _ => throw new FormatException($"\"{word}\" is no edge"),
            };
        var fills = words.Contains("fill");
        var fillX = fills && place.X == 0.5f;
        var fillY = fills && place.Y == 0.5f;
        o.Placement = o.Placement with
        {
            AnchorMin = new(fillX ? 0 : place.X, fillY ? 0 : place.Y),
            AnchorMax = new(fillX ? 1 : place.X, fillY ? 1 : place.Y),
            Pivot = place,
            Size = new(fillX ? 0 : 100, fillY ? 0 : 100),
        };
    }

    /// <summary>Distances from the edges, left, top, right, bottom. They hold for the directions in which the object is stretched.</summary>
    static void SetMargin(SceneObject o, string text)
    {
        var margin = Padding.Parse(Values.Numbers(text));
        var (min, max) = (o.OffsetMin, o.OffsetMax);
        if (o.AnchorMin.X != o.AnchorMax.X) (min.X, max.X) = (margin.Left, -margin.Right);
        if (o.AnchorMin.Y != o.AnchorMax.Y) (min.Y, max.Y) = (margin.Bottom, -margin.Top);
        o.OffsetMin = min;
        o.OffsetMax = max;
    }
}
