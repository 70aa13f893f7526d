using System.Text.RegularExpressions;

namespace Swoonly.Game.Tests;

/// <summary>All that one sees, by its path: place, size, picture and text of every object that is shown.</summary>
static partial class Sight
{
    const string Restless = "moves";

    /// <summary>Right to be different, by the end of their paths.</summary>
    static readonly string[] Passing =
    [
        // What the player has not seen yet, and the mark of his keyboard.
        "/Notification", "/Alert", "/Toasts", "/Toast Tray", "/Intro Tutorial", "/Keys",
        // Said once: a greeting, a report, a celebration.
        "/Generic/Speech", "/Ginger/Text", "/Wasabi/Text", "/Offline Progress/VerticalLayoutContainer/Dialog", "/Affection Milestone", "/Starter Pack/Dialog/Expiration",
        // By chance.
        "/Sparkle System", "/Name Picker",
    ];

    /// <summary>Money and hearts grow by themselves: of these only the words count.</summary>
    static readonly string[] Growing = ["/Money", "/Summary", "/Promotion Text", "/Progress Text"];

    public static Dictionary<string, string> Of(SceneObject root)
    {
        var seen = new Dictionary<string, string>();
        Add(root, "");
        return seen;

        void Add(SceneObject o, string above)
        {
            var path = $"{above}/{o.Name}";
            if (!o.Active || Array.Exists(Passing, path.EndsWith)) return;
            for (var twin = 2; !seen.TryAdd(path, Describe(o, path)); twin++) path = $"{above}/{o.Name} {twin}";
            foreach (var child in o.Children) Add(child, path);
        }
    }

    /// <summary>The same, without what moves by itself.</summary>
    public static Dictionary<string, string> AtRest(TestHost game, SceneObject root)
    {
        var seen = Of(root);
        foreach (var frames in new[] { 7, 13, 29 })
        {
            game.Frame(frames);
            var later = Of(root);
            foreach (var path in seen.Keys)
                if (later.GetValueOrDefault(path) != seen[path]) seen[path] = Restless;
        }
        return seen;
    }

    public static string Differences(Dictionary<string, string> expected, Dictionary<string, string> shown)
    {
        var lines = expected.Keys.Union(shown.Keys).Where(p => !Same(expected.GetValueOrDefault(p), shown.GetValueOrDefault(p)) && !IsBelowMissing(p));
        return string.Join('\n', lines.Select(p => $"{p}\n    a fresh start: {expected.GetValueOrDefault(p, "nothing")}\n    the open game: {shown.GetValueOrDefault(p, "nothing")}"));

        static bool Same(string? one, string? other) => one == other || one == Restless || other == Restless;
        bool IsBelowMissing(string path) => path[..path.LastIndexOf('/')] is { Length: > 0 } above && expected.ContainsKey(above) != shown.ContainsKey(above);
    }

    static string Describe(SceneObject o, string path)
    {
        var text = Clock().Replace(o.Get<Text>()?.Value ?? "", "#");
        if (Array.Exists(Growing, path.EndsWith)) text = Number().Replace(text, "#");
        var (image, tint) = (o.Get<Image>(), o.Get<Image>()?.Tint ?? Color.Clear);
        var picture = image == null ? "" : string.Create(CultureInfo.InvariantCulture, $" [{image.Sprite?.Name} {tint.R:0.##} {tint.G:0.##} {tint.B:0.##} {tint.A:0.##}]");
        return string.Create(CultureInfo.InvariantCulture, $"at {o.Position.X:0} {o.Position.Y:0}, {o.Width:0} x {o.Height:0} * {(o.Get<UIPulseNotification>() == null ? o.Scale.X : 1):0.#}{picture}{(o.Get<Button>() is { Interactable: false } ? " off" : "")} {text.Replace('\n', '/')}");
    }

    [GeneratedRegex(@"(\d+\p{L}? ?|:)*\d\d(:\d\d)+|(\d+([dhjms]|日|時間|分|秒) ?)+")]
    private static partial Regex Clock();

    [GeneratedRegex(@"\d[\d.,/\s]*[kM]?")]
    private static partial Regex Number();
}
