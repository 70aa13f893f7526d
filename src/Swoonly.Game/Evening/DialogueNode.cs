using System.Text;

namespace Swoonly.Game;

/// <summary>Some lines of a date's script, and what follows them: answers to choose from, or another node. Jumps may lead back, so walks can go in circles.</summary>
public sealed class DialogueNode(DialogueText[] text, DialogueResponse[]? responses)
{
    public DialogueText[] Text { get; } = text;

    /// <summary>Null where the script jumps on.</summary>
    public DialogueResponse[]? Responses { get; } = responses;

    public DialogueNode? Next { get; set; }

    /// <summary>Asks until every answer was chosen once.</summary>
    public bool IsMultiselect { get; internal set; }

    /// <summary>The date ends here.</summary>
    public bool IsTerminal { get; internal set; }

    /// <summary>Everything that can be reached from here, for the log.</summary>
    public override string ToString()
    {
        var into = new StringBuilder();
        Write(into, []);
        return into.ToString();
    }

    void Write(StringBuilder into, HashSet<DialogueNode> written)
    {
        if (!written.Add(this)) return;
        into.Append(Label(this)).Append(IsMultiselect ? " multiselect" : "").Append(IsTerminal ? " terminal" : "").Append('\n');
        foreach (var line in Text) into.Append(line).Append('\n');
        foreach (var answer in Responses ?? []) into.Append(answer).Append('\n');
        into.Append("Next: ").Append(Label(Next)).Append('\n');
        foreach (var answer in Responses ?? []) answer.Next?.Write(into, written);
        Next?.Write(into, written);
    }

    internal static string Label(DialogueNode? node) => node == null ? "<NULL>" : $"<{node.GetHashCode():X}>";
}
