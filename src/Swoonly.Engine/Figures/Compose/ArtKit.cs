using System.Collections.Concurrent;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>
/// Puts figures together from the parts and tables of one folder. What was read or bent once is kept. May be used from any thread.
/// </summary>
sealed class ArtKit
{
    // A raised hand holds the same thing further up, leaning out.
    static readonly SKMatrix Raised = SKMatrix.CreateTranslation(-168, -114).PreConcat(SKMatrix.CreateRotationDegrees(-24, 480, 806));

    static readonly string[] HeadParts = ["head/", "eyes/", "brows/", "mouths/", "face/", "hair-back/", "hair-front/"];

    static readonly ConcurrentDictionary<string, ArtKit> Known = new();

    readonly string folder;
    readonly ConcurrentDictionary<string, Lazy<VectorFile>> read = new();
    readonly ConcurrentDictionary<(string Part, bool Raised, string Build, bool Mirror), Lazy<VectorFile>> ready = new();

    ArtKit(string folder)
    {
        this.folder = folder;
        Recipes = ArtTable.Read(folder, "recipes.csv", "player.csv");
        Moods = ArtTable.Read(folder, "moods.csv");
        Outfits = ArtTable.Read(folder, "outfits.csv");
        Layers = ArtTable.Read(folder, "layers.csv");
        Builds = ArtTable.Read(folder, "builds.csv");
        Extras = ArtTable.Read(folder, "extras.csv");
        Colours = ArtTable.Read(folder, "colours.csv");
    }

    public ArtTable Recipes { get; }
    public ArtTable Moods { get; }
    public ArtTable Outfits { get; }
    public ArtTable Layers { get; }
    ArtTable Builds { get; }
    ArtTable Extras { get; }
    ArtTable Colours { get; }

    public static ArtKit Of(string folder) => Known.GetOrAdd(folder, static f => new ArtKit(f));

    public bool Knows(Person person) => Recipe(person.Recipe) != null && Moods.Find(person.Mood) != null && person.Outfit switch
    {
        "own" or "unique" => true,
        "human" => Recipes.Find(person.Recipe + "-human") != null,
        var outfit => Outfits.Find(outfit) != null,
    };

    /// <summary>A row of the table, also with changes behind its name: "PlayerLong+back=afro+front=curls+beret" has other hair and wears a beret.</summary>
    public ArtRow? Recipe(string name)
    {
        var words = name.Split('+');
        var row = Recipes.Find(words[0]);
        foreach (var change in words.Skip(1))
            row = change.Split('=') is [var column, var value] ? row?.With((column, value)) : row == null || IsTaken(row, change) ? row : row.With(("extras", $"{row["extras"]} {change}"));
        return row;
    }

    /// <summary>No second hat on a head, and no sunglasses over glasses. The cap of a uniform is no such hat: it stays with the uniform.</summary>
    bool IsTaken(ArtRow recipe, string extra) => Slots(extra).Intersect(recipe.Words("extras").Select(Slots).SelectMany(static worn => worn.Contains("clothes") ? ["clothes"] : worn)).Any();

    string[] Slots(string extra) => Extras.Find(extra)?.Words("slot") ?? [];

    /// <param name="person">Whom.</param>
    /// <param name="choice">One thing that differs from how she would look by herself.</param>
    public Composition Compose(Person person, PartChoice choice = default)
    {
        if (person.Outfit == "human") person = person with { Recipe = person.Recipe + "-human", Outfit = "own" };
        var recipe = Recipe(person.Recipe) ?? throw new FormatException($"there is no recipe \"{person.Recipe}\"");
        var mood = Moods[choice.Or("mood", person.Mood)];
        var wear = Clothes(recipe, person.Outfit);
        // Another dress of the same cut is not hers.
        var isOwn = person.Outfit == "own";
        var face = Face.Of(recipe, mood, choice);
        var mirror = recipe["mirror"] == "1";
        var friend = recipe["with"] == "" ? null : Compose(person with { Recipe = recipe["with"] }, choice.Kind == "mood" ? choice : default);
        return new Composition(() => Sorted(PartsOf(recipe, mood, wear, isOwn, face, choice).Select(p => Ready(p.Name, p.Raised, recipe["build"], mirror))), [.. Layers.Names.Select(OnHead)], new FigurePalette(Colours, recipe, wear), mood.Number("tilt"), mirror, friend) { Eyes = face.Eyes };
    }

    /// <summary>The shapes of each layer, in the order of the parts.</summary>
    IReadOnlyList<Shape>[] Sorted(IEnumerable<VectorFile> parts)
    {
        var all = parts.ToList();
        return [.. Layers.Names.Select(layer => (IReadOnlyList<Shape>)[.. all.SelectMany(part => part[layer])])];
    }

    /// <summary>Only some parts in somebody's colours: a hat for the wardrobe.</summary>
    public Composition Only(string recipe, params string[] parts)
    {
        var row = Recipe(recipe) ?? throw new FormatException($"there is no recipe \"{recipe}\"");
        return new Composition(() => Sorted(parts.Select(p => Ready(p, false, row["build"], false))), [.. Layers.Names.Select(OnHead)], new FigurePalette(Colours, row, Clothes(row, "own")), 0, false, null) { Eyes = "" };
    }

    public bool HasPart(string part) => File.Exists(PartFile(part));

