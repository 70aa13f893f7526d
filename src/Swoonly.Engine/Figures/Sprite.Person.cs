namespace Swoonly.Engine;

public sealed partial class Sprite
{
    /// <summary>A still picture of somebody from the art kit; null when the kit does not know her. The same question gets the same sprite.</summary>
    public static Sprite? Person(string recipe, string? mood = null, string? outfit = null, PersonFrame frame = PersonFrame.Full) =>
        Host.Current.People.Still(Engine.Person.Of(recipe, mood, outfit), frame);

    /// <summary>Parts of the art kit alone in somebody's colours: "extras/beret", "hair-back/bob". Null when there is no such part.</summary>
    public static Sprite? PersonParts(string recipe, params string[] parts) => Host.Current.People.Part(recipe, parts);
}
