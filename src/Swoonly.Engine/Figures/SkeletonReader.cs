using System.Xml.Linq;
using static Swoonly.Engine.XmlAsset;

namespace Swoonly.Engine;

/// <summary>
/// Reads a skeleton file. Places are those of the pictures' canvas, from its upper left corner; movements go right and up, turns
/// counter-clockwise.
/// </summary>
/// <param name="name">The skeleton's name.</param>
/// <param name="find">Sprites and other skeletons that lie beside the file.</param>
sealed class SkeletonReader(string name, Func<Type, string, object?> find)
{
    const int DeepestNesting = 40;
    const int MostLayers = 400;

    readonly List<SkeletonLayer> layers = [];
    Skeleton? basis;

    /// <exception cref="FormatException">The file is damaged or names what does not exist.</exception>
    public Skeleton Read(byte[] data)
    {
        var root = Root(data);
        if (Text(root, "Base") is { Length: > 0 } other)
            basis = Basis(other);
        var person = Text(root, "Figure") is { Length: > 0 } whom ? Host.Current.People.Alive(Person.Parse(whom)) ?? throw new FormatException($"nobody is called \"{whom}\"") : null;
        AddLayers(root, -1, 0);
        if (person != null && layers.Count > 0) throw new FormatException("people bring their own layers");
        // What the file doesn't say comes from the person, then from the base.
        SkeletonPlan[] inherited = [.. new[] { person, basis }.OfType<Skeleton>().Select(static s => s.Plan)];
        if (layers.Count == 0 && inherited.Length > 0) layers.AddRange(inherited[0].Layers);
        var canvas = person == null && Text(root, "Canvas") is { Length: > 0 } size ? Canvas(size) : inherited.FirstOrDefault()?.Canvas ?? throw new FormatException("it has no Canvas");
        var plan = new SkeletonPlan(canvas, layers,
            [.. Elements(root, "Animation").Select(Animation).Concat(inherited.SelectMany(static p => p.Animations)).DistinctBy(static a => a.Name)]);
        return new Skeleton(name, plan, person?.Art ?? Pictures(plan)) { Life = person?.Life };
    }

    Skeleton Basis(string other)
    {
        if (other == name) throw new FormatException("it is its own base");
        try
        {
            return find(typeof(Skeleton), other) as Skeleton ?? throw new FormatException($"there is no skeleton \"{other}\"");
        }
        catch (InvalidOperationException e)
        {
            // Two that build on each other wait for themselves.
            throw new FormatException($"\"{other}\" builds on this one", e);
        }
    }

    void AddLayers(XElement above, int parent, int depth)
    {
        if (depth > DeepestNesting) throw new FormatException("too much lies inside each other");
        foreach (var e in Elements(above, "Layer"))
        {
            if (layers.Count == MostLayers) throw new FormatException($"it has more than {MostLayers} layers");
            var layer = Text(e, "Name");
            if (layer == "" || layers.Exists(l => l.Name == layer)) throw new FormatException($"\"{layer}\" names no layer, or two");
            layers.Add(new SkeletonLayer(layer, parent, Point(e, "Pivot"), Text(e, "Art"), Point(e, "At")));
            AddLayers(e, layers.Count - 1, depth + 1);
        }
    }

    FigureAnimation Animation(XElement e)
    {
        var moves = new List<Timeline>();
        var swaps = new List<SwapLine>();
        var events = new List<(float, FigureEvent)>();
        foreach (var line in e.Elements())
            switch (line.Name.LocalName)
            {
                case "Swap": swaps.Add(new SwapLine(Layer(line), Keys(line, static t => t))); break;
                case "Event": events.Add((Values.Number(Text(line, "At", "0")), new FigureEvent(Text(line, "Name"), Text(line, "Value")))); break;
                case var motion when Enum.TryParse<Motion>(motion, out var known): moves.Add(new Timeline(known, Layer(line), Keys(line, Pair), Text(line, "Ease") != "linear")); break;
                case var other: throw new FormatException($"<{other}> is no part of an animation");
            }
        var last = moves.Select(static m => m.Keys[^1].At).Concat(swaps.Select(static s => s.Keys[^1].At)).Concat(events.Select(static x => x.Item1)).DefaultIfEmpty(0).Max();
        return new FigureAnimation(Text(e, "Name"), Text(e, "Length") is { Length: > 0 } length ? Values.Number(length) : last, moves, swaps, events);
    }

    string Layer(XElement line) =>
        Text(line, "Layer") is var layer && layers.Exists(l => l.Name == layer) ? layer : throw new FormatException($"there is no layer \"{layer}\"");

    /// <summary>Written as "0: 0 0; 1.6: 0 6".</summary>
    static List<(float At, T Value)> Keys<T>(XElement line, Func<string, T> read)
    {
        var keys = Text(line, "Keys").Split(';', StringSplitOptions.RemoveEmptyEntries).Select(k => k.Split(':', 2, StringSplitOptions.TrimEntries) is [var at, var value]
            ? (At: Values.Number(at), Value: read(value))
            : throw new FormatException("a key is written \"0.5: 1\"")).ToList();
        if (keys.Count == 0) throw new FormatException($"<{line.Name.LocalName}> has no Keys");
        return [.. keys.OrderBy(static k => k.At)];
    }

    /// <summary>Everything that a layer may show. Pictures of the base are used where this file has none of its own.</summary>
    PictureArt Pictures(SkeletonPlan plan)
    {
        var names = plan.Layers.Select(static l => l.Art)
            .Concat(plan.Animations.SelectMany(static a => a.Swaps).SelectMany(static s => s.Keys.Select(static k => k.Art)));
        var pictures = new Dictionary<string, Sprite>();
        foreach (var art in names.Where(static a => a != "").Distinct())
            pictures[art] = find(typeof(Sprite), art) as Sprite ?? (basis?.Art as PictureArt)?.Pictures.GetValueOrDefault(art) ?? Sprite.Of(Texture.Missing($"{name}/{art}", "there is no such picture"), art);
        return new PictureArt(plan.Layers, pictures);
    }

    static IEnumerable<XElement> Elements(XElement above, string kind) => above.Elements().Where(e => e.Name.LocalName == kind);
}
