using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Swoonly.Game.Tests;

/// <summary>Code and scenes know each other by names. A name that leads nowhere is silent in the game, so it is looked for here.</summary>
public sealed partial class ScenePathTests
{
    static readonly Lazy<CodeReading> Code = new(static () => new CodeReading(typeof(Run).Assembly));

    [Fact]
    public void Every_path_in_the_code_leads_to_an_object()
    {
        var known = AllPaths();
        var lost = PathsInCode().Where(use => !Leads(use.Path, known)).Select(static use => $"{use.From.DeclaringType?.Name}.{use.From.Name}: {use.Path}").Distinct().Order().ToList();
        Assert.True(lost.Count == 0, string.Join('\n', lost));
    }

    static bool Leads(string path, HashSet<string> known) =>
        path.StartsWith("*/", StringComparison.Ordinal) && !path[2..].Contains('*') ? known.Contains(path[1..]) :
        !path.Contains('*') ? known.Contains(path) :
        known.Any(new Regex($"^{Regex.Escape(path).Replace("\\*", ".*", StringComparison.Ordinal)}$").IsMatch);

    /// <summary>Whatever is looked for by a name in the code; through helpers that are given the name, as often as they are called.</summary>
    static IEnumerable<(MethodBase From, string Path)> PathsInCode()
    {
        var callers = Code.Value.Calls.ToLookup(static call => call.To);
        foreach (var call in Code.Value.Calls.Where(static call => call.Arguments.Length > 0))
        {
            var path = (call.To.DeclaringType!.Name, call.To.Name) switch
            {
                (nameof(SceneObject), nameof(SceneObject.Find)) => $"{call.Arguments[0]}/{call.Arguments[1]}",
                (nameof(GameState), nameof(GameState.FindChild)) => "Canvas/" + call.Arguments[0],
                _ => null,
            };
            if (path == null) continue;
            foreach (var use in Filled(call.From, path, 0))
                if (use.Path.Trim('*', '/').Length > 0) yield return use;
        }

        IEnumerable<(MethodBase From, string Path)> Filled(MethodBase from, string path, int depth)
        {
            if (!Given().IsMatch(path)) return [(from, path)];
            var known = callers[from].Where(static call => call.Arguments.Length > 0).ToList();
            if (depth == 4 || known.Count == 0) return [(from, Given().Replace(path, "*"))];
            return known.SelectMany(call => Filled(call.From, Given().Replace(path, given => call.Arguments.ElementAtOrDefault(int.Parse(given.Groups[1].Value, CultureInfo.InvariantCulture)) ?? "*"), depth + 1));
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
            Add();
        }
        foreach (var scene in new[] { "title", "portal", "party-selection", "vedova-date" })
        {
            using var host = new TestHost(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });
            Run.Start();
            // Only its objects are wanted: nobody has prepared its game.
            host.Expect("*");
            Scenes.Load(scene);
            host.Frame();
            Add();
        }
        return paths;

        void Add()
        {
            foreach (var root in Scenes.All.SelectMany(static scene => scene.Roots)) Note(root, root.Name);
            foreach (var file in Directory.EnumerateFiles(Path.Combine(Checkout.Content, "scenes"), "*templates.xml", SearchOption.AllDirectories))
                foreach (var name in XElement.Load(file).Elements("Template").Select(static template => template.Attribute("Name")!.Value))
                    if (Scenes.Template(name) is { } template) Note(template, name);
        }

        void Note(SceneObject o, string path)
        {
            paths.Add(path);
            paths.Add("/" + path);
            for (var slash = path.IndexOf('/'); slash >= 0; slash = path.IndexOf('/', slash + 1)) paths.Add(path[slash..]);
            foreach (var child in o.Children) Note(child, $"{path}/{child.Name}");
        }
    }

    /// <summary>What the method around it was given.</summary>
    [GeneratedRegex(@"\{(\d)\}")]
    private static partial Regex Given();
}