    /// <summary>Where a layer turns, on a body of this recipe's build.</summary>
    public SKPoint Pivot(ArtRow layer, string recipe)
    {
        var pivot = new SKPoint(layer.Number("pivotX"), layer.Number("pivotY"));
        return layer["on"] == "head" ? pivot : new BodyBuild(Builds[Recipe(recipe)!["build"]]).Bend(pivot);
    }

    ArtRow Clothes(ArtRow recipe, string outfit) => outfit switch
    {
        "own" => Outfits[recipe["outfit"]],
        "fantasy" => Outfits[Or(recipe["fantasy"], outfit)],
        "unique" when recipe.Words("unique") is [var name, var main, var second, var accent] => Outfits[name].With(("main", main), ("second", second), ("accent", accent)),
        "unique" => Outfits[recipe["outfit"]],
        _ => Outfits[outfit],
    };

    IEnumerable<(string Name, bool Raised)> PartsOf(ArtRow recipe, ArtRow mood, ArtRow wear, bool isOwn, Face face, PartChoice choice)
    {
        var (left, right) = (Or(wear["left"], recipe["left"]), recipe["right"]);
        if (recipe["arms"] != "own" && mood.Words("arms") is [var l, var r]) (left, right) = (l, r);
        var thing = Or(wear["prop"], recipe["prop"]);
        // What Myro looks through stays with her own clothes, and no hand is raised for nothing.
        if (thing == "" && left == "lift" && !isOwn) left = "relaxed";
        (left, right) = (choice.Or("left", left), choice.Or("right", right));

        List<string> names =
        [
            "body/torso", "body/arm-right-" + right, "body/arm-" + left,
            "head/" + recipe["head"], "face/" + Or(recipe["nose"], "nose"),
            "outfits/" + Or(wear["part"], wear.Name), $"sleeves/{wear["sleeves"]}-right-{right}", $"sleeves/{wear["sleeves"]}-{left}",
            "hair-back/" + recipe["back"], "hair-front/" + recipe["front"],
            $"eyes/{recipe["eyes"]}-{face.Eyes}", "brows/" + face.Brows, "mouths/" + face.Mouth,
        ];
        if (mood["blush"] != "") names.Add("face/" + mood["blush"]);
        names.AddRange(ExtrasOf(recipe, mood, wear, isOwn).Select(static extra => "extras/" + extra));

        // The player's hair may have no part behind the head, and Alpha once loses an arm.
        foreach (var name in names)
            if (!name.EndsWith("none", StringComparison.Ordinal)) yield return (name, false);
        if (thing != "" && left is "hold" or "lift") yield return ("props/" + thing, left == "lift");
    }

    IEnumerable<string> ExtrasOf(ArtRow recipe, ArtRow mood, ArtRow wear, bool isOwn)
    {
        var taken = wear.Words("extras").SelectMany(Slots).ToHashSet();
        // A mailbag stays with the uniform.
        if (!isOwn) taken.Add("clothes");
        return recipe.Words("extras").Where(extra => !Slots(extra).Any(taken.Contains)).Concat(wear.Words("extras")).Concat(mood.Words("extras"));
    }

    // Heads are the same on every build.
    VectorFile Ready(string name, bool raised, string build, bool mirror) =>
        ready.GetOrAdd((name, raised, HeadParts.Any(h => name.StartsWith(h, StringComparison.Ordinal)) ? "medium" : build, mirror), key => new Lazy<VectorFile>(() => Fit(key.Part, key.Raised, key.Build, key.Mirror))).Value;

    VectorFile Fit(string name, bool raised, string build, bool mirror)
    {
        var plain = read.GetOrAdd(name, n => new Lazy<VectorFile>(() => VectorFile.Read(File.ReadAllBytes(PartFile(n))))).Value;
        var width = new BodyBuild(Builds[build]);
        return plain.Fit(layer => (path => Placed(path, !OnHead(layer) && !width.IsPlain), mirror ? Lit(layer) : null));

        SKPath Placed(SKPath path, bool bend)
        {
            path = new SKPath(path);
            if (raised) path.Transform(Raised);
            return bend ? width.Bend(path) : path;
        }
    }

    // Skeletons and tables from outside name parts too: these must not lead anywhere else.
    string PartFile(string part) => part.Contains("..", StringComparison.Ordinal) || Path.IsPathRooted(part) ? throw new FormatException($"\"{part}\" is no part") : Path.Combine(folder, "parts", part + ".svg");

    // What shows where the light comes from: shades on body and face, the lights in the eyes.
    static string? Lit(string layer) => layer switch { "torso" or "head" => "Shade", "eyes" => "$white", _ => null };

    bool OnHead(string layer) => Layers[layer]["on"] == "head";
    static string Or(string text, string otherwise) => text != "" ? text : otherwise;

    readonly record struct Face(string Eyes, string Brows, string Mouth)
    {
        public static Face Of(ArtRow recipe, ArtRow mood, PartChoice choice)
        {
            var face = new Face(mood["eyes"], mood["brows"], mood["mouth"]);
            // Everybody has a neutral face of her own.
            if (mood.Name == "neutral" && recipe.Words("calm") is [var eyes, var brows, var mouth]) face = new Face(eyes, brows, mouth);
            return new Face(choice.Or("eyes", face.Eyes), choice.Or("brows", face.Brows), choice.Or("mouth", face.Mouth));
        }
    }
}
