namespace Swoonly.Game;

/// <summary>A date's script is malformed. The message says where.</summary>
public sealed class DialogueParserException(string message) : Exception(message);
