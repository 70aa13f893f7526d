using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>
/// A vector picture: shapes by the name of their top-level group. Understands the dozen elements of SVG that the game's art uses;
/// anything else is an error, so that a new file which needs more is noticed when it is made.
/// </summary>
sealed class VectorFile
{
    readonly Dictionary<string, List<Shape>> layers = [];

    public float Width { get; private init; }
    public float Height { get; private init; }

    public IReadOnlyList<Shape> this[string layer] => layers.GetValueOrDefault(layer) ?? [];

    public IEnumerable<Shape> All => layers.Values.SelectMany(static s => s);

    /// <summary>The same part of a figure for one build and one side; says for each layer how outlines change and which fills turn.</summary>
    public VectorFile Fit(Func<string, (Func<SKPath, SKPath> Outline, string? Turned)> change)
    {
        var fitted = new VectorFile { Width = Width, Height = Height };
        foreach (var (layer, shapes) in layers)
        {
            var (outline, turned) = change(layer);
            var rooms = new Dictionary<object, (SKPath, float)>(ReferenceEqualityComparer.Instance);
            fitted.layers[layer] = [.. shapes.Select(shape => shape.Fit(outline, turned, rooms))];
        }
        return fitted;
    }

    /// <summary>Records the picture once; it can then be drawn at any size.</summary>
    public SKPicture Record(IPalette? palette = null)
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new SKRect(0, 0, Width, Height));
        Veil? under = null;
        foreach (var shape in All)
        {
            for (; under != null && !under.Covers(shape.Veil); under = under.Outer) canvas.Restore();
            Begin(canvas, under, shape.Veil);
            under = shape.Veil;
            shape.Draw(canvas, palette ?? PlainPalette.Instance);
        }
        for (; under != null; under = under.Outer) canvas.Restore();
        return recorder.EndRecording();
    }

    static void Begin(SKCanvas canvas, Veil? from, Veil? to)
    {
        if (to == from || to == null) return;
        Begin(canvas, from, to.Outer);
        using var paint = new SKPaint { Color = SKColors.Black.WithAlpha((byte)(to.Alpha * 255)) };
        canvas.SaveLayer(paint);
    }

    public static VectorFile Read(byte[] data)
    {
        using var stream = new MemoryStream(data);
        using var xml = XmlReader.Create(stream, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null });
        var root = XDocument.Load(xml).Root!;
        var box = (string?)root.Attribute("viewBox") is { } text ? Values.Numbers(text) : [0, 0, Number(root, "width"), Number(root, "height")];
        var file = new VectorFile { Width = box[2], Height = box[3] };
        var reader = new VectorReader(root);
        foreach (var (layer, shapes) in reader.Layers(SKMatrix.CreateTranslation(-box[0], -box[1])))
        {
            if (!file.layers.TryGetValue(layer, out var known)) file.layers[layer] = known = [];
            known.AddRange(shapes);
        }
        return file;
    }

    internal static float Number(XElement e, string name, float otherwise = 0) =>
        (string?)e.Attribute(name) is { Length: > 0 } text ? Values.Number(text.EndsWith('%') ? text[..^1] : text) / (text.EndsWith('%') ? 100 : 1) : otherwise;
}
