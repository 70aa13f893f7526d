using System.Collections.Concurrent;
using System.Collections.Frozen;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Swoonly.Game.Tests;

/// <summary>
/// Looks at a screen as a player would and names what is broken: texts that are cut, too small or lie on each other, buttons
/// that can't be reached, pictures out of shape. Only what lies on top counts: a popup hides the panel below it.
/// </summary>
sealed partial class Inspector
{
    public readonly record struct Fault(string Kind, SceneObject Where, string Detail)
    {
        public override string ToString() => $"{Kind}: {Where.Path} {Detail}";
    }

    // Canvas units, of which a window is 1080 wide.
    const float LeastLetters = 18;
    const float Tolerance = 12;

    /// <summary>Share of a picture's proportions that nobody notices.</summary>
    const float MostStretch = 0.2f;

    /// <summary>These move, or show on purpose what goes wrong.</summary>
    static readonly string[] Ignored =
    [
        "Canvas/Toasts", "Gallery/", "Canvas/Popups/Credits", "Canvas/Popups/Debug", "Canvas/Popups/VEzara Chibi Ad",
        "Canvas/Popups/End Date Menu/Dialog/Seal", "Canvas/Popups/Memory Album/Dialog/Slider Mask", "Canvas/Memories", "Canvas/Top UI/Counter Note", "Canvas/Disk Message",
    ];

    /// <summary>These cover a part of the girls' screen, and the rest of it waits.</summary>
    const string Sheets = "Canvas/Girls/Popups/";

    /// <summary>Players choose their names from English words.</summary>
    const string Players = "Canvas/Leaderboard/";

    /// <summary>Here the speaker is called as in the script, in every language.</summary>
    const string Speaker = "Canvas/Story/Name/";

    static readonly string[] Bars = ["Canvas/Bottom UI/", "Canvas/Top UI/"];

    /// <summary>Patterns and skies, which may be pulled to any size.</summary>
    static readonly string[] Elastic = ["awning", "wall-", "shade", "dusk", "backdrop"];

    /// <summary>They are the same everywhere.</summary>
    static readonly string[] Names = ["Swoonly", "Quenlow", "QNL", "FPS", "Zzzz", "FIRSTDATE", "BUNNYHOP", .. Enum.GetNames<KorvaneResponseError.KorvaneError>()];

    static readonly ConcurrentDictionary<Translations.Language, FrozenSet<string>> Vocabularies = [];

    static readonly FrozenSet<string> Marks = FrozenSet.Create("null", "NaN", "Infinity", "TODO");

    static readonly PropertyInfo Laid = typeof(Text).GetProperty("Laid", BindingFlags.Instance | BindingFlags.NonPublic)!;

    readonly Host host;
    readonly DrawOrder order;
    readonly DrawItem[] items;
    readonly int first;
    readonly SKRect canvas;

    Inspector(Host host)
    {
        this.host = host;
        order = host.DrawOrder;
        items = [.. order.Items.Where(static i => i.Alpha > 0.05f && i.Object.Path is var path && !Ignored.Any(n => path.StartsWith(n, StringComparison.Ordinal)))];
        var half = host.Screen.Canvas / 2;
        canvas = new SKRect(-half.X, -half.Y, half.X, half.Y);
        first = Math.Max(0, Math.Max(Array.FindLastIndex(items, IsScrim), Array.FindIndex(items, static i => i.Object.Path.StartsWith(Sheets, StringComparison.Ordinal))));
    }

    /// <summary>Every picture that any test takes is looked at.</summary>
    [ModuleInitializer]
    internal static void LookAtEveryScreenshot() => TestHost.Looked = static (host, name) =>
    {
        var faults = Faults(host).Select(static f => f.ToString()).Distinct().ToList();
        if (faults.Count > 0) throw new TestFailure($"{name}:\n{string.Join('\n', faults)}");
    };

    public static IReadOnlyList<Fault> Faults(TestHost game) => [.. new Inspector(game.Host).Look()];

    /// <summary>Nothing is missing at its end, and no word was taken apart.</summary>
    public static bool IsWhole(Text text) => (TextLayout)Laid.GetValue(text)! is { BreaksWords: false } layout && !IsCut(text, layout);

