namespace Swoonly.Engine;

/// <summary>Somebody as the art kit draws her: a recipe in a mood and an outfit. "own" is what she always wears.</summary>
readonly record struct Person(string Recipe, string Mood, string Outfit)
{
    /// <summary>Written as "Dadive", "Dadive happy" or "Dadive happy bunny".</summary>
    public static Person Parse(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries) switch
    {
        [var recipe] => Of(recipe),
        [var recipe, var mood] => Of(recipe, mood),
        [var recipe, var mood, var outfit] => Of(recipe, mood, outfit),
        _ => throw new FormatException($"\"{text}\" should be a recipe, a mood and an outfit"),
    };

    public static Person Of(string recipe, string? mood = null, string? outfit = null) =>
        new(recipe, string.IsNullOrEmpty(mood) ? "neutral" : mood, string.IsNullOrEmpty(outfit) ? "own" : outfit);

    /// <summary>Whatever was changed about her.</summary>
    public bool Is(string name) => Recipe.Split('+', '-')[0] == name;

    public override string ToString() => $"{Recipe} {Mood} {Outfit}";
}
