namespace Swoonly.Engine;

public sealed partial class Sprite
{
    /// <summary>A still picture of somebody from the art kit; null when the kit does not know her. The same question gets the same sprite.</summary>
    public static Sprite? Person(string recipe, string? mood = null, string? outfit = null, PersonFrame frame = PersonFrame.Full) =>
        Host.Current.People.Still(Engine.Person.Of(recipe, mood, outfit), frame);

    /// <summary>The face that somebody makes in this picture, as the art kit calls it; null when she isn't in it.</summary>
    public string? MoodOf(string name) => Texture.People.Where(p => p.Is(name)).Select(static p => p.Mood).FirstOrDefault();
}