    bool IsScrim(DrawItem item) =>
        item.TakesPointer && item.Object.Get<Image>() is { IsRunning: true, Sprite: not null } image && image.Tint.A * item.Alpha > 0.3f && Beyond(canvas, DrawOrder.Box(item.Object)) <= 1;

    IEnumerable<Fault> Look()
    {
        var texts = new List<(Text Text, SKRect[] Lines)>();
        for (var i = first; i < items.Length; i++)
        {
            var o = items[i].Object;
            var clip = order.ClipOf(items[i]).Box;
            if (!Meets(DrawOrder.Box(o), clip)) continue;
            if (o.Get<Text>() is { IsRunning: true } text && text.Value.Trim().Length > 0 && text.Tint.A > 0.05f)
            {
                var lines = Ink(text);
                var ink = lines.Aggregate(SKRect.Union);
                if (!Meets(ink, clip) || ShareCovered(i, ink) > 0.95f) continue;
                texts.Add((text, lines));
                foreach (var fault in LookAt(text, i, ink)) yield return fault;
            }
            foreach (var image in o.Components.OfType<Image>().Where(static c => c.IsRunning))
                if (StretchOf(image) is var stretch && Math.Abs(stretch - 1) > MostStretch) yield return new("picture out of shape", o, $"{image.Sprite!.Name} {stretch:0.00}");
            if (o.Get<Button>() is { CanInteract: true } button && WhyNotReached(button) is { } why) yield return new("button out of reach", o, why);
        }
        for (var i = 0; i < texts.Count; i++)
            for (var j = i + 1; j < texts.Count; j++)
                // What scrolls passes below badges and bars.
                if (texts[i].Lines.Any(a => texts[j].Lines.Any(b => Shared(a, b) > 0.06f)) && ListOf(texts[i].Text.Object) == ListOf(texts[j].Text.Object)) yield return new("text over text", texts[i].Text.Object, $"{Start(texts[i].Text)} and {Start(texts[j].Text)}");
    }

    IEnumerable<Fault> LookAt(Text text, int index, SKRect ink)
    {
        var o = text.Object;
        var layout = (TextLayout)Laid.GetValue(text)!;
        if (Unfilled().Match(text.Value) is { Success: true } raw && Unfilled().IsMatch(WithoutTyped(text.Value))) yield return new("unfinished text", o, $"\"{raw.Value}\" in {Start(text)}");
        if (text.Value.Split(' ', '\n').Any(Marks.Contains)) yield return new("unfinished text", o, Start(text));
        if (!o.Path.StartsWith(Players, StringComparison.Ordinal) && !o.Path.StartsWith(Speaker, StringComparison.Ordinal) && IsForeign(text.Value) && IsForeign(WithoutTyped(text.Value))) yield return new("still English", o, Start(text));
        if (layout.Spec.Size * new Vector2(o.World.M11, o.World.M12).Length() is var size and > 1 and < LeastLetters - 0.5f) yield return new("small text", o, $"{size:0} {Start(text)}");
        if (IsCut(text, layout)) yield return new("cut text", o, Start(text));
        if (layout.BreaksWords) yield return new("broken word", o, Start(text));
        if (layout.Runs.Any(static r => r.Glyphs.Contains((ushort)0)) && WithoutTyped(text.Value) == text.Value) yield return new("letters that no font has", o, Start(text));
        // A field shows the end of what was typed.
        if (ListOf(o) != null || o.GetAbove<InputField>() != null) yield break;
        if (Beyond(ink, canvas) > Tolerance) yield return new("text leaves the window", o, Start(text));
        if (o.Width > 20 && Beyond(ink, DrawOrder.Box(o)) is var over and > 2 * Tolerance) yield return new("text over its box", o, $"{over:0} {Start(text)}");
        if (ShareCovered(index, ink) > 0.1f) yield return new("covered text", o, Start(text));
    }

    /// <summary>A code that doesn't exist is repeated as the player typed it, whatever that was.</summary>
    static string WithoutTyped(string text) => Scenes.All.SelectMany(static scene => scene.Roots).SelectMany(static root => root.AllBelow<InputField>())
        .Select(static field => Text.Escape(field.Text.Trim())).Where(static typed => typed.Length > 0).Aggregate(text, static (rest, typed) => rest.Replace(typed, " ", StringComparison.OrdinalIgnoreCase));

