using System.Text;
using System.Text.RegularExpressions;

namespace Swoonly.Engine;

/// <summary>The size of a vector file from its first element, without reading the rest.</summary>
static partial class VectorSize
{
    public static (int Width, int Height) Of(byte[] data)
    {
        var head = Encoding.UTF8.GetString(data, 0, Math.Min(data.Length, 600));
        var box = ViewBox().Match(head);
        if (!box.Success || Values.Numbers(box.Groups[1].Value) is not [_, _, var width, var height]) return (64, 64);
        return ((int)width, (int)height);
    }

    [GeneratedRegex("viewBox=\"([^\"]*)\"")]
    private static partial Regex ViewBox();
}
