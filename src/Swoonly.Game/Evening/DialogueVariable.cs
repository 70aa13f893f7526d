namespace Swoonly.Game;

/// <summary>Something that a date's script remembers.</summary>
public readonly struct DialogueVariable
{
    public enum VariableType { None, Boolean, String }

    readonly object? value;

    public DialogueVariable(bool value) => (Type, this.value) = (VariableType.Boolean, value);
    public DialogueVariable(string value) => (Type, this.value) = (VariableType.String, value);

    public static DialogueVariable None => default;

    public VariableType Type { get; }
    public bool IsNone => Type == VariableType.None;

    public bool GetBoolean() => value as bool? ?? throw new InvalidOperationException("GetBoolean called on non-boolean type");
    public string GetString() => value as string ?? throw new InvalidOperationException("GetString called on non-string type");

    /// <summary>"name" alone is true; behind the name stands "True", "False" or a text.</summary>
    public static DialogueVariable Parse(string s, out string name)
    {
        var blank = s.IndexOf(' ');
        name = blank < 0 ? s : s[..blank];
        if (blank < 0) return new(true);
        var text = s[(blank + 1)..];
        return text switch { "True" => new(true), "False" => new(false), _ => new(text) };
    }
}
