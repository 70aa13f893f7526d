using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Swoonly.Engine;

/// <summary>The size of a vector file from its first element, without reading the rest.</summary>
static partial class VectorSize
{
    public static (int Width, int Height)? Of(byte[] data)
    {
        var head = Encoding.UTF8.GetString(data, 0, Math.Min(data.Length, 600));
        var box = ViewBox().Match(head);
        if (!box.Success || !Number(box.Groups[1].Value, out var width) || !Number(box.Groups[2].Value, out var height)) return null;
        return ((int)MathF.Ceiling(width), (int)MathF.Ceiling(height));
    }

    static bool Number(string text, out float number) => float.TryParse(text, CultureInfo.InvariantCulture, out number);

    [GeneratedRegex("""<svg[^>]*\sviewBox=["']\s*[^\s,"']+[\s,]+[^\s,"']+[\s,]+([^\s,"']+)[\s,]+([^\s,"']+)\s*["']""")]
    private static partial Regex ViewBox();
}