    /// <summary>The layout also says so when only a blank line is missing. The last letters of a text may share a sign.</summary>
    static bool IsCut(Text text, TextLayout layout) => layout.IsCut
        && layout.Runs.SelectMany(static r => r.Letters).DefaultIfEmpty().Max() < Tags().Replace(Icons().Replace(text.Value, "*"), "").TrimEnd().EnumerateRunes().Count() - 2;

    static float StretchOf(Image image)
    {
        if (image.Sprite is not { Slices: null } sprite || sprite == Sprite.Plain || image is not { Slices: null, KeepShape: false, Covers: false, MaskedBy: null }) return 1;
        if (Elastic.Any(n => sprite.Name.Contains(n, StringComparison.Ordinal))) return 1;
        var size = image.Object.LaidSize;
        return Math.Min(size.X, size.Y) < 8 ? 1 : size.X / size.Y / (sprite.Width / sprite.Height);
    }

    /// <summary>A list can be scrolled. Everything else must lie in the window and beside the bars.</summary>
    string? WhyNotReached(Button button)
    {
        var o = button.Object;
        var box = DrawOrder.Box(o);
        if (ListOf(o) != null || o.GetAbove<Mask>() != null || box.Width > 1000) return null;
        if (Beyond(box, canvas) > 0.3f * Math.Min(box.Width, box.Height)) return "leaves the window";
        var target = host.Input.TargetAt(new Vector2(box.MidX, box.MidY));
        return target != null && !Bars.Any(b => o.Path.StartsWith(b, StringComparison.Ordinal)) && Bars.Any(b => target.Path.StartsWith(b, StringComparison.Ordinal)) ? $"lies under {target.Path}" : null;
    }

    /// <summary>What scrolls with it. A title may belong to the list and stand still.</summary>
    static ScrollView? ListOf(SceneObject o)
    {
        for (var at = o; at != null; at = at.Parent)
            if (at.Get<ScrollView>() is { } view && o.IsBelow(view.Content)) return view;
        return null;
    }

    /// <summary>How much of an area later pictures hide. Their own parts, such as a line through a price, don't count, nor does a list that was opened: it closes again.</summary>
    float ShareCovered(int index, SKRect ink)
    {
        const int across = 9;
        const int down = 3;
        var above = items.Skip(index + 1).Where(item => Meets(DrawOrder.Box(item.Object), ink) && IsSolid(item) && !item.Object.IsBelow(items[index].Object) && item.Object.Parent?.GetAbove<DropDown>() is not { IsOpen: true }).ToList();
        if (above.Count == 0) return 0;
        var hidden = 0;
        for (var i = 0; i < across * down; i++)
        {
            var point = new Vector2(ink.Left + ink.Width * (i % across + 0.5f) / across, ink.Top + ink.Height * (i / across + 0.5f) / down);
            if (above.Exists(item => order.ClipOf(item).Box.Contains(point.X, point.Y) && item.Object.OwnRect.Contains(item.Object.ToLocal(point)))) hidden++;
        }
        return hidden / (float)(across * down);
    }

    /// <summary>A ring around what Enter presses is hollow.</summary>
    static bool IsSolid(DrawItem item) =>
        item.Object.Get<Image>() is { IsRunning: true, Sprite: { } sprite } image && image.Tint.A * item.Alpha >= 0.85f
        && (sprite == Sprite.Plain || sprite.Slices != null || image.Slices != null || sprite.Texture.IsSolid) && !sprite.Name.Contains("shadow", StringComparison.Ordinal) && !sprite.Name.EndsWith("-focus", StringComparison.Ordinal);

    /// <summary>Whether something would hide letters of a text.</summary>
    public static bool Covers(SceneObject o, Text text) => Ink(text).Any(line => Meets(line, DrawOrder.Box(o)));

    /// <summary>Around the letters themselves, on the canvas, for every stretch of them.</summary>
    static SKRect[] Ink(Text text)
    {
        var at = text.Origin(text.Object.Width, text.Object.Height);
        var own = text.Object.OwnRect;
        var stretches = new List<SKRect>();
        foreach (var run in ((TextLayout)Laid.GetValue(text)!).Runs)
        {
            var all = SKRect.Empty;
            using var font = new SKFont(run.Face, run.Size);
            var boxes = new SKRect[run.Glyphs.Length];
            font.GetGlyphWidths(run.Glyphs, new float[boxes.Length], boxes);
            for (var i = 0; i < boxes.Length; i++)
            {
                if (boxes[i].IsEmpty || run.Letters[i] >= text.VisibleLetters) continue;
                boxes[i].Offset(run.Places[i] + at);
                all = all.IsEmpty ? boxes[i] : SKRect.Union(all, boxes[i]);
            }
            if (!all.IsEmpty) stretches.Add(Skia.Around(new SKRect(own.X + all.Left, own.Top - all.Bottom, own.X + all.Right, own.Top - all.Top), text.Object.World));
        }
        return [.. stretches.DefaultIfEmpty()];
    }

