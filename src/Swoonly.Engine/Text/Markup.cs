using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Swoonly.Engine;

/// <summary>Reads the tags of a text. Anything in angle brackets that is no tag is shown as written.</summary>
static partial class Markup
{
    /// <summary>Stands before a bracket that is meant as one; it has no width and is never shown.</summary>
    const char Guard = '\u2060';

    public static string Escape(string plain) => plain.Replace("<", "<" + Guard, StringComparison.Ordinal);

    public static List<Stretch> Plain(string text) => [new Stretch(text)];

    public static List<Stretch> Read(string text)
    {
        text = WithUsualBlanks(text);
        if (!text.Contains('<')) return Plain(text);
        var found = new List<Stretch>();
        var letters = new StringBuilder();
        var open = new Stack<(string Tag, Stretch Before)>();
        var look = new Stretch("");
        for (var i = 0; i < text.Length; i++)
        {
            var end = text[i] == '<' ? text.IndexOf('>', i) : -1;
            if (end < 0 || !TryTag(text[(i + 1)..end], look, out var tag, out var next))
            {
                if (text[i] != Guard) letters.Append(text[i]);
                continue;
            }
            Flush();
            i = end;
            if (tag == "sprite")
            {
                found.Add(next with { Text = "\u00A0" });
                continue;
            }
            if (tag[0] != '/')
            {
                open.Push((tag, look));
                look = next;
                continue;
            }
            if (open.Any(o => o.Tag == tag[1..])) Close(tag[1..]);
        }
        Flush();
        return found;

        void Flush()
        {
            if (letters.Length > 0) found.Add(look with { Text = letters.ToString() });
            letters.Clear();
        }

        // The inner tags are closed with it.
        void Close(string outer)
        {
            (string Tag, Stretch Before) closed;
            do closed = open.Pop();
            while (closed.Tag != outer);
            look = closed.Before;
        }
    }

    static string WithUsualBlanks(string text)
    {
        // Some writers leave two after a sentence.
        if (text.Contains("  ", StringComparison.Ordinal)) text = SentenceGap().Replace(text, "$1 ");
        // A wide colon brings its own.
        return text.Replace("： ", "：", StringComparison.Ordinal);
    }

    [GeneratedRegex(@"([.!?])  +(?=\S)")]
    private static partial Regex SentenceGap();

    static bool TryTag(string tag, Stretch look, out string name, out Stretch next)
    {
        next = look;
        var equals = tag.IndexOf('=');
        name = (equals < 0 ? tag : tag[..equals]).Trim();
        var value = equals < 0 ? "" : tag[(equals + 1)..].Trim().Trim('"');
        switch (name)
        {
            case "b" when equals < 0:
                next = look with { Bold = true };
                return true;
            case "i" when equals < 0:
                next = look with { Italic = true };
                return true;
            case "color" when Color.TryParse(value, out var color):
                next = look with { Color = color };
                return true;
            case "size" when float.TryParse(value, CultureInfo.InvariantCulture, out var size) && size is > 0 and < 1000:
                next = look with { Size = size };
                return true;
            case "voffset" when float.TryParse(value.Replace("em", "", StringComparison.Ordinal), CultureInfo.InvariantCulture, out var lift):
                next = look with { Lift = lift };
                return true;
            case "sprite" or "sprite index" when int.TryParse(value, out var icon):
                name = "sprite";
                next = look with { Icon = icon };
                return true;
            default:
                return name is "/b" or "/i" or "/color" or "/size" or "/voffset";
        }
    }
}
