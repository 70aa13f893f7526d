using System.Xml;
using System.Xml.Linq;

namespace Swoonly.Engine;

/// <summary>
/// The scene files of the content folder. "scenes/{name}.xml" is a scene; every file whose name ends in "templates.xml" holds templates.
/// A scene may be spread over files: &lt;Include File="jobs" /&gt; stands for the objects of "scenes/jobs.xml".
/// </summary>
static class SceneFiles
{
    const int DeepestOutside = 60;
    const int MostOutside = 10_000;

    public static ScenePlan Read(string name)
    {
        var file = $"scenes/{name}.xml";
        var (options, templates) = (Host.Current.Options, Host.Current.Assets.Templates);
        // Colours and styles are known by name from here on, also when the plan itself is.
        templates.Read();
        return ReadBefore.Get(options, Path.Combine(options.Content, "scenes"), name, () => new ScenePlan(new PlanReader(file, templates.Source, Load).Objects(Load(file))));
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

    /// <summary>One line with file and place.</summary>
    public static void Report(SceneFileException mistake) => Log.Error($"[Scenes] {mistake.Message}");

    internal static XElement Load(string file)
    {
        var full = Path.Combine(Host.Current.Options.Content, file);
        if (!File.Exists(full)) throw new SceneFileException(file, 0, "no such file");
        try
        {
            // The reader takes a path for an address, and looks for "schön neu" where the folder is called "schön%20neu".
            using var stream = File.OpenRead(full);
            using var reader = XmlReader.Create(stream, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, IgnoreComments = true });
            return XDocument.Load(reader, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException e)
        {
            throw new SceneFileException(file, e.LineNumber, e.Message);
        }
    }
}
