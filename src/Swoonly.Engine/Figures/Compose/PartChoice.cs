namespace Swoonly.Engine;

/// <summary>What a figure's animation may exchange. Written as the kind and the name of a part: "eyes-closed", "mouth-talk-a", "left-wave", "mood-happy".</summary>
readonly record struct PartChoice(string Kind, string Name)
{
    static readonly string[] Kinds = ["eyes", "brows", "mouth", "left", "right", "mood"];

    public static PartChoice Parse(string text)
    {
        var dash = text.IndexOf('-');
        if (dash < 0 || !Kinds.Contains(text[..dash])) throw new FormatException($"\"{text}\" should begin with {string.Join(", ", Kinds)}");
        return new PartChoice(text[..dash], text[(dash + 1)..]);
    }

    /// <summary>The chosen name where this is about that kind, else what it would have been.</summary>
    public string Or(string kind, string otherwise) => Kind == kind ? Name : otherwise;
}
