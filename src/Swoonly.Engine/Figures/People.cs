using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>
/// Everybody the art kit can draw, alive or as a still picture. Answers are small: pixels are made when they are shown, away
/// from the game thread, and lie in the renderer's bounded cache.
/// </summary>
sealed class People(string content)
{
    /// <summary>A picture is only a note of how to draw it.</summary>
    const int RoomForPictures = 2000;

    readonly Recent<Person, Skeleton> alive = new(room: 300);
    readonly Recent<(Person, string), Texture> pictures = new(RoomForPictures);
    readonly Recent<(Person Who, PersonFrame Frame), Sprite> sprites = new(RoomForPictures);
    readonly Recent<string, Sprite> parts = new(RoomForPictures);

    ArtKit Kit { get; } = ArtKit.Of(Path.Combine(content, "art"));

    /// <summary>
    /// How scene files name people: "Dadive happy bunny" for a skeleton, with a frame behind it ("Dadive happy own icon") for a
    /// sprite; the frame may be a place that she stands in front of. "PlayerLong extras/beret" is the beret alone.
    /// </summary>
    public object? Find(Type type, string name)
    {
        var words = name.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0 || Kit.Recipe(words[0]) == null) return null;
        if (type == typeof(Skeleton) && words.Length <= 3) return Alive(Person.Parse(name));
        if (type == typeof(Sprite) && words.Length > 1 && words[1].Contains('/')) return Part(words[0], words[1..]);
        if (type != typeof(Sprite) || words is not [var recipe, var mood, var outfit, var frame]) return null;
        var person = Person.Of(recipe, mood, outfit);
        if (Enum.TryParse<PersonFrame>(frame, ignoreCase: true, out var known)) return Still(person, known);
        return Picture(person, frame) is { } atPlace ? Sprite.Of(atPlace, recipe) : null;
    }

    public bool Knows(Person person) => Kit.Knows(person);
    public Composition Compose(Person person) => Kit.Compose(person);

    public Skeleton? Alive(Person person) => alive.GetOrAdd(person, Make);

    public Sprite? Still(Person person, PersonFrame frame) => sprites.GetOrAdd((person, frame), key =>
        Picture(key.Who, key.Frame.ToString()) is { } texture ? Sprite.Of(texture, key.Who.Recipe) : null);

    /// <summary>Some parts alone in somebody's colours, cut to what is there. Null when there is no such part.</summary>
    Sprite? Part(string recipe, string[] parts) => this.parts.GetOrAdd(recipe + " " + string.Join(' ', parts), name =>
        Kit.Recipe(recipe) != null && parts.All(Kit.HasPart) ? Sprite.Of(PersonPicture.Of(Kit.Only(recipe, parts)), name) : null);

    /// <summary>A row of a bundle's figures.csv after the asset's name: recipe, mood, outfit, frame. A frame can also be a place: she stands in front of it.</summary>
    public Sprite FromTable(string name, string[] row)
    {
        var person = Person.Of(row[0].Trim(), row[1].Trim(), row[2].Trim());
        return Sprite.Of(Picture(person, row[3].Trim()) ?? Texture.Missing(name, $"nobody draws {person} as \"{row[3].Trim()}\""), name);
    }

    Texture? Picture(Person person, string frame) => pictures.GetOrAdd((person, frame), _ =>
    {
        if (!Kit.Knows(person)) return null;
        return Enum.TryParse<PersonFrame>(frame, ignoreCase: true, out var known)
            ? PersonPicture.Of(Kit, person, known)
            : Host.Current.Assets.Find<Sprite>("places/" + frame) is { } place ? PersonPicture.At(Kit, person, place) : null;
    });

    Skeleton? Make(Person person)
    {
        if (!Kit.Knows(person)) return null;
        var art = new PersonArt(Kit, person);
        var layers = art.Layers();
        return new Skeleton(person.ToString(), new SkeletonPlan(new SKSize(Composition.Width, Composition.Height), layers, Gestures.All), art)
        {
            Mood = person.Mood,
            Life = Gestures.SignsOfLife([.. layers.Select(static l => l.Name)], art.Self.Eyes),
        };
    }
}
