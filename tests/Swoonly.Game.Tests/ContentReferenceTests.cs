using System.Text.RegularExpressions;

namespace Swoonly.Game.Tests;

/// <summary>Cells that name something elsewhere: in another sheet, among the pictures, or in the code. To have one more column checked, add a line to <see cref="Links"/>.</summary>
public sealed partial class ContentReferenceTests : IDisposable
{
    readonly TestHost host = Worlds.Load();

    public void Dispose() => host.Dispose();

    /// <summary>What the cells of a column may name.</summary>
    sealed record Link(string Sheet, string Column, IEnumerable<string> Known)
    {
        /// <summary>Only rows that say this in another column.</summary>
        public (string Column, string Value)? When { get; init; }

        /// <summary>The name inside the cell.</summary>
        public Func<string, IEnumerable<string>> Names { get; init; } = Whole;
    }

    static Link[] Links() =>
    [
        new("Hobbies", "Resource", Column("Resources", "Name")),
        new("Hobbies", "SpriteKey", Pictures("universe/hobbies_jobs", "hobbyview_")),
        new("Jobs", "UnlockSkill1", [.. Column("Hobbies", "Resource"), .. Job2.SpecialJobs.Values.Select(static job => job.English)]),
        new("Jobs", "UnlockSkill2", Column("Hobbies", "Resource")),
        new("Jobs", "SpriteKey", Pictures("universe/hobbies_jobs", "jobview_")),
        new("Gifts", "SpriteKey", Pictures("universe/gift_icons")),
        new("Dates", "Name", Members<Requirement.DateType>()),
        new("Dates", "SpriteKey", Pictures("universe/dates", "DATEimg_")),
        new("Dates", "IconSpriteKey", Pictures("universe/date_icons")),
        new("Outfits", "Name", Members<Requirement.OutfitType>()),
        new("Outfits", "SpriteKey", Pictures("universe/gift_icons")),

        new("Stats", "Id", Column("Girls", "Id")),
        new("Stats", "FavouriteJob", Column("Jobs", "Name")),
        new("Stats", "FavouriteGift", Column("Gifts", "Name")),
        new("Stats", "FavouriteSkill", Column("Hobbies", "Resource")),
        new("Stats", "OutfitGroups", Column("Outfits", "Group")) { Names = List },

        new("Girls", "Name", Members<Balance.GirlName>()),
        new("Girls", "Requirement2", Wishes()),
        new("Girls", "Requirement3", Wishes()),
        new("Girls", "Requirement4", Wishes()),
        new("Girls", "Value", Ways()) { When = ("Property", "UnlockRequirement"), Names = First },
        new("Girls", "Value", Column("Cellphone", "Id")) { When = ("Property", "StoreData"), Names = static cell => cell.Split(',').Skip(5) },

        new("Achievements", "Target", Column("Girls", "Id")) { When = ("Requirement", "GirlLevel") },
        new("Achievements", "Target", Column("Jobs", "Id")) { When = ("Requirement", "JobLevel") },
        new("Achievements", "Target", Column("Resources", "Name")) { When = ("Requirement", "SoftCurrency") },
        new("Achievements", "SpriteKey", Pictures("universe/achievements")),

        new("LTE_Tasks", "RewardType", Members<TaskManager.TaskRewardType>()),
        new("Mobile LTE_Events", "RewardType", Members<TaskManager.EventRewardType>()),
        new("Mobile LTE_Events", "Girls", Column("Girls", "Id")) { Names = static cell => cell.Split(' ') },
        new("Mobile LTE_Events", "Items", Members<KorvaneInventory.KorvaneItem>()) { Names = List },

        new("Cellphone", "Name", [.. Members<Balance.GirlName>(), .. Friends]),
        new("dialogue/*", "Type", [.. GirlModel.Types.Keys, "Date", "Outfit", "GreetGood", "GreetBad", "Ellipses", "Reaction"]) { Names = static cell => [About().Replace(cell, "Greet$2")] },
        new("dialogue/*", "Type", Members<Balance.GirlName>()) { Names = static cell => About().Match(cell) is { Success: true } about ? [about.Groups[1].Value] : [] },
        new("dialogue/*", "Target", [.. Members<Balance.GirlName>(), "Any"]) { When = ("Type", "Talk"), Names = static cell => Remark().Match(cell) is { Success: true } about ? [about.Groups[1].Value] : [] },
        new("dialogue/*", "Target", [.. GirlModel.Outfits.Keys, "AnyOutfit"]) { When = ("Type", "Outfit") },
    ];

    /// <summary>They only write.</summary>
    static readonly string[] Friends = ["Blanche", "Francine", "Mur", "DrFumi", "Isabelle"];

    static readonly string[] UnlockKinds = ["Money", "MultiplierReset", "Timeline", "store", "pes", "storelte", "phonefling", "storephonefling", "ltestorephonefling"];

