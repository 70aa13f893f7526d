using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Swoonly.Engine;

/// <summary>
/// Turns XML into plans. "Object" is an object, "Use" one made after a template, every other element a component of the object around it.
/// A template may have parameters: attributes of its own, used inside as {Name} and filled in by whoever uses it.
/// "Include" stands for the objects of another file.
/// </summary>
/// <param name="file">Where the XML comes from.</param>
/// <param name="templates">Finds templates by name.</param>
/// <param name="load">Opens other files; trees from outside may not ask for any.</param>
sealed partial class PlanReader(string file, Func<string, TemplateSource?> templates, Func<string, XElement>? load = null)
{
    const int Deepest = 20;

    static readonly string[] OnlyName = ["Name"];

    // Each with the place where it was written: a mistake in it belongs there, not into the template.
    IReadOnlyDictionary<string, Setting>? parameters;
    int depth;

    /// <summary>All objects of a file, with those of the files it includes.</summary>
    public List<ObjectPlan> Objects(XElement root)
    {
        var found = new List<ObjectPlan>();
        foreach (var element in root.Elements())
            if (IsInclude(element)) found.AddRange(Included(element, out var other).Objects(other));
            else found.Add(Object(element));
        return found;
    }

    public ObjectPlan Object(XElement element) => Object(element, isTemplateBody: false);

    ObjectPlan Object(XElement element, bool isTemplateBody) => element.Name.LocalName switch
    {
        "Object" => Fill(new ObjectPlan(), element, inTemplate: false, OnlyName),
        "Use" => Used(element, isTemplateBody),
        var other => throw At(element).Error($"<{other}> stands where an Object or Use belongs"),
    };

    ObjectPlan Used(XElement use, bool isTemplateBody)
    {
        var name = (string?)use.Attribute("Template") ?? throw At(use).Error("Use needs a Template");
        var template = templates(Filled(name)) ?? throw At(use).Error($"there is no template \"{name}\"");
        if (depth == Deepest) throw At(use).Error($"template \"{name}\" contains itself");

        var given = Parameters(template).ToDictionary(static p => p.Key, p => Given(use, isTemplateBody, p.Key) ?? new Setting(new Place(template.File, LineOf(template.Element)), p.Key, p.Value));
        var inside = new PlanReader(template.File, templates, load) { parameters = given, depth = depth + 1 };
        var plan = inside.Object(template.Element, isTemplateBody: true);
        return Fill(plan, use, inTemplate: true, ["Name", "Template", .. given.Keys]);
    }

    Setting? Given(XElement use, bool isTemplateBody, string parameter)
    {
        var written = use.Attribute(parameter);
        if (isTemplateBody && written?.Value.Contains('{') != true && parameters!.TryGetValue(parameter, out var passedOn)) return passedOn;
        return written == null ? null : Read(written, parameter, written.Value);
    }

    /// <summary>A template made after another one takes that one's parameters too, with what it says about them as their default.</summary>
    IReadOnlyDictionary<string, string> Parameters(TemplateSource template)
    {
        if (template.Element.Name.LocalName != "Use" || templates((string?)template.Element.Attribute("Template") ?? "") is not { } basis) return template.Parameters;
        var all = new Dictionary<string, string>(template.Parameters);
        foreach (var (name, otherwise) in Parameters(basis))
            if (template.Element.Attribute(name) is not { } written) all.TryAdd(name, otherwise);
            else if (!written.Value.Contains('{')) all.TryAdd(name, written.Value);
        return all;
    }

    ObjectPlan Fill(ObjectPlan plan, XElement element, bool inTemplate, IReadOnlyCollection<string> notSettings)
    {
        if ((string?)element.Attribute("Name") is { } name) plan.Name = Filled(name);
        foreach (var attribute in element.Attributes())
            if (!notSettings.Contains(attribute.Name.LocalName)) Put(plan.Settings, attribute);

        FillChildren(plan, element, inTemplate);
        return plan;
    }

    bool IsInclude(XElement element) => load != null && element.Name.LocalName == "Include";

    PlanReader Included(XElement include, out XElement root)
    {
        var other = $"scenes/{(string?)include.Attribute("File") ?? throw At(include).Error("Include needs a File")}.xml";
        if (depth == Deepest) throw At(include).Error($"{other} includes itself");
        root = load!(other);
        return new PlanReader(other, templates, load) { parameters = parameters, depth = depth + 1 };
    }

    void FillChildren(ObjectPlan plan, XElement element, bool inTemplate)
    {
        foreach (var child in element.Elements())
        {
            if (IsInclude(child))
                Included(child, out var other).FillChildren(plan, other, inTemplate);
            else if (child.Name.LocalName is not ("Object" or "Use"))
                Component(plan.Components, child, inTemplate);
            else if (inTemplate && child.Name.LocalName == "Object" && plan.Inside(Filled((string?)child.Attribute("Name") ?? "")) is { } known)
                Fill(known, child, inTemplate: true, OnlyName);
            else
                Add(plan, child, inTemplate);
        }
    }

    void Add(ObjectPlan plan, XElement child, bool inTemplate)
    {
        var made = Object(child);
        made.IsAdded = inTemplate;
        plan.Children.Add(made);
    }

    void Component(List<ComponentPlan> among, XElement element, bool inTemplate)
    {
        var type = element.Name.LocalName;
        var plan = inTemplate ? among.Find(c => c.Type == type) : null;
        if (plan == null) among.Add(plan = new ComponentPlan(At(element), type));
        foreach (var attribute in element.Attributes()) Put(plan.Settings, attribute);
        foreach (var record in element.Elements()) Component(plan.Records, record, inTemplate: false);

        var text = string.Concat(element.Nodes().OfType<XText>().Select(static t => t.Value)).Trim();
        if (text.Length > 0) Put(plan.Settings, Read(element, "Value", text));
    }

    void Put(List<Setting> settings, XAttribute attribute) =>
        Put(settings, Read(attribute, attribute.Name.LocalName, attribute.Value));

    static void Put(List<Setting> settings, Setting setting)
    {
        settings.RemoveAll(s => s.Name == setting.Name);
        // A parameter that nobody filled in leaves the component's own default.
        if (setting.Text.Length > 0) settings.Add(setting);
    }

    Setting Read(XObject at, string name, string text)
    {
        var place = At(at);
        if (parameters != null && Parameter().Match(text) is { Success: true } first && parameters.TryGetValue(first.Groups[1].Value, out var given)) place = given.Place;
        return new Setting(place, name, Filled(text));
    }

    string Filled(string text)
    {
        if (parameters == null || !text.Contains('{')) return text;
        return Parameter().Replace(text, m => parameters.TryGetValue(m.Groups[1].Value, out var given) ? given.Text : m.Value);
    }

    Place At(XObject place) => new(file, LineOf(place));

    static int LineOf(XObject place) => ((IXmlLineInfo)place).LineNumber;

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex Parameter();
}

/// <summary>A template as written: its element, and its parameters with what they are when nobody fills them in.</summary>
sealed record TemplateSource(string File, XElement Element, IReadOnlyDictionary<string, string> Parameters);
