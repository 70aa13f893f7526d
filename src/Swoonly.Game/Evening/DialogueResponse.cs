namespace Swoonly.Game;

/// <summary>What the player may answer.</summary>
/// <param name="Text">The id of its text.</param>
/// <param name="Next">Where it leads.</param>
public readonly record struct DialogueResponse(string Text, DialogueNode? Next)
{
    public override string ToString() => $"- {Text}\n\tNext: {DialogueNode.Label(Next)}";
}
