namespace Swoonly.Game;

public static partial class PlayerPrefs
{
    const string NoSeason = "pes30";
    static readonly TimeSpan RecentSeason = TimeSpan.FromDays(10);

    /// <summary>What stands in front of the keys of the season being played.</summary>
    public static string GetPesPrefix() => PesManager.ActivePES?.Id is { Length: > 0 } id ? id : NoSeason;

    /// <summary>The entries of one event season.</summary>
    public static List<KeyValuePair<string, object>> GetPesKeys(int pesId)
    {
        var prefix = "pes" + pesId.ToString(CultureInfo.InvariantCulture);
        // Season 3 must not take season 30 with it.
        return [.. All.Where(e => e.Key.StartsWith(prefix, StringComparison.Ordinal) && !(e.Key.Length > prefix.Length && char.IsAsciiDigit(e.Key[prefix.Length])))];
    }

    /// <summary>Forgets everything of one season, and saves.</summary>
    public static void DeletePesKeys(int pesId)
    {
        // Texts of digits lie in two halves like large numbers, so the kind of a value does not tell.
        foreach (var (key, _) in GetPesKeys(pesId)) DeleteKey(key, isLong: true, ignorePes: true);
        Save();
    }

    /// <summary>Forgets seasons that are neither played nor recent. Their claimed goals stay.</summary>
    public static void CleanUpActivePes()
    {
        var kept = KeptSeasons();
        var stale = All.Where(e => e.Key.StartsWith("pes", StringComparison.Ordinal) && !kept.Any(k => e.Key.StartsWith(k, StringComparison.Ordinal)) && !e.Key.EndsWith(Goals.Claimed, StringComparison.Ordinal)).ToArray();
        foreach (var (key, value) in stale) DeleteKey(key, value is long, ignorePes: true);
    }

    static List<string> KeptSeasons()
    {
        var kept = new List<string> { GetPesPrefix() };
        for (var i = 0; i < PesManager.MAXIMUM_ACTIVE_PES; i++)
            if (GetString(PesManager.LAST_PES_ID_KEY + i, ignorePes: true) is { Length: > 0 } id && !kept.Contains(id)) kept.Add(id);

        var seasons = All.Where(static e => e.Key.StartsWith("pes", StringComparison.Ordinal) && e.Key.EndsWith("GameStateDateUTC", StringComparison.Ordinal))
            .Select(static e => (Season: e.Key[..e.Key.IndexOf("GameState", StringComparison.Ordinal)], Played: DateOf(e.Value))).ToArray();
        var (now, last) = (Utilities.ServerTimeWithOffset, seasons.Select(static s => s.Played).DefaultIfEmpty().Max());
        // Nothing was played lately: today's date may be wrong, and the days count from the last one.
        if ((now - last).Duration() >= RecentSeason) now = last;
        foreach (var (season, played) in seasons)
        {
            if (kept.Contains(season) || now - played >= RecentSeason) continue;
            Log.Warning($"{season} was within the last 10 days, so keeping it");
            kept.Add(season);
        }
        return kept;
    }

    static DateTime DateOf(object value) => value is long binary || long.TryParse(value as string, out binary) ? SavedDate.FromBinary(binary).ToUniversalTime() : default;
}
