using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Swoonly.Game.Tests;

/// <summary>Code and scenes know each other by names. A name that leads nowhere is silent in the game, so it is looked for here.</summary>
public sealed partial class ScenePathTests
{
    const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly string SceneFolder = Path.Combine(Checkout.Content, "scenes");
    static readonly Lazy<string[]> SceneTexts = new(static () => [.. Directory.EnumerateFiles(SceneFolder, "*.xml", SearchOption.AllDirectories).Select(File.ReadAllText)]);

    [Fact]
    public void Every_path_in_the_code_leads_to_an_object()
    {
        var known = AllPaths();
        var lost = Given(static call => call.To.Name is nameof(SceneObject.Find) or nameof(GameState.FindChild) && CodeReading.PathOf(call) is { } path ? [path] : [])
            // A star at the beginning stands for any object; elsewhere a part of the name is known only in the running game.
            .Where(use => use.Path.LastIndexOf('*') <= 0 && !use.Path.EndsWith('/') && !known.Contains(use.Path.TrimStart('*')))
            .Select(static use => $"{use.From.DeclaringType?.Name}.{use.From.Name}: {use.Path}").Distinct().Order().ToList();
        Assert.True(lost.Count == 0, string.Join('\n', lost));
    }

    /// <summary>Whatever is closed at first must be opened by somebody: by a button, or by code that runs.</summary>
    [Fact]
    public void Every_popup_is_opened_by_something()
    {
        using var game = MainScene.Open();
        var canvas = game.Get("Canvas");
        // Open lists hear the back key as well, and open by themselves.
        var popups = canvas.AllBelow<BackButtonView>().Select(static view => view.Object).Where(static o => o.Parent?.Get<DropDown>() == null)
            .Concat(canvas.Find("Popups")!.Children.Where(static o => o.Find("Dialog") != null)).Where(static o => !o.Active).Distinct().ToList();
        Assert.True(popups.Count > 50);

        var reached = Reached();
        var opened = Given(static call => IsOpening(call) ? call.Arguments : []).Where(use => reached.Contains(use.From)).Select(static use => use.Path)
            .Concat(SceneTexts.Value.SelectMany(static text => Handed().Matches(text)).Select(static match => match.Groups[1].Value))
            .Concat(popups.Where(OpensItself).Select(static popup => popup.Path))
            .Concat(KnownTo(canvas.AllBelow<Component>(), reached)).ToHashSet();
        var forgotten = popups.Select(static popup => popup.Path)
            .Where(path => !opened.Any(use => use.StartsWith("*/", StringComparison.Ordinal) ? path.EndsWith(use[1..], StringComparison.Ordinal) : path == use || path == "Canvas/" + use || path == "Canvas/Popups/" + use)).ToList();
        Assert.True(forgotten.Count == 0, string.Join('\n', forgotten));
    }

    /// <summary>A button without a sound feels broken, and is easily forgotten.</summary>
    [Fact]
    public void Every_button_says_what_it_sounds_like()
    {
        using var game = MainScene.Open();
        var silent = Scenes.All.SelectMany(static scene => scene.Roots).Concat(new[] { "commercial", "survey" }.Select(static name => Scenes.Template(name)!))
            .SelectMany(static root => root.AllBelow<Button>()).Where(static button => button.Object.Get<ButtonAudio>() == null).Select(static button => button.Object.Path).Distinct().ToList();
        Assert.True(silent.Count == 0, string.Join('\n', silent));
    }

    /// <summary>Any call but those that only look for something, and those that say "false".</summary>
    static bool IsOpening(CodeReading.Call call) =>
        CodeReading.PathOf(call) == null && !call.To.Name.StartsWith("get_", StringComparison.Ordinal) && !call.Arguments.Contains(CodeReading.False);

    /// <summary>A button elsewhere calls one of its components.</summary>
    static bool OpensItself(SceneObject popup) => popup.AllBelow<Component>().Where(component => component.Object == popup).Select(static component => component.GetType().Name).Where(static name => name is not (nameof(Popup) or nameof(BackButtonView)))
        .Any(static name => SceneTexts.Value.Any(text => text.Contains($"=\"{name}.", StringComparison.Ordinal) && !text.Contains($"<{name}", StringComparison.Ordinal)));

    /// <summary>Objects that scene files hand to components, which use them.</summary>
    static IEnumerable<string> KnownTo(IEnumerable<Component> components, HashSet<MethodBase> reached) =>
        from component in components
        from property in component.GetType().GetProperties(Any)
        where property.Name != nameof(Component.Object) && property.GetIndexParameters().Length == 0 && property.GetMethod is { } getter && reached.Contains(getter)
        where property.PropertyType == typeof(SceneObject) || property.PropertyType.IsAssignableTo(typeof(Component))
        let known = property.GetValue(component) is Component other ? other.Object : property.GetValue(component) as SceneObject
        where known != null && !component.Object.IsBelow(known)
        select known.Path;