    /// <summary>A player who chose another language was not asked whether English will do.</summary>
    public static bool IsForeign(string text) => Translations.SelectedLanguage is not Translations.Language.English and var language
        && Words().Matches(Ids().Replace(Tags().Replace(text, " "), "")).Any(word => !Vocabularies.GetOrAdd(language, VocabularyOf).Contains(word.Value));

    /// <summary>Whatever the language's own tables and calendar say. A word that none of them has came from somewhere else.</summary>
    static FrozenSet<string> VocabularyOf(Translations.Language language)
    {
        var code = Translations.GetLanguageId(language);
        var names = CultureInfo.GetCultureInfo(code).DateTimeFormat;
        var written = Directory.EnumerateFiles(Path.Combine(Checkout.Content, "languages"), code + ".txt", SearchOption.AllDirectories).SelectMany(File.ReadLines).Select(static line => line[(line.IndexOf(' ') + 1)..])
            .Concat(Directory.EnumerateFiles(Path.Combine(Checkout.Content, "sheets"), "AssetbundleLocalizations.json", SearchOption.AllDirectories).Select(File.ReadAllText))
            .Concat(names.DayNames).Concat(names.MonthGenitiveNames).Concat(Names).Concat(Translations.OfferedLanguages.SelectMany(static other => new[] { Translations.GetDisclaimer(other), Translations.OwnName(other) }))
            .Concat(Enumerable.Range(1, 40).Select(static power => Math.Pow(1000, power)).SelectMany(static number => new[] { NumberFormatter.ToNamedNumber(number), NumberFormatter.ToNamedNumber(2 * number), NumberFormatter.ToPrefixedNumber(number, shortHand: true) }));
        return written.SelectMany(static text => Words().Matches(text.Replace("\\n", " "))).SelectMany(static word => new[] { word.Value, Translations.InCapitals(word.Value) }).ToFrozenSet(StringComparer.OrdinalIgnoreCase);
    }

    static string Start(Text text) => $"\"{(text.Value.Length > 60 ? text.Value[..60] + "…" : text.Value).ReplaceLineEndings(" ")}\"";

    static float Beyond(SKRect inner, SKRect outer) => Math.Max(Math.Max(outer.Left - inner.Left, inner.Right - outer.Right), Math.Max(outer.Top - inner.Top, inner.Bottom - outer.Bottom));
    static bool Meets(SKRect a, SKRect b) => a.Left < b.Right && b.Left < a.Right && a.Top < b.Bottom && b.Top < a.Bottom;

    static float Shared(SKRect a, SKRect b)
    {
        if (!Meets(a, b)) return 0;
        var area = (Math.Min(a.Right, b.Right) - Math.Max(a.Left, b.Left)) * (Math.Min(a.Bottom, b.Bottom) - Math.Max(a.Top, b.Top));
        return area / Math.Min(a.Width * a.Height, b.Width * b.Height);
    }

    /// <summary>Placeholders, line breaks as written in sheets, and keys without a text.</summary>
    [GeneratedRegex(@"\{\d|\\n|^[a-z]+_[a-z0-9_]+$|Name of|Lorem|Error: No")]
    private static partial Regex Unfilled();

    /// <summary>Neither a part of an id or of a file's name nor the end of a line that was cut on purpose is a word.</summary>
    [GeneratedRegex(@"(?<![\p{L}\d]|\w\.)[\p{L}-[\p{IsHiragana}\p{IsKatakana}\p{IsCJKUnifiedIdeographs}]]{3,}(?![\p{L}\d…]|\.\w)")]
    private static partial Regex Words();

    [GeneratedRegex("[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]+")]
    private static partial Regex Ids();

    [GeneratedRegex("<sprite[^>]*>")]
    private static partial Regex Icons();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tags();
}
