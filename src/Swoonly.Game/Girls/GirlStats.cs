namespace Swoonly.Game;

/// <summary>Her profile card.</summary>
public sealed class GirlStats : Component
{
    public void Init(GirlModel data)
    {
        if (!Universe.Stats.TryGetValue(data.Id, out var stats)) return;
        Object.Write("Name", () => $"{Translations.GetTranslation("everything_else_13_0", "Name:")} {Translations.TranslateGirlName(data.Name)}");
        var lines = LinesOf(stats, data.GirlName);
        var grid = Object.Find("Grid")?.Children;
        for (var i = 0; i < lines.Length && i < (grid?.Count ?? 0); i++) grid![i].Write("Contents", lines[i]);
        if (grid?.Count >= lines.Length) grid[lines.Length - 1].Active = BustDiffers(Universe.Stats.Values);
        Object.Active = true;
        Object.Show("Memory Album", !Universe.PES);
        Object.Find<Button>("Memory Album").Rebind(() =>
        {
            GameState.FindChild<Album>("Popups/Memory Album")?.InitPage((int)data.GirlName);
            Utilities.PlaySound(Audio.AudioFile.Clicky00);
        });
    }

    static Func<string>[] LinesOf(StatsModel stats, Balance.GirlName girl)
    {
        return
        [
            // She is as old as at home, also in a season.
            () => girl == Balance.GirlName.Dodizez ? AgeOfDodizez(Time.Now).ToString(CultureInfo.InvariantCulture) : Translations.GetTranslation($"stats_{(int)girl}_1", stats.Age),
            () => Field(2, InOwnWords(stats.Birthday)),
            () => girl switch
            {
                Balance.GirlName.Doz when !Universe.PES => Translations.GetTranslation("stats_19_3", "Gaming"),
                Balance.GirlName.Iro when !Universe.PES => Translations.GetTranslation("stats_5_5", "Sports"),
                // "Gaming" lies where her own hobby would be translated.
                Balance.GirlName.Zovir when !Universe.PES => HobbyOf(stats),
                _ => Field(3, HobbyOf(stats)),
            },
            () => First(Translations.TranslateBlood(stats.BloodType)),
            () => girl == Balance.GirlName.Iro && !Universe.PES ? Translations.GetTranslation("stats_5_5", "Sports") : FavouriteJob(stats),
            () => Field(6, stats.FavouriteFood),
            () => stats.FavouriteGift is { } gift ? Translations.TranslateGift(gift.Id, girl) : "",
            () => Field(8, stats.Occupation),
            () => stats.FavouriteSkill is { } skill ? Translations.TranslateSkill(skill.Id) : "",
            () => First(Translations.TranslateBust(stats.Bust)),
        ];

        // A season tells something else of her, and counts its own girls.
        string Field(int number, string english) => Translations.GetTranslation($"stats_{(Universe.PES ? stats.LocalizationId : (int)girl)}_{number}", english);
    }

    static string HobbyOf(StatsModel stats) =>
        Universe.Hobbies.Values.FirstOrDefault(h => h.Name == stats.FavouriteHobby) is { } hobby ? Translations.GetHobbyTitle(hobby.Id) : stats.FavouriteHobby;

    /// <summary>What is the same for everybody says nothing about her.</summary>
    internal static bool BustDiffers(IEnumerable<StatsModel> everybody) => everybody.DistinctBy(static s => s.Bust).Skip(1).Any();

    /// <summary>Her first day was the 16th of August 1995, and she insists on it.</summary>
    internal static int AgeOfDodizez(DateTime today) => today.Year - 1996 + (today is { Month: > 8 } or { Month: 8, Day: >= 16 } ? 1 : 0);

    /// <summary>The sheet names days in English.</summary>
    static string InOwnWords(string day) =>
        Translations.SelectedLanguage != Translations.Language.English && DateTime.TryParseExact(day, "MMMM d", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
            ? Translations.DayOf(date) : day;

    /// <summary>Only English writes every word of a title large.</summary>
    static string FavouriteJob(StatsModel stats)
    {
        if (stats.FavouriteJob is not { } job) return "";
        var name = Translations.TranslateJob(job.Type, 0);
        return Translations.SelectedLanguage == Translations.Language.English ? name.ToLowerInvariant().ToTitleCase() ?? name : name;
    }

    static string First(string text) => text.Split('`')[0].Trim();
}