    /// <summary>Methods that run: the engine calls them, a scene names them, or another such method does.</summary>
    static HashSet<MethodBase> Reached()
    {
        var named = SceneTexts.Value.SelectMany(static text => Listener().Matches(text)).Select(static match => match.Value).ToHashSet();
        var calls = CodeReading.Game.Calls.ToLookup(static call => call.From, static call => call.To);
        var reached = new HashSet<MethodBase>();
        var next = new Stack<MethodBase>(calls.Select(static from => from.Key).Where(method => !IsHelper(method) && (method.IsVirtual || method is ConstructorInfo || named.Contains($"{method.DeclaringType!.Name}.{method.Name}"))));
        while (next.TryPop(out var method))
        {
            if (!reached.Add(method)) continue;
            // The steps of a routine run when somebody makes one.
            foreach (var to in IsHelper(method) && method.IsConstructor ? method.DeclaringType!.GetMethods(Any) : calls[method]) next.Push(to);
        }
        return reached;
    }

    /// <summary>The compiler made its class, for a routine or a lambda.</summary>
    static bool IsHelper(MethodBase method) => method.DeclaringType!.Name.StartsWith('<');

    /// <summary>What calls are given; through helpers that are given it themselves, as often as they are called.</summary>
    static IEnumerable<(MethodBase From, string Path)> Given(Func<CodeReading.Call, IEnumerable<string>> wanted)
    {
        var callers = CodeReading.Game.Calls.ToLookup(static call => call.To);
        return CodeReading.Game.Calls.SelectMany(call => wanted(call).SelectMany(static paths => paths.Split('|')).Where(static path => path.Trim('*', '/').Length > 0).SelectMany(path => Filled(call.From, path, 0))).Distinct();

        IEnumerable<(MethodBase From, string Path)> Filled(MethodBase from, string path, int depth)
        {
            if (!Argument().IsMatch(path)) return [(from, path)];
            if (depth == 4 || !callers[from].Any()) return [(from, Argument().Replace(path, "*"))];
            return callers[from].SelectMany(call => With(path, call.Arguments).Split('|').SelectMany(filled => Filled(call.From, filled, depth + 1)));
        }

        static string With(string path, string[] arguments)
        {
            var (filled, at) = ("", 0);
            foreach (var hole in Argument().EnumerateMatches(path))
            {
                filled = CodeReading.Join(filled, path[at..hole.Index], arguments.ElementAtOrDefault(path[hole.Index + 1] - '0') ?? "*");
                at = hole.Index + hole.Length;
            }
            return CodeReading.Join(filled, path[at..], "");
        }
    }

    /// <summary>Every object of every scene and template by its whole path, and by each end of it after a "/".</summary>
    static HashSet<string> AllPaths()
    {
        var paths = new HashSet<string>();
        using (var game = MainScene.Open())
        {
            // Templates that name what stands around them miss it here.
            game.Expect("[Scenes]*");
            GameState.FindChild<DebugInitController>("Popups/Debug Init")!.InitDebug();
            game.Frame();
            AddScenes();
            foreach (var name in Directory.EnumerateFiles(SceneFolder, "*templates.xml", SearchOption.AllDirectories).SelectMany(static file => XElement.Load(file).Elements("Template")).Select(static template => template.Attribute("Name")!.Value))
                if (Scenes.Template(name) is { } template) Add(template, "");
        }
        foreach (var scene in new[] { "title", "portal", "party-selection", "vedova-date", "gallery" })
        {
            using var host = new TestHost(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });
            // Only its objects are wanted: nobody has prepared its game.
            host.Expect("*");
            Run.Start();
            Scenes.Load(scene);
            host.Frame();
            AddScenes();
        }
        // Popups that come with an event.
        foreach (var tree in Directory.EnumerateFiles(Path.Combine(Checkout.Content, "pictures"), "*.tree", SearchOption.AllDirectories)) AddTree(XElement.Load(tree), "");
        return paths;

        void AddScenes()
        {
            foreach (var root in Scenes.All.SelectMany(static scene => scene.Roots)) Add(root, "");
        }

        void Add(SceneObject o, string above)
        {
            var path = Note($"{above}/{o.Name}");
            foreach (var child in o.Children) Add(child, path);
        }

        void AddTree(XElement element, string above)
        {
            var path = Note($"{above}/{element.Attribute("Name")?.Value}");
            foreach (var child in element.Elements("Object")) AddTree(child, path);
        }

        string Note(string path)
        {
            paths.Add(path[1..]);
            for (var slash = 0; slash >= 0; slash = path.IndexOf('/', slash + 1)) paths.Add(path[slash..]);
            return path;
        }
    }

    /// <summary>Popup.Open(@/Canvas/Popups/Credits)</summary>
    [GeneratedRegex(@"@/([^),""]+)")]
    private static partial Regex Handed();

    /// <summary>PanelScript.ClickMore</summary>
    [GeneratedRegex(@"\b\w+\.\w+\b")]
    private static partial Regex Listener();

    /// <summary>What the method around a call was given.</summary>
    [GeneratedRegex(@"\{\d\}")]
    private static partial Regex Argument();
}