    /// <summary>Nobody knows a title before he has had it.</summary>
    [Fact]
    public void An_achievement_for_a_title_says_at_which_job_and_level()
    {
        foreach (var row in Universe.Achievements.Values.Where(static a => a.Requirement == AchievementModel.AchievementType.JobLevel))
        {
            var (job, level) = (Universe.Jobs[row.Target], (int)row.Value);
            Assert.Equal((job.States[level].Name, $"{job.Name}: reach Lv {level + 1}"), (row.Name, row.Description));
        }
    }

    [Fact]
    public void Whatever_a_cell_names_exists()
    {
        var faults = new List<string>();
        foreach (var link in Links())
        {
            var known = link.Known.ToHashSet();
            Assert.NotEmpty(known);
            foreach (var (file, line, row, titles) in Rows(link.Sheet))
            {
                if (link.When is var (column, value) && row[Array.IndexOf(titles, column)] != value) continue;
                var cell = row[Array.IndexOf(titles, link.Column)];
                faults.AddRange(link.Names(cell).Where(name => name.Length > 0 && !known.Contains(name)).Select(name => $"{file}, line {line}: {link.Column} names \"{name}\", which does not exist"));
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults.Take(40)));
    }

    /// <summary>Who wants something that nobody knows gets ten dollars.</summary>
    [Theory, MemberData(nameof(SeasonPlace.Bundles), MemberType = typeof(SeasonPlace))]
    public void Whatever_is_wanted_in_a_season_exists(string season)
    {
        string[] known = [.. new[] { "Resources", "Jobs", "Gifts", "Dates", "Girls" }.SelectMany(sheet => Cells(sheet, "Name"))];
        Assert.Equal([], Cells("Girls", "Requirement2", "Requirement3", "Requirement4").Concat(Cells("Stats", "FavouriteJob", "FavouriteGift", "FavouriteSkill")).Concat(Cells("Goals", "Requirement")).Except(known));

        IEnumerable<string> Cells(string sheet, params string[] titles)
        {
            var rows = Universe.FromCsv(File.ReadAllText(Path.Combine(Checkout.Content, "sheets", season, sheet + ".csv")));
            // Titles of a job stand below its name, without an id.
            return titles.SelectMany(title => rows.Skip(1).Where(row => title != "Name" || row[Array.IndexOf(rows[0], "Id")].Length > 0).Select(row => row[Array.IndexOf(rows[0], title)])).Where(static cell => cell.Length > 0);
        }
    }

    static IEnumerable<string> Whole(string cell) => [cell];
    static IEnumerable<string> List(string cell) => cell.Split(',');
    static IEnumerable<string> First(string cell) => cell.Split(',').Take(1);

    static IEnumerable<string> Wishes() =>
    [
        .. Column("Resources", "Name"), .. Column("Jobs", "Name"), .. Column("Dates", "Name"), .. Column("Gifts", "Name"), .. Column("Girls", "Name"),
        "MemoryAlbum", "AllJobs", "AllHobbies", "GirlsAtLover", "HobbyGild", "JobGild", "Achievements",
    ];

    static IEnumerable<string> Ways() => [.. UnlockKinds, .. Column("Jobs", "Name"), .. Column("Hobbies", "Resource"), .. Column("Girls", "Name")];

    static IEnumerable<string> Members<T>() where T : struct, Enum => Enum.GetNames<T>();

    static IEnumerable<string> Pictures(string bundle, string prefix = "") => File.ReadLines(Path.Combine(Checkout.Content, "pictures", bundle, "pictures.csv"))
        .Where(line => line.StartsWith(prefix, StringComparison.Ordinal)).Select(line => line[prefix.Length..].Split(';')[0]);

    static IEnumerable<string> Column(string sheet, string title) => Rows(sheet).Select(r => r.Row[Array.IndexOf(r.Titles, title)]).Where(static cell => cell.Length > 0);

    /// <summary>Numbered as an editor shows them.</summary>
    static IEnumerable<(string File, int Line, string[] Row, string[] Titles)> Rows(string sheet)
    {
        var folder = Path.Combine(Checkout.Content, "sheets", "universe", "gamedata");
        foreach (var file in Directory.EnumerateFiles(folder, sheet + ".csv"))
        {
            var rows = Universe.FromCsv(File.ReadAllText(file));
            for (var i = 1; i < rows.Count; i++) yield return (Path.GetFileName(file), i + 1, rows[i], rows[0]);
        }
    }

    /// <summary>"GreetIroBad" is about Iro.</summary>
    [GeneratedRegex("^Greet(.+)(Good|Bad)$")]
    private static partial Regex About();

    [GeneratedRegex("^idle(.+?)(Talk)?$")]
    private static partial Regex Remark();
}
