using System.Xml.Linq;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>A gradient. Its matrix leads from its own units (those of the file, or the shape's box from 0 to 1) to the picture.</summary>
sealed record Blend(SKPoint From, SKPoint To, float Radius, SKMatrix Matrix, string[] Colours, float[] Alphas, float[] Offsets)
{
    public static Blend Read(XElement e, SKRect box, SKMatrix around)
    {
        var own = (string?)e.Attribute("gradientUnits") == "userSpaceOnUse";
        float Number(string name, float otherwise) => VectorFile.Number(e, name, otherwise);
        var radial = e.Name.LocalName == "radialGradient";
        // Without numbers a gradient runs over the whole box: from left to right, or from the middle to the edge.
        var from = radial ? new SKPoint(Number("cx", 0.5f), Number("cy", 0.5f)) : new SKPoint(Number("x1", 0), Number("y1", 0));
        var to = new SKPoint(Number("x2", own ? 0 : 1), Number("y2", 0));
        var matrix = own ? around : around.PreConcat(new SKMatrix(box.Width, 0, box.Left, 0, box.Height, box.Top, 0, 0, 1));
        var stops = e.Elements().ToArray();
        return new Blend(from, to, radial ? Number("r", 0.5f) : 0, matrix,
            [.. stops.Select(static s => (string?)s.Attribute("stop-color") ?? "black")],
            [.. stops.Select(static s => VectorFile.Number(s, "stop-opacity", 1))],
            [.. stops.Select(static s => VectorFile.Number(s, "offset"))]);
    }

    public SKShader Shader(IPalette palette)
    {
        var colours = Colours.Zip(Alphas, (name, alpha) => palette.Find(name).WithAlpha((byte)(alpha * 255))).ToArray();
        return Radius > 0
            ? SKShader.CreateRadialGradient(From, Radius, colours, Offsets, SKShaderTileMode.Clamp, Matrix)
            : SKShader.CreateLinearGradient(From, To, colours, Offsets, SKShaderTileMode.Clamp, Matrix);
    }
}
