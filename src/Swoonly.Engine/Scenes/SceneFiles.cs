using System.Collections.Concurrent;
using System.Xml;
using System.Xml.Linq;

namespace Swoonly.Engine;

/// <summary>
/// The scene files of the content folder. "scenes/{name}.xml" is a scene; every file in "scenes/templates" holds templates.
/// A scene may be spread over files: &lt;Include File="jobs" /&gt; stands for the objects of "scenes/jobs.xml".
/// </summary>
static class SceneFiles
{
    const int DeepestOutside = 60;
    const int MostOutside = 10_000;

    public static ScenePlan Read(string name)
    {
        var library = Host.Current.Assets.Templates;
        var root = Load($"scenes/{name}.xml");
        return new ScenePlan(Objects(root, $"scenes/{name}.xml", library));
    }

    public static SceneObject? Template(string name) => Host.Current.Assets.Templates.Object(name);

    /// <summary>A tree from a bundle: the engine's components only, and no listeners.</summary>
    /// <param name="data">The file.</param>
    /// <param name="name">Its name.</param>
    /// <param name="find">Pictures and sounds that lie beside it.</param>
    public static SceneObject FromOutside(byte[] data, string name, Func<Type, string, object?> find)
    {
        using (var ahead = Reader())
            while (ahead.Read())
                if (ahead.Depth > DeepestOutside) throw new SceneFileException(name, ((IXmlLineInfo)ahead).LineNumber, "too much lies inside each other");
        using var reader = Reader();
        var root = XDocument.Load(reader, LoadOptions.SetLineInfo).Root!;
        var plan = new ScenePlan([new PlanReader(name, static _ => null).Object(root)]);
        if (plan.Count > MostOutside) throw new SceneFileException(name, 0, $"it has more than {MostOutside} objects");
        var builder = new SceneBuilder(plan, name, fromOutside: true, find);
        while (!builder.IsFinished) builder.Step();
        return builder.Scene.RootArray[0];

        XmlReader Reader() => XmlReader.Create(new MemoryStream(data), new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, IgnoreComments = true });
    }

    internal static List<ObjectPlan> Objects(XElement root, string file, TemplateLibrary library)
    {
        var reader = new PlanReader(file, library.Source);
        Include(root, file);
        return [.. root.Elements().Select(reader.Object)];
    }

    // The file that is included keeps its own line numbers, but not its name: includes are whole panels, easy to tell apart.
    static void Include(XElement element, string file)
    {
        foreach (var include in element.Descendants("Include").ToArray())
        {
            var other = (string?)include.Attribute("File") ?? throw SceneFileException.At(file, include, "Include needs a File");
            var root = Load($"scenes/{other}.xml");
            Include(root, $"scenes/{other}.xml");
            include.ReplaceWith(root.Elements());
        }
    }

    internal static XElement Load(string file)
    {
        var full = Path.Combine(Host.Current.Options.Content, file);
        if (!File.Exists(full)) throw new SceneFileException(file, 0, "no such file");
        try
        {
            using var reader = XmlReader.Create(full, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, IgnoreComments = true });
            return XDocument.Load(reader, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException e)
        {
            throw new SceneFileException(file, e.LineNumber, e.Message);
        }
    }
}

sealed record ScenePlan(List<ObjectPlan> Roots)
{
    public int Count => Roots.Sum(static r => r.Count);
}

/// <summary>All templates of the content folder, built into objects when somebody asks for one.</summary>
sealed class TemplateLibrary
{
    Lazy<Dictionary<string, TemplateSource>> sources;
    readonly Dictionary<string, TextStyle> styles = [];
    readonly SortedDictionary<int, Setting> textIcons = [];
    readonly ConcurrentDictionary<string, SceneObject?> built = new();

    public TemplateLibrary() => sources = new(ReadAll);

    /// <summary>A text style by name: &lt;Style Name="title" Outline="plum" OutlineWidth="0.05" /&gt;.</summary>
    public TextStyle? Style(string name) => sources.Value.Count >= 0 ? styles.GetValueOrDefault(name) : null;

