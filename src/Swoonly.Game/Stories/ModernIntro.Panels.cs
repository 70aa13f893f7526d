namespace Swoonly.Game;

/// <summary>Stories come from a season's sheet or from a girl's own lines.</summary>
public sealed partial class ModernIntro
{
    const int SheetColumns = 12;

    /// <summary>A sheet of twelve columns: story, order, speaker, text, colour, background, figure, its x, second figure, its x, voice, translation.</summary>
    public static List<IntroPanelData> BuildPanelsFromCsv(string? csv, string introId)
    {
        if (csv == null)
        {
            Log.Error("Intro CSV is null.");
            return [];
        }
        var panels = new List<IntroPanelData>();
        var rows = Universe.FromCsv(csv);
        for (var i = 1; i < rows.Count; i++)
        {
            if (rows[i].Length < SheetColumns) Log.Warning($"Skipping malformed intro CSV row {i}.");
            else if (rows[i][0] == introId) panels.Add(FromRow(rows[i]));
        }
        return [.. panels.OrderBy(static p => GetOrderFromId(p.Id))];
    }

    public static List<IntroPanelData> BuildPanelsFromGirl(Girl girl, bool useSexyData)
    {
        var prefix = TranslationPrefix(girl);
        return [.. (useSexyData ? girl.Data.SexyDataList : girl.Data.IntroDataList).Select(line => FromLine(girl, prefix, line))];
    }

    /// <summary>The number behind the last "_".</summary>
    public static int GetOrderFromId(string id) => Number(id[(id.LastIndexOf('_') + 1)..]);

    public static string? EmptyToNull(string? value) => value.IsNullOrWhiteSpace() ? null : value!.Trim();

    static IntroPanelData FromRow(string[] row) => new()
    {
        Id = $"{row[0]}_{row[1]}",
        SpeakerName = row[2],
        VoiceoverGirlName = Speaker(row[2]),
        Text = row[3],
        IntroColor = Utilities.ColorFromHex(row[4]),
        BackgroundPath = EmptyToNull(row[5]),
        Character1Path = EmptyToNull(row[6]),
        Character1X = Number(row[7]),
        Character2Path = EmptyToNull(row[8]),
        Character2X = Number(row[9]),
        AudioId = EmptyToNull(row[10]),
        TranslationKey = EmptyToNull(row[11]),
    };

    /// <summary>Her stage directions are the sheet's columns 2 and 5 to 9, with commas between them.</summary>
    static IntroPanelData FromLine(Girl girl, string prefix, GirlModel.IntroData line)
    {
        var parts = line.Data.Split(',');
        return new IntroPanelData
        {
            Id = line.ID.ToString(CultureInfo.InvariantCulture),
            SpeakerName = parts[0],
            VoiceoverGirlName = Speaker(parts[0]) ?? girl,
            Text = line.English,
            TranslationKey = $"{prefix}_{line.ID}",
            BackgroundPath = parts.ElementAtOrDefault(1),
            Character1Path = parts.ElementAtOrDefault(2),
            Character1X = Number(parts.ElementAtOrDefault(3)),
            Character2Path = parts.ElementAtOrDefault(4),
            Character2X = Number(parts.ElementAtOrDefault(5)),
            AudioId = line.GirlText.AudioID,
            IntroColor = girl.Data.IntroColor,
        };
    }

    static string TranslationPrefix(Girl girl)
    {
        if (girl.AreTwo) return "ginger";
        var name = girl.GirlName == Balance.GirlName.Unknown ? girl.Data.Name.ToLowerInvariant() : girl.GirlName.ToLowerFriendlyString();
        return Girl.IsFormerPhoneFlingGirl(girl.GirlName) ? name + "full" : name;
    }

    static Girl? Speaker(string name) => name.Length == 0 ? null : Girl.ActiveGirls.Find(g => g != null && g.Data.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    static int Number(string? text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
