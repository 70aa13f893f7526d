using System.Text.RegularExpressions;

namespace Swoonly.Game;

/// <summary>
/// Reads a date's script. A line is "[Name]: text", "- answer", a tag in braces, or told as it stands; tabs say what belongs to which
/// answer.
/// </summary>
public static partial class DialogueParser
{
    const string Jump = "jump";
    const string Label = "label";
    const string Multiselect = "multiselect";
    const string End = "END";
    const string Answer = "- ";

    static readonly string[] Reserved = [Jump, Label, Multiselect];

    [GeneratedRegex(@"^\[(.+?)\]: ")]
    private static partial Regex CharacterLine();

    [GeneratedRegex(@"^\{(.+?)\}$")]
    private static partial Regex TagLine();

    [GeneratedRegex(@"^\s*$")]
    private static partial Regex BlankLine();

    /// <returns>The first node; the others are reached from it.</returns>
    /// <exception cref="DialogueParserException">The script is malformed.</exception>
    public static DialogueNode Parse(string source)
    {
        var lines = source.Split('\n');
        var labeled = new Dictionary<string, DialogueNode>();
        var jumps = new List<(DialogueNode From, string To)>();
        var at = 0;
        var first = ParseNode(lines, 0, ref at, labeled, jumps);
        for (var last = first; SkipBlank(lines, ref at); last = last.Next) last.Next = ParseNode(lines, 0, ref at, labeled, jumps);
        foreach (var (from, to) in jumps)
            if (to.Equals(End, StringComparison.OrdinalIgnoreCase)) from.IsTerminal = true;
            else from.Next = labeled.TryGetValue(to, out var node) ? node : throw new DialogueParserException($"Invalid jump label {to}");
        return first;
    }

    static DialogueNode ParseNode(string[] lines, int currentIndent, ref int currentLine, Dictionary<string, DialogueNode> labeledNodes, List<(DialogueNode, string)> jumpNodes)
    {
        var head = ParseHead(lines, currentIndent, ref currentLine);
        var text = ParseText(lines, currentIndent, ref currentLine, head.Tags);
        if (ParseJump(lines, currentIndent, ref currentLine) is { } target)
        {
            if (head.IsMultiselect) throw new DialogueParserException("Multiselect node cannot also contain a jump");
            var jumping = new DialogueNode(text, null);
            jumpNodes.Add((jumping, target));
            return Register(jumping);
        }
        var responses = ParseResponses(lines, currentIndent, ref currentLine, labeledNodes, jumpNodes);
        if (head.IsMultiselect && (text.Length == 0 || responses.Length == 0)) throw new DialogueParserException("Multiselect nodes must contain text and responses");
        return Register(new DialogueNode(text, responses) { IsMultiselect = head.IsMultiselect });

        DialogueNode Register(DialogueNode node)
        {
            if (head.Label != null && !labeledNodes.TryAdd(head.Label, node))
                throw new DialogueParserException($"Duplicate node label {head.Label} on line {head.LabelLine}");
            return node;
        }
    }

    /// <summary>The tags before its first line: they name the node, or belong to that line.</summary>
    static Head ParseHead(string[] lines, int indent, ref int at)
    {
        var head = new Head();
        for (; SkipBlank(lines, ref at) && IndentOf(lines[at]) == indent && Tag(lines[at]) is var (name, body); at++)
            switch (name)
            {
                case Jump: throw new DialogueParserException($"Unexpected reserved meta tag {Jump}, expected {Label} or {Multiselect} on line {at + 1}");
                case Label: (head.Label, head.LabelLine) = (body, at + 1); break;
                case Multiselect: head.IsMultiselect = true; break;
                default: head.Tags.Add(name, body); break;
            }
        return head;
    }

    static DialogueText[] ParseText(string[] lines, int indent, ref int at, Dictionary<string, string> tags)
    {
        var text = new List<DialogueText>();
        while (SkipBlank(lines, ref at) && IsInBlock(lines, at, indent, "text"))
        {
            var line = lines[at].Trim();
            if (Tag(line) is var (name, body))
            {
                if (Reserved.Contains(name)) break;
                if (!tags.TryAdd(name, body)) throw new DialogueParserException($"Duplicate metadata key {name} on line {at + 1}");
                at++;
                continue;
            }
            if (CharacterLine().Match(line) is { Success: true } speaker)
            {
                at++;
                text.Add(DialogueText.CharacterText(speaker.Groups[1].Value, line[speaker.Length..] + Continuation(lines, indent + 1, ref at), tags));
            }
            else if (tags.ContainsKey("voiceover")) throw new DialogueParserException($"Non-character text cannot contain voiceovers (on line {at + 1})");
            else if (line.StartsWith(Answer, StringComparison.Ordinal)) break;
            else
            {
                at++;
                text.Add(DialogueText.ExpositionText(line, tags));
            }
            tags = [];
        }
        return [.. text];
    }

    /// <summary>Deeper lines go on with what is said, whatever they look like.</summary>
    static string Continuation(string[] lines, int indent, ref int at)
    {
        var more = "";
        for (; at < lines.Length && IndentOf(lines[at]) == indent; at++) more += " " + lines[at].Trim();
        return more;
    }

    static string? ParseJump(string[] lines, int indent, ref int at)
    {
        if (!SkipBlank(lines, ref at) || IndentOf(lines[at]) != indent || Tag(lines[at]) is not (Jump, var target)) return null;
        at++;
        return target;
    }

    static DialogueResponse[] ParseResponses(string[] lines, int indent, ref int at, Dictionary<string, DialogueNode> labeled, List<(DialogueNode, string)> jumps)
    {
        var responses = new List<DialogueResponse>();
        while (SkipBlank(lines, ref at) && IsInBlock(lines, at, indent, "response") && lines[at].Trim() is var line && line.StartsWith(Answer, StringComparison.Ordinal))
        {
            at++;
            responses.Add(new DialogueResponse(line[Answer.Length..], ParseNode(lines, indent + 1, ref at, labeled, jumps)));
        }
        return [.. responses];
    }

    /// <returns>Whether there is another line.</returns>
    static bool SkipBlank(string[] lines, ref int at)
    {
        while (at < lines.Length && BlankLine().IsMatch(lines[at])) at++;
        return at < lines.Length;
    }

    static bool IsInBlock(string[] lines, int at, int indent, string block)
    {
        var found = IndentOf(lines[at]);
        return found <= indent ? found == indent : throw new DialogueParserException($"Invalid indentation on line {at + 1} while parsing dialogue {block}");
    }

    static int IndentOf(string line) => line.Length - line.TrimStart('\t').Length;

    static (string Name, string Body)? Tag(string line)
    {
        if (TagLine().Match(line.Trim()) is not { Success: true } tag) return null;
        var inside = tag.Groups[1].Value;
        var blank = inside.IndexOf(' ');
        return blank < 0 ? (inside.ToLowerInvariant(), "") : (inside[..blank].ToLowerInvariant(), inside[(blank + 1)..].Trim());
    }

    struct Head()
    {
        public Dictionary<string, string> Tags { get; } = [];
        public string? Label { get; set; }
        public int LabelLine { get; set; }
        public bool IsMultiselect { get; set; }
    }
}