    /// <summary>The pictures that texts name by number: &lt;TextIcon Index="4" Sprite="diamond" /&gt;.</summary>
    public TextIcons TextIcons()
    {
        if (sources.Value.Count == 0 || textIcons.Count == 0) return Engine.TextIcons.Of();
        var pictures = new Sprite?[textIcons.Keys.Last() + 1];
        foreach (var (index, setting) in textIcons)
            if ((pictures[index] = Host.Current.Assets.Find<Sprite>(setting.Text)) == null) Log.Error(setting.Place.Error($"there is no picture \"{setting.Text}\"").Message);
        return Engine.TextIcons.Of(pictures);
    }

    public TemplateSource? Source(string name) => sources.Value.GetValueOrDefault(name);

    public IEnumerable<string> Names => sources.Value.Keys;

    /// <summary>Somebody edited the files; objects that were made of them stay as they are.</summary>
    public void ReadAgain()
    {
        sources = new(ReadAll);
        styles.Clear();
        textIcons.Clear();
        built.Clear();
    }

    public SceneObject? Object(string name) => built.GetOrAdd(name, Build);

    SceneObject? Build(string name)
    {
        if (Source(name) is not { } source) return null;
        var use = new XElement("Use", new XAttribute("Template", name), new XAttribute("Name", name));
        var plan = new PlanReader(source.File, Source).Object(use);
        var builder = new SceneBuilder(new ScenePlan([plan]), name);
        while (!builder.IsFinished) builder.Step();
        return builder.Scene.RootArray[0];
    }

    Dictionary<string, TemplateSource> ReadAll()
    {
        var found = new Dictionary<string, TemplateSource>();
        var folder = Path.Combine(Host.Current.Options.Content, "scenes", "templates");
        if (!Directory.Exists(folder)) return found;
        foreach (var path in Directory.GetFiles(folder, "*.xml").Order(StringComparer.Ordinal))
        {
            var file = $"scenes/templates/{Path.GetFileName(path)}";
            var root = SceneFiles.Load(file);
            // The palette first: everything else may use its names.
            foreach (var element in root.Elements("Colour")) Color.Names[(string)element.Attribute("Name")!] = Color.Parse((string)element.Attribute("Value")!);
            foreach (var element in root.Elements("Style")) styles[(string)element.Attribute("Name")!] = ReadStyle(element, file);
            foreach (var element in root.Elements("TextIcon"))
                textIcons[(int)element.Attribute("Index")!] = new Setting(new Place(file, ((IXmlLineInfo)element).LineNumber), "Sprite", (string)element.Attribute("Sprite")!);
            foreach (var element in root.Elements("Template"))
            {
                var name = (string?)element.Attribute("Name") ?? throw SceneFileException.At(file, element, "a template needs a Name");
                if (!found.TryAdd(name, new TemplateSource(file, Body(element, file), Parameters(element))))
                    throw SceneFileException.At(file, element, $"there are two templates \"{name}\"");
            }
        }
        return found;
    }

    static TextStyle ReadStyle(XElement element, string file)
    {
        var style = new TextStyle();
        foreach (var attribute in element.Attributes().Where(static a => a.Name.LocalName != "Name"))
        {
            var setting = new Setting(new Place(file, ((IXmlLineInfo)attribute).LineNumber), attribute.Name.LocalName, attribute.Value);
            var member = Members.Of(typeof(TextStyle)).Find(setting.Name) ?? throw setting.Place.Error($"a style has no \"{setting.Name}\"");
            member.Set(style, Values.Parse(member.Type, setting));
        }
        return style;
    }

    static Dictionary<string, string> Parameters(XElement template) =>
        template.Attributes().Where(static a => a.Name.LocalName != "Name").ToDictionary(static a => a.Name.LocalName, static a => a.Value);

    static XElement Body(XElement template, string file) =>
        template.Elements().SingleOrDefault() is { } body ? body : throw SceneFileException.At(file, template, "a template holds exactly one Object or Use");
}
