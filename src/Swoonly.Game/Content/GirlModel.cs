namespace Swoonly.Game;

/// <summary>What the sheets know of one girl: her ladder of affection, what brings her into the game, and her lines.</summary>
public partial class GirlModel : IComparable<GirlModel>
{
    const int Columns = 13;

    static readonly string[] KaijuNames = ["Liz", "Mortha", "Sephia"];

    /// <param name="gamedata">The bundle that holds her lines.</param>
    /// <param name="universe">Its resources, hobbies, jobs, dates, gifts and the girls before her are loaded.</param>
    /// <param name="rows">Her own row and one for each further level.</param>
    public GirlModel(Bundle? gamedata, Universe.UniverseData universe, IReadOnlyList<string[]> rows)
    {
        _gamedata = gamedata;
        var head = rows[0];
        if (head.HasColumns(Columns))
        {
            Name = head[0];
            GirlName = Utilities.GirlFromString(Name);
            // The three come as one: they share a volcano and an item.
            KorvaneInventoryId = KaijuNames.Contains(Name) ? "kaiju" : Name.ToLowerInvariant();
            ReadProperties(rows);
            Id = head.Short(1);
        }
        Levels = [.. rows.Select(r => new GirlLevel(universe, Name, r))];
    }

    /// <summary>A season numbers its girls anew.</summary>
    public short Id { get; }
    public string Name { get; } = "";
    public Balance.GirlName GirlName { get; } = Balance.GirlName.Unknown;

    /// <summary>Row k leads from level k − 1 to k.</summary>
    public GirlLevel[] Levels { get; }

    /// <summary>Kinds of conditions, in lower case.</summary>
    public string[] UnlockType { get; private set; } = [];
    public int[] UnlockRequirement { get; private set; } = [];
    public int[]? DateOffsets { get; private set; }
    public string? IntroImage { get; private set; }
    public Requirement.OutfitType OutfitType { get; private set; }
    public float VoiceoverVolume { get; private set; }

    /// <summary>What a season changes about her, age by age: "+outfit=kimono+helm", or "-".</summary>
    public string[] Looks { get; private set; } = [];
    public string KorvaneInventoryId { get; } = "";
    public Color TextColor { get; private set; }

    /// <summary>Behind her introductions.</summary>
    public Color IntroColor { get; private set; }
    public StoreInfo StoreData { get; private set; }

    public string EnglishName => Universe.MainUniverse?.Stats.GetValueOrDefault(Id)?.GirlEnglishName ?? "";

    public int CompareTo(GirlModel? other)
    {
        if (other == null) return 1;
        if (Universe.PES || !Settings.AlphabeticGirlsList) return Id.CompareTo(other.Id);
        var (core, otherCore) = (IsCore(this), IsCore(other));
        if (core != otherCore) return core ? -1 : 1;
        return core ? Id.CompareTo(other.Id) : string.Compare(Name, other.Name, StringComparison.InvariantCultureIgnoreCase);

        static bool IsCore(GirlModel girl) => Girl.IsCoreGirl(girl.GirlName) && girl.GirlName != Balance.GirlName.Vedova;
    }

    public static Color ColorFromText(string text)
    {
        if (text.Split(',') is [var r, var g, var b] && Part(r) is { } red && Part(g) is { } green && Part(b) is { } blue) return new Color(red, green, blue);
        Log.Error($"Failed to read color {text}");
        return Color.White;

        static float? Part(string number) => float.TryParse(number, CultureInfo.InvariantCulture, out var value) ? value / 255 : null;
    }

    /// <summary>The first four values are for another kind of device.</summary>
    public static int[] GetPlatformSpecificOffsets(string text)
    {
        var offsets = new int[4];
        var values = text.Split(',');
        for (var i = 4; i < values.Length; i++) offsets[i - 4] = int.Parse(values[i], CultureInfo.InvariantCulture);
        return offsets;
    }

    void ReadProperties(IReadOnlyList<string[]> rows)
    {
        var conditions = new List<string>();
        foreach (var row in rows)
        {
            if (row.Length < 4) continue;
            var value = row[3];
            try
            {
                switch (row[2])
                {
                    case "UnlockRequirement": conditions.Add(value.ToLowerInvariant()); break;
                    case "StoreData": StoreData = new StoreInfo(value); break;
                    case "DateOffsets": DateOffsets = GetPlatformSpecificOffsets(value); break;
                    case "IntroImage": IntroImage = value; break;
                    case "Look": Looks = value.Split(' '); break;
                    case "Color": TextColor = ColorFromText(value); break;
                    case "IntroColor": IntroColor = ColorFromText(value); break;
                    case "VoiceoverVolume": VoiceoverVolume = row.Float(3); break;
                    case "OutfitType": OutfitType = row.Member<Requirement.OutfitType>(3); break;
                }
            }
            catch (Exception e) when (e is FormatException or OverflowException or IndexOutOfRangeException or ArgumentException or SheetException)
            {
                // One bad property is no reason to lose the girl.
                Log.Error($"{Universe.PlaceOf(row)}{Name}'s {row[2]} \"{value}\": {e.Message}");
            }
        }
        UnlockType = [.. conditions.Select(static c => c.Split(',')[0])];
        UnlockRequirement = [.. conditions.Select(static c => c.Split(',') is [_, var number, ..] && int.TryParse(number, out var n) ? n : 0)];
    }

    public readonly struct StoreInfo
    {
        public StoreInfo(string text)
        {
            var parts = text.Split(',');
            if (parts.Length > 6) throw new FormatException($"Store Data Incorrectly Formatted | {text}");
            IsSaleVisible = bool.Parse(parts[0]);
            MoveSaleButton = bool.Parse(parts[1]);
            AwardDiamonds = int.Parse(parts[2], CultureInfo.InvariantCulture);
            AwardJob = int.Parse(parts[3], CultureInfo.InvariantCulture);
            AwardTime = int.Parse(parts[4], CultureInfo.InvariantCulture);
            PhoneFlingId = parts.Length == 6 ? int.Parse(parts[5], CultureInfo.InvariantCulture) : 0;
        }

        public bool IsSaleVisible { get; }
        public bool MoveSaleButton { get; }
        public int AwardDiamonds { get; }
        public int AwardJob { get; }
        public int AwardTime { get; }
        public int PhoneFlingId { get; }
    }
}
