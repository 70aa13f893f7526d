using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>From the elements of a file to shapes, each with all that the groups around it say.</summary>
sealed partial class VectorReader(XElement root)
{
    const int DeepestNesting = 40;
    const int MostElements = 100_000;

    readonly Dictionary<string, XElement> byId = root.Descendants().Where(static e => e.Attribute("id") != null)
        .GroupBy(static e => (string)e.Attribute("id")!).ToDictionary(static g => g.Key, static g => g.First());

    int elements;

    public IEnumerable<(string Layer, List<Shape> Shapes)> Layers(SKMatrix matrix)
    {
        var around = new Surroundings(Style.Of(root, Style.Default), matrix, [], null, 0);
        foreach (var element in root.Elements())
        {
            if (element.Name.LocalName is "defs" or "linearGradient" or "radialGradient" or "clipPath") continue;
            yield return ((string?)element.Attribute("id") ?? "", [.. Shapes(element, around)]);
        }
    }

    IEnumerable<Shape> Shapes(XElement e, Surroundings above)
    {
        // A drawing from outside may refer to itself.
        if (above.Depth > DeepestNesting || ++elements > MostElements) throw new FormatException("too much lies inside each other");
        var style = Style.Of(e, above.Style);
        var around = above.Matrix.PreConcat(Transform(Text(e, "transform")));
        var clips = above.Clips;
        switch (e.Name.LocalName)
        {
            case "g" or "use":
                if (Text(e, "clip-path") is { Length: > 0 } clip) clips = [.. clips, ClipOutline(Referred(clip), around)];
                // What lies in a faint group does not shine through each other.
                var veil = VectorFile.Number(e, "opacity", 1) is < 1 and var left ? new Veil(left, above.Veil) : above.Veil;
                var below = new Surroundings(style with { Alpha = 1 }, around, clips, veil, above.Depth + 1);
                if (e.Name.LocalName == "g") return e.Elements().SelectMany(child => Shapes(child, below));
                below = below with { Matrix = around.PreConcat(SKMatrix.CreateTranslation(VectorFile.Number(e, "x"), VectorFile.Number(e, "y"))) };
                return Shapes(Referred(Text(e, "href")), below);
            case "defs" or "clipPath" or "linearGradient" or "radialGradient":
                return [];
        }
        var outline = Outline(e);
        var blend = style.Fill.StartsWith("url", StringComparison.Ordinal) ? Blend.Read(Referred(style.Fill), outline.TightBounds, around) : null;
        outline.Transform(around);
        // A stroke grows with its shape; the art only scales evenly.
        var scale = MathF.Sqrt(Math.Abs(around.ScaleX * around.ScaleY - around.SkewX * around.SkewY));
        return [new Shape(outline, clips)
        {
            Fill = blend != null || style.Fill == "none" ? "" : style.Fill,
            FillAlpha = style.Alpha * style.FillAlpha,
            Blend = blend,
            Veil = above.Veil,
            Stroke = style.Stroke == "none" ? "" : style.Stroke,
            StrokeAlpha = style.Alpha * style.StrokeAlpha,
            Width = style.Width * scale,
            Join = style.Join == "round" ? SKStrokeJoin.Round : SKStrokeJoin.Miter,
            Cap = style.Cap == "round" ? SKStrokeCap.Round : SKStrokeCap.Butt,
        }];
    }

    XElement Referred(string reference) =>
        byId.GetValueOrDefault(reference.Replace("url(", "", StringComparison.Ordinal).Trim('#', ')')) ?? throw new FormatException($"nothing is called {reference}");

    SKPath ClipOutline(XElement clip, SKMatrix around)
    {
        var shape = clip.Elements().Single();
        var outline = shape.Name.LocalName == "use" ? Outline(Referred(Text(shape, "href"))) : Outline(shape);
        outline.Transform(around.PreConcat(Transform(Text(shape, "transform"))));
        return outline;
    }

    static SKPath Outline(XElement e)
    {
        float Number(string name) => VectorFile.Number(e, name);
        var path = new SKPath();
        switch (e.Name.LocalName)
        {
            case "path": path = SKPath.ParseSvgPathData(Text(e, "d")) ?? throw new FormatException($"a path can't be read: {Text(e, "d")}"); break;
            case "circle": path.AddCircle(Number("cx"), Number("cy"), Number("r")); break;
            case "ellipse": path.AddOval(SKRect.Create(Number("cx") - Number("rx"), Number("cy") - Number("ry"), 2 * Number("rx"), 2 * Number("ry"))); break;
            case "rect": path.AddRoundRect(SKRect.Create(Number("x"), Number("y"), Number("width"), Number("height")), Number("rx"), Number("rx")); break;
            default: throw new FormatException($"<{e.Name.LocalName}> is not drawn");
        }
        if (Text(e, "fill-rule") == "evenodd") path.FillType = SKPathFillType.EvenOdd;
        return path;
    }

    internal static SKMatrix Transform(string text)
    {
        var all = SKMatrix.Identity;
        foreach (Match step in Steps().Matches(text))
        {
            var v = Values.Numbers(step.Groups[2].Value);
            all = all.PreConcat(step.Groups[1].Value switch
            {
                "rotate" => SKMatrix.CreateRotationDegrees(v[0], v.ElementAtOrDefault(1), v.ElementAtOrDefault(2)),
                "scale" => SKMatrix.CreateScale(v[0], v.Length > 1 ? v[1] : v[0]),
                "translate" => SKMatrix.CreateTranslation(v[0], v.ElementAtOrDefault(1)),
                var other => throw new FormatException($"{other}() is not known"),
            });
        }
        return all;
    }

    [GeneratedRegex(@"(\w+)\(([^)]*)\)")]
    private static partial Regex Steps();

    // "href" may stand in a name space of its own.
    static string Text(XElement e, string name) => e.Attributes().FirstOrDefault(a => a.Name.LocalName == name)?.Value ?? "";

    readonly record struct Surroundings(Style Style, SKMatrix Matrix, SKPath[] Clips, Veil? Veil, int Depth);

    readonly record struct Style(string Fill, float FillAlpha, string Stroke, float StrokeAlpha, float Width, string Join, string Cap, float Alpha)
    {
        public static readonly Style Default = new("black", 1, "none", 1, 1, "miter", "butt", 1);

        public static Style Of(XElement e, Style around) => new(
            (string?)e.Attribute("fill") ?? around.Fill,
            VectorFile.Number(e, "fill-opacity", around.FillAlpha),
            (string?)e.Attribute("stroke") ?? around.Stroke,
            VectorFile.Number(e, "stroke-opacity", around.StrokeAlpha),
            VectorFile.Number(e, "stroke-width", around.Width),
            (string?)e.Attribute("stroke-linejoin") ?? around.Join,
            (string?)e.Attribute("stroke-linecap") ?? around.Cap,
            around.Alpha * VectorFile.Number(e, "opacity", 1));
    }
}
