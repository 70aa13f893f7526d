using System.Collections.Concurrent;
using System.Xml;
using System.Xml.Linq;

namespace Swoonly.Engine;

/// <summary>
/// All templates of the content folder, built into objects when somebody asks for one, with the colours, text styles and text
/// pictures that stand beside them. A damaged file is one line in the log; the others are of use without it.
/// </summary>
sealed class TemplateLibrary
{
    Lazy<Dictionary<string, TemplateSource>> sources;
    readonly Dictionary<string, TextStyle> styles = [];
    readonly SortedDictionary<int, Setting> textIcons = [];
    readonly ConcurrentDictionary<string, ObjectPlan> plans = new();
    readonly ConcurrentDictionary<string, SceneObject?> built = new();

    public TemplateLibrary() => sources = new(ReadAll);

    /// <summary>A text style by name: &lt;Style Name="title" Outline="plum" OutlineWidth="0.05" /&gt;.</summary>
    public TextStyle? Style(string name)
    {
        Read();
        return styles.GetValueOrDefault(name);
    }

    /// <summary>The pictures that texts name by number: &lt;TextIcon Index="4" Sprite="diamond" /&gt;.</summary>
    public TextIcons TextIcons()
    {
        Read();
        if (textIcons.Count == 0) return Engine.TextIcons.Of();
        var pictures = new Sprite?[textIcons.Keys.Last() + 1];
        foreach (var (index, setting) in textIcons)
            if ((pictures[index] = Host.Current.Assets.Find<Sprite>(setting.Text)) == null) SceneFiles.Report(setting.Place.Error($"there is no picture \"{setting.Text}\""));
        return Engine.TextIcons.Of(pictures);
    }

    /// <summary>Reads the files now, unless somebody has needed them before.</summary>
    public void Read() => _ = sources.Value;

    public TemplateSource? Source(string name) => sources.Value.GetValueOrDefault(name);

    /// <summary>Somebody edited the files; objects that were made of them stay as they are.</summary>
    public void ReadAgain()
    {
        sources = new(ReadAll);
        styles.Clear();
        textIcons.Clear();
        plans.Clear();
        built.Clear();
    }

    public SceneObject? Object(string name) => built.GetOrAdd(name, Build);

    /// <summary>What the template describes when nobody changes anything about it. Read once: whoever prepares a scene comes before whoever builds it.</summary>
    public ObjectPlan? Plan(string name) => Source(name) is { } source
        ? plans.GetOrAdd(name, _ => new PlanReader(source.File, Source).Object(new XElement("Use", new XAttribute("Template", name), new XAttribute("Name", name))))
        : null;

    SceneObject? Build(string name)
    {
        try
        {
            if (Plan(name) is not { } plan) return null;
            var builder = new SceneBuilder(new ScenePlan([plan]), name);
            while (!builder.IsFinished) builder.Step();
            return builder.Scene.RootArray[0];
        }
        catch (SceneFileException e)
        {
            SceneFiles.Report(e);
            return null;
        }
    }

    Dictionary<string, TemplateSource> ReadAll()
    {
        var found = new Dictionary<string, TemplateSource>();
        var folder = Path.Combine(Host.Current.Options.Content, "scenes");
        if (!Directory.Exists(folder)) return found;
        var files = new List<(string Name, XElement Root)>();
        foreach (var path in Directory.GetFiles(folder, "*templates.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var file = $"scenes/{Path.GetRelativePath(folder, path).Replace(Path.DirectorySeparatorChar, '/')}";
            Try(() => files.Add((file, SceneFiles.Load(file))));
        }
        // The palette first: everything else may use its names.
        foreach (var (file, root) in files)
            foreach (var element in root.Elements("Colour")) Try(() => ReadColour(element, file));
        foreach (var (file, root) in files)
            foreach (var element in root.Elements()) Try(() => Read(element, file, found));
        return found;
    }

    void Read(XElement element, string file, Dictionary<string, TemplateSource> found)
    {
        switch (element.Name.LocalName)
        {
            case "Style":
                styles[Needed(element, "Name", file).Text] = ReadStyle(element, file);
                break;
            case "TextIcon":
                textIcons[(int)Values.Parse(typeof(int), Needed(element, "Index", file))] = Needed(element, "Sprite", file);
                break;
            case "Template":
                var name = Needed(element, "Name", file).Text;
                if (!found.TryAdd(name, new TemplateSource(file, Body(element, file), Parameters(element))))
                    throw SceneFileException.At(file, element, $"there are two templates \"{name}\"");
                break;
        }
    }

    static void ReadColour(XElement element, string file) =>
        Color.Names[Needed(element, "Name", file).Text] = (Color)Values.Parse(typeof(Color), Needed(element, "Value", file));

    static TextStyle ReadStyle(XElement element, string file)
    {
        var style = new TextStyle();
        foreach (var attribute in element.Attributes().Where(static a => a.Name.LocalName != "Name"))
        {
            var setting = SettingOf(attribute, file);
            var member = Members.Of(typeof(TextStyle)).Find(setting.Name) ?? throw setting.Place.Error($"a style has no \"{setting.Name}\"");
            member.Set(style, Values.Parse(member.Type, setting));
        }
        return style;
    }

    static Dictionary<string, string> Parameters(XElement template) =>
        template.Attributes().Where(static a => a.Name.LocalName != "Name").ToDictionary(static a => a.Name.LocalName, static a => a.Value);

    static XElement Body(XElement template, string file) =>
        template.Elements().SingleOrDefault() is { } body ? body : throw SceneFileException.At(file, template, "a template holds exactly one Object or Use");

    static Setting Needed(XElement element, string attribute, string file) =>
        element.Attribute(attribute) is { } written ? SettingOf(written, file) : throw SceneFileException.At(file, element, $"<{element.Name.LocalName}> needs a {attribute}");

    static Setting SettingOf(XAttribute attribute, string file) =>
        new(new Place(file, ((IXmlLineInfo)attribute).LineNumber), attribute.Name.LocalName, attribute.Value);

    static void Try(Action read)
    {
        try
        {
            read();
        }
        catch (SceneFileException e)
        {
            SceneFiles.Report(e);
        }
    }
}
