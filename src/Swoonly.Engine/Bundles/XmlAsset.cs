using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>Reads assets that are written in XML. They come from outside: nothing they name is fetched.</summary>
static class XmlAsset
{
    /// <exception cref="FormatException">The file is damaged.</exception>
    public static XElement Root(byte[] data)
    {
        try
        {
            using var stream = new MemoryStream(data);
            using var xml = XmlReader.Create(stream, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null });
            return XDocument.Load(xml).Root!;
        }
        catch (XmlException e)
        {
            throw new FormatException(e.Message, e);
        }
    }

    public static string Text(XElement e, string attribute, string otherwise = "") => (string?)e.Attribute(attribute) ?? otherwise;
    public static float Number(XElement e, string attribute, float otherwise) => Text(e, attribute) is { Length: > 0 } text ? Values.Number(text) : otherwise;
    public static Vector2 Pair(string text) => (Vector2)Values.Parse(typeof(Vector2), text);
    public static SKPoint Point(XElement e, string attribute) => Text(e, attribute) is { Length: > 0 } text && Pair(text) is var p ? new SKPoint(p.X, p.Y) : SKPoint.Empty;

    /// <exception cref="FormatException">No screen is that large.</exception>
    public static SKSize Canvas(string text)
    {
        var size = Pair(text);
        return size.X is >= 1 and <= 8192 && size.Y is >= 1 and <= 8192 ? new SKSize(size.X, size.Y) : throw new FormatException($"a canvas of {text} can't be drawn");
    }
}
