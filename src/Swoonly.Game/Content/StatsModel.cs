namespace Swoonly.Game;

/// <summary>A girl's profile.</summary>
public sealed class StatsModel
{
    const int LongRow = 18;

    public StatsModel(Universe.UniverseData universe, string[] csv)
    {
        if (!csv.HasColumns(13)) return;
        Age = csv[1];
        Birthday = ReadBirthday(csv[2]);
        FavouriteHobby = csv[3];
        BloodType = csv[4];
        FavouriteJob = universe.Jobs.Values.LastOrDefault(j => j.Name == csv[5]);
        FavouriteFood = csv[6];
        FavouriteGift = universe.Gifts.Values.LastOrDefault(g => g.Name == csv[7]);
        Occupation = csv[8];
        FavouriteSkill = universe.Hobbies.Values.LastOrDefault(h => h.Resource.Name == csv[9]);
        Bust = csv[10];
        PrestigePerLevel = csv.Float(11);
        if (Universe.PES) GirlEnglishName = csv[12];
        if (csv.Length >= LongRow)
        {
            OutfitGroups = csv[13].Split(',');
            GirlEnglishName = csv[14];
            Type = csv[15];
            Height = csv[16];
            Description = csv[17];
        }
        Id = csv.Short(0);
        // Who was picked for a season stands at another place than her profile did, and its last cell remembers that.
        LocalizationId = short.TryParse(csv[^1], CultureInfo.InvariantCulture, out var place) ? place : Id;
    }

    /// <summary>The girl's id.</summary>
    public short Id { get; set; }

    /// <summary>Under this number a season's tables translate it.</summary>
    public short LocalizationId { get; set; }
    public string Age { get; set; } = "";
    public string Birthday { get; set; } = "";
    public string FavouriteHobby { get; set; } = "";
    public string BloodType { get; set; } = "";
    public JobModel? FavouriteJob { get; set; }
    public string FavouriteFood { get; set; } = "";
    public GiftModel? FavouriteGift { get; set; }
    public string Occupation { get; set; } = "";

    /// <summary>The skill that lets her hearts grow by themselves.</summary>
    public HobbyModel? FavouriteSkill { get; set; }
    public string Bust { get; set; } = "";

    /// <summary>Her share in the reset boost for every level of affection.</summary>
    public float PrestigePerLevel { get; set; }
    public string[]? OutfitGroups { get; set; }
    public string GirlEnglishName { get; set; } = "";
    public string Type { get; set; } = "";
    public string Height { get; set; } = "";
    public string Description { get; set; } = "";

    // Spreadsheets write a day with its midnight behind it.
    internal static string ReadBirthday(string cell)
    {
        var midnight = cell.IndexOf("00:00:00", StringComparison.Ordinal);
        if (midnight < 0) return cell;
        return DateTime.TryParse(cell[..midnight], CultureInfo.InvariantCulture, out var day)
            ? day.ToString("MMMM d", CultureInfo.InvariantCulture)
            : throw new SheetException($"\"{cell}\" is no birthday");
    }
}
