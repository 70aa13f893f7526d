namespace Swoonly.Game;

/// <summary>One line of a date: somebody speaks, or it is told what happens.</summary>
public readonly struct DialogueText
{
    public enum Kind { Character, Exposition }

    readonly Dictionary<string, string>? metadata;

    DialogueText(Kind type, string? name, string mainText, Dictionary<string, string>? metadata)
    {
        Type = type;
        CharacterName = name;
        MainText = mainText;
        this.metadata = metadata;
    }

    public Kind Type { get; }

    /// <summary>Null when nobody speaks.</summary>
    public string? CharacterName { get; }

    /// <summary>The id of its text.</summary>
    public string MainText { get; }

    public static DialogueText CharacterText(string name, string mainText, Dictionary<string, string>? metadata) => new(Kind.Character, name, mainText, metadata);
    public static DialogueText ExpositionText(string mainText, Dictionary<string, string>? metadata) => new(Kind.Exposition, null, mainText, metadata);

    /// <summary>What a tag before this line says.</summary>
    public bool TryGetMeta(string key, out string value)
    {
        value = "";
        if (metadata?.TryGetValue(key, out var found) != true) return false;
        value = found!;
        return true;
    }

    public override string ToString() => Type switch
    {
        Kind.Character => $"[{CharacterName}]: {MainText}",
        Kind.Exposition => MainText,
        _ => throw new NotImplementedException($"Unknown type {Type}"),
    };
}
