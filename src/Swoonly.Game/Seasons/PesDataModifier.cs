namespace Swoonly.Game;

/// <summary>Seasons with a picked party are written for numbered places. This puts the girls there.</summary>
public static class PesDataModifier
{
    const string Slot = "Girl_Id_";

    /// <exception cref="FormatException">A place is written wrongly.</exception>
    /// <exception cref="KeyNotFoundException">There are fewer girls than places, or a girl has no profile.</exception>
    public static void ModifyPlayerChoiceData(PesManager pes, PartyData partyData, Dictionary<string, List<string[]>> pesData)
    {
        var girls = pesData["girlsData"];
        NameGirls(girls, partyData);
        FillProperties(girls, partyData, pes);
        foreach (var row in girls.Where(static r => Cell(r, 3).Contains(Slot, StringComparison.Ordinal))) row[3] = FillToken(row[3], partyData);
        foreach (var row in pesData["goalsData"].Where(static r => Cell(r, 2).StartsWith(Slot, StringComparison.Ordinal)))
            row[2] = GirlAt(Number(row[2][Slot.Length..], $"Invalid ID: '{row[2][Slot.Length..]}' in Goal's Id {row[0]}"), partyData);
        pesData["statsData"] = ChooseProfiles(pesData["statsData"], partyData);
    }

    static void NameGirls(List<string[]> girls, PartyData party)
    {
        foreach (var row in girls)
            if (Cell(row, 0) is { Length: > 0 } name && !name.Equals("name", StringComparison.OrdinalIgnoreCase) && short.TryParse(Cell(row, 1), CultureInfo.InvariantCulture, out var id) && party.TryGetGirlById(id, out var girl)) row[0] = girl!;
    }

    /// <summary>Some of what the sheet says of a place depends on who stands there.</summary>
    static void FillProperties(List<string[]> girls, PartyData party, PesManager pes)
    {
        var known = Universe.MainUniverse!.Girls.Values.DistinctBy(static g => g.Name, StringComparer.OrdinalIgnoreCase).ToDictionary(static g => g.Name, StringComparer.OrdinalIgnoreCase);
        GirlModel? girl = null;
        foreach (var row in girls)
        {
            if (short.TryParse(Cell(row, 1), CultureInfo.InvariantCulture, out var id)) girl = known.GetValueOrDefault(GirlAt(id, party));
            if (girl == null || row.Length < 4) continue;
            row[3] = Cell(row, 2).ToLowerInvariant() switch
            {
                "color" when girl.TextColor != default => Utilities.ColorToCSV(girl.TextColor),
                "outfittype" => pes.PlayerChoiceOutfitOverrides.GetValueOrDefault(girl.Name.ToLowerInvariant(), "None"),
                // The first four are for another kind of device.
                "dateoffsets" => "0,0,0,0," + string.Join(',', girl.DateOffsets ?? []),
                _ => row[3],
            };
        }
    }

    /// <summary>"Girl_Id_2,word" says something about whoever has the second place.</summary>
    static string FillToken(string value, PartyData party)
    {
        if (value.Split(',') is not [var token, var rest]) throw new FormatException($"Invalid format: '{value}'");
        if (!token.StartsWith(Slot, StringComparison.Ordinal)) throw new FormatException($"Invalid token prefix: '{token}'");
        var number = token[Slot.Length..];
        return $"{GirlAt(Number(number, $"Invalid ID: '{number}' in '{value}'"), party)},{rest}";
    }

    static List<string[]> ChooseProfiles(List<string[]> stats, PartyData party)
    {
        var nameColumn = stats[0].Length - 1;
        var profiles = new Dictionary<string, string[]>(StringComparer.OrdinalIgnoreCase);
        foreach (var row in stats.Skip(1))
            if (Cell(row, nameColumn) is { Length: > 0 } name) profiles.TryAdd(name, row);
        List<string[]> chosen = [stats[0]];
        for (var place = 1; place <= party.Names.Count; place++)
        {
            var name = party.Names[place - 1];
            if (!profiles.TryGetValue(name, out var profile)) throw new KeyNotFoundException($"No stats row found for girl '{name}'");
            string[] row = [.. profile, profile[0]];
            row[0] = place.ToString(CultureInfo.InvariantCulture);
            // What she likes to do and is good at belongs to the place: the season's balance relies on it.
            (row[5], row[9]) = (stats[place][5], stats[place][9]);
            chosen.Add(row);
        }
        return chosen;
    }

    static short Number(string text, string otherwise) => short.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException(otherwise);
    static string GirlAt(short id, PartyData party) => party.TryGetGirlById(id, out var name) ? name! : throw new KeyNotFoundException($"Unknown Girl_Id: {id}");
    static string Cell(string[] row, int column) => row.ElementAtOrDefault(column)?.Trim() ?? "";
}
