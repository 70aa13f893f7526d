namespace Swoonly.Engine;

/// <summary>
/// The player in a collage. What he wears is looked up when the picture is drawn, and every picture with him is drawn anew when
/// that changes.
/// </summary>
public sealed class You
{
    const string Name = "You";

    // One reference: pictures are drawn on other threads, and none may show half of a change.
    volatile Guise today = new("PlayerShort", "own");

    /// <summary>Counts changes.</summary>
    internal int Version { get; private set; }

    /// <param name="recipe">A row of the art kit with its changes: "PlayerLong+back=afro+front=curls+beret".</param>
    /// <param name="outfit">One of the kit's.</param>
    public static void Wear(string recipe, string outfit) => Host.Current.You.Change(new Guise(recipe, outfit));

    internal static bool Is(Person person) => person.Is(Name);

    /// <summary>Who that is today. Changes and an outfit that the collage names come on top of the player's own.</summary>
    internal Person Today(Person person)
    {
        var now = today;
        return !Is(person) ? person : person with { Recipe = now.Recipe + person.Recipe[Name.Length..], Outfit = person.Outfit == "own" ? now.Outfit : person.Outfit };
    }

    void Change(Guise to)
    {
        if (to == today) return;
        today = to;
        Version++;
        Changes.Looks();
    }

    sealed record Guise(string Recipe, string Outfit);
}
