using System.Numerics;

namespace Swoonly.Engine;

/// <summary>What a scene file can say about an object itself.</summary>
static class ObjectSettings
{
    static readonly Dictionary<string, Action<SceneObject, string>> Known = new()
    {
        ["Active"] = static (o, t) => o.Active = bool.Parse(t),
        ["Anchors"] = static (o, t) => SetAnchors(o, t),
        ["AnchorMin"] = static (o, t) => o.AnchorMin = Vector(t),
        ["AnchorMax"] = static (o, t) => o.AnchorMax = Vector(t),
        ["Pivot"] = static (o, t) => o.Pivot = Vector(t),
        ["At"] = static (o, t) => o.At = Vector(t),
        ["Size"] = static (o, t) => o.Size = Vector(t),
        ["Scale"] = static (o, t) => o.Scale = Vector(t),
        ["Rotation"] = static (o, t) => o.Rotation = Values.Number(t),
        ["Layer"] = static (o, t) => o.Layer = Enum.Parse<DrawLayer>(t),
    };

    public static bool TrySet(SceneObject o, Setting setting)
    {
        if (!Known.TryGetValue(setting.Name, out var set)) return false;
        try
        {
            set(o, setting.Text);
        }
        catch (Exception e) when (e is FormatException or ArgumentException)
        {
            throw setting.Place.Error($"{setting.Name}=\"{setting.Text}\" can't be read: {e.Message}");
        }
        return true;
    }

    static Vector2 Vector(string text) => (Vector2)Values.Parse(typeof(Vector2), text);

    /// <summary>"fill", "top", "bottom left", "fill top" (as wide as the parent, at its upper edge) …</summary>
    static void SetAnchors(SceneObject o, string text) => throw new NotImplementedException();
}
