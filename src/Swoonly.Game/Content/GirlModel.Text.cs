using System.Text.RegularExpressions;

namespace Swoonly.Game;

public partial class GirlModel
{
    /// <summary>Kinds of dialogue lines. The last letters NSFW mark kinds that are never written.</summary>
    public enum TextType
    {
        Greet, LevelText1, LevelText2, LevelText2NSFW, LevelText3, Poke, BathingSuit, Seifuku, Wedding, Lingerie, Nude, Xmas, Unique, AnyOutfit, Monster, Gift,
        MovieTheater, Beach, Sightseeing, MoonlightStroll, Zerad, GreetNude, PokeNude, Talk, TalkNude, TalkNSFW, PokeNSFW, GiftNSFW, DateNSFW, Intro, IntroDozod, Outro,
        SacrificeYourself, SacrificeYourselfDozod, SacrificeVEzara, SacrificeVEzaraDozod, FinaleNSFW, Unknown, Choice, Bunny, Valentine, GiftFail, Ellipses,
        GreetCharacterGood, GreetCharacterBad, Fantasy,
    }

    internal static readonly Dictionary<string, TextType> Types = new()
    {
        ["Greet"] = TextType.Greet, ["GreetZerad"] = TextType.Zerad, ["GreetNude"] = TextType.GreetNude,
        ["LevelText"] = TextType.LevelText1, ["LevelText2"] = TextType.LevelText2, ["LevelText2NSFW"] = TextType.LevelText2NSFW, ["LevelText3"] = TextType.LevelText3,
        ["Poke"] = TextType.Poke, ["PokeNude"] = TextType.PokeNude, ["PokeNSFW"] = TextType.PokeNSFW,
        ["Talk"] = TextType.Talk, ["TalkNude"] = TextType.TalkNude, ["TalkNSFW"] = TextType.TalkNSFW,
        ["Gift"] = TextType.Gift, ["GiftNSFW"] = TextType.GiftNSFW, ["GiftFail"] = TextType.GiftFail, ["DateNSFW"] = TextType.DateNSFW,
        ["Intro"] = TextType.Intro, ["IntroDozod"] = TextType.IntroDozod, ["Outro"] = TextType.Outro,
        ["SacrificeYourself"] = TextType.SacrificeYourself, ["SacrificeYourselfDozod"] = TextType.SacrificeYourselfDozod,
        ["SacrificeVEzara"] = TextType.SacrificeVEzara, ["SacrificeVEzaraDozod"] = TextType.SacrificeVEzaraDozod,
        ["SexyTimes"] = TextType.FinaleNSFW, ["Choice1"] = TextType.Choice, ["Choice2"] = TextType.Choice,
    };

    static readonly Dictionary<string, TextType> Dates = new() { ["MovieTheater"] = TextType.MovieTheater, ["Beach"] = TextType.Beach, ["Sightseeing"] = TextType.Sightseeing };

    internal static readonly Dictionary<string, TextType> Outfits = new()
    {
        ["BathingSuit"] = TextType.BathingSuit, ["SchoolUniform"] = TextType.Seifuku, ["DiamondRing"] = TextType.Wedding, ["Lingerie"] = TextType.Lingerie, ["Nude"] = TextType.Nude,
        ["Christmas"] = TextType.Xmas, ["Unique"] = TextType.Unique, ["UniqueOutfit"] = TextType.Unique, ["Monster"] = TextType.Monster, ["Bunny"] = TextType.Bunny,
        ["Valentines"] = TextType.Valentine, ["Fantasy"] = TextType.Fantasy,
    };

    /// <summary>Up to this level the player doesn't talk, but apologizes.</summary>
    const int LastSorry = 2;

    /// <summary>Desdemona's line that stands for a silence.</summary>
    const int OhMy = 156;

    static readonly TextType[] IntroTypes =
    [
        TextType.Intro, TextType.IntroDozod, TextType.Outro, TextType.SacrificeYourself, TextType.SacrificeYourselfDozod, TextType.SacrificeVEzara, TextType.SacrificeVEzaraDozod,
        TextType.FinaleNSFW, TextType.Choice,
    ];

    static readonly TextType[] CrushTypes = [TextType.IntroDozod, TextType.SacrificeYourselfDozod, TextType.SacrificeVEzaraDozod];

    readonly Bundle? _gamedata;
    readonly List<int> _timelinesByColumn = [];
    readonly List<GirlText> text = [];
    readonly List<IntroData> introDataList = [];
    readonly List<IntroData> sexyDataList = [];
    readonly Dictionary<string, List<GirlText>> otherText = [];
    bool _lazyLoaded;

    /// <summary>Every ordinary line, once for each timeline.</summary>
    public List<GirlText> Text => Loaded(text);
    public List<IntroData> IntroDataList => Loaded(introDataList);
    public List<IntroData> SexyDataList => Loaded(sexyDataList);

    /// <summary>Remarks by what they are about, such as "idleAny".</summary>
    public Dictionary<string, List<GirlText>> OtherText => Loaded(otherText);

    /// <summary>How many versions of her lines there are; the season picks one.</summary>
    public int TimelineCount => Math.Max(1, _timelinesByColumn.Count);

    [GeneratedRegex(@"^[^\d]*(\d+)")]
    private static partial Regex FirstNumber();

    /// <summary>Reads her lines when somebody first wants to hear her.</summary>
    public void CheckIfLoaded()
    {
        if (_lazyLoaded) return;
        _lazyLoaded = true;
        var sheet = _gamedata?.Load<string>(Name + "Full") ?? _gamedata?.Load<string>(Name);
        if (sheet == null)
        {
            Log.Error($"There was no text sheet for {Name}");
            return;
        }
        var rows = Universe.FromCsv(sheet);
        if (rows.Count == 0) return;
        foreach (var title in rows[0].Skip(4))
            if (title.StartsWith("timeline", StringComparison.OrdinalIgnoreCase) && FirstNumber().Match(title) is { Success: true } number)
                _timelinesByColumn.Add(int.Parse(number.Groups[1].Value, CultureInfo.InvariantCulture));
        if (TimelineCount != 1) Log.Warning($"{Name} had {TimelineCount} time lines!");
        var hasAudio = rows[0].Length > 3 && rows[0][3].Contains("audio", StringComparison.OrdinalIgnoreCase);
        for (var i = 0; i < rows.Count; i++) ReadLine(rows, i, hasAudio);
    }

    /// <summary>The line with that number.</summary>
    public GirlText? GetText(int id) => Text.Find(t => t.ID == id);

    /// <summary>Any line of a kind that fits the level.</summary>
    public GirlText? GetText(TextType type, int level)
    {
        if (type == TextType.Ellipses)
            return new GirlText(OhMy, TextType.Ellipses, new("Oh my...", GirlText.GenerateLocaID("Desdemona", OhMy, -1)));
        return Next(Fitting(type, level));
    }

    List<GirlText> Fitting(TextType type, int level)
    {
        var timeline = GetTimeline();
        // "Sorry" is said dozens of times: its answers are shared with the level beside.
        var (low, high) = type == TextType.Talk && level <= LastSorry ? (level - 1, Math.Max(level, 1)) : (level, level);
        var fitting = Between(low, high);
        // A single reflex would be heard at every tap: the levels above lend another.
        if (type is TextType.Poke or TextType.Gift)
            for (var next = level + 1; fitting.Count == 1 && next <= (int)Girl.LoveLevel.Lover; next++) fitting = Between(level, next);
        return fitting;

        List<GirlText> Between(int from, int to) => Text.FindAll(t => t.IsMatch(type) && t.Timeline == timeline && (t.MinLevel == -1 || (t.MinLevel <= to && from <= t.MaxLevel)));
    }

    public int GetTimeline()
    {
        if (!Universe.PES || TimelineCount < 2 || Girls.TotalUnlockedGirlCount < 3) return 0;
        return Girls.TotalUnlockedGirlCount + TimelineCount - Universe.Girls.Count - 1;
    }

    public static TextType TextTypeFromString(string type, string target)
    {
        if (type.StartsWith("Greet", StringComparison.OrdinalIgnoreCase))
        {
            if (type.EndsWith("Good", StringComparison.OrdinalIgnoreCase)) return TextType.GreetCharacterGood;
            if (type.EndsWith("Bad", StringComparison.OrdinalIgnoreCase)) return TextType.GreetCharacterBad;
        }
        return type switch
        {
            "Talk" when target.Contains("idle", StringComparison.OrdinalIgnoreCase) => TextType.Unknown,
            "Date" => Dates.GetValueOrDefault(target, TextType.MoonlightStroll),
            "Outfit" => Outfits.GetValueOrDefault(target, TextType.AnyOutfit),
            _ => Types.GetValueOrDefault(type, TextType.Unknown),
        };
    }

    public virtual bool IsIntroType(TextType textType) => IntroTypes.Contains(textType);

    /// <returns>Whether the line belongs to a scripted scene and not among the ordinary ones.</returns>
    public virtual bool ParseIntro(GirlText line, List<string[]> rows, int rowIndex)
    {
        if (!IsIntroType(line.Type)) return false;
        AddIntroToList(new IntroData(line, CrushTypes.Contains(line.Type), GetIntroDataFromText(rows[rowIndex])), line.Type);
        return true;
    }

    public virtual void AddIntroToList(IntroData introData, TextType textType) =>
        (textType == TextType.FinaleNSFW ? sexyDataList : introDataList).Add(introData);

    /// <summary>Stage directions stand in the first of these cells that is filled.</summary>
    public static string GetIntroDataFromText(string[] row) =>
        new[] { 7, 5, 4 }.Where(c => row.Length > c && row[c].Length > 0).Select(c => row[c]).FirstOrDefault("");

    void ReadLine(List<string[]> rows, int index, bool hasAudio)
    {
        var row = rows[index];
        if (row.Length < 4 || !int.TryParse(row[2].Split(',')[0], out var id)) return;
        if (id < 0)
        {
            Log.Error($"Text ID {id} was unexpected (expect ID > 0).");
            return;
        }
        var target = row[0];
        var type = TextTypeFromString(row[1], target);
        var plain = new LocalizationContext(row[3], GirlText.GenerateLocaID(Name, id, -1));
        if (type == TextType.Unknown)
        {
            if (!otherText.TryGetValue(target, out var list)) otherText[target] = list = [];
            list.Add(new GirlText(id, type, plain));
        }
        var about = type is TextType.GreetCharacterGood or TextType.GreetCharacterBad ? row[1]["Greet".Length..^(type == TextType.GreetCharacterGood ? 4 : 3)] : "";
        var (least, most) = LevelRange(target);
        for (var t = 0; t < TimelineCount; t++)
        {
            var line = new GirlText(id, type, plain) { TargetGirl = about, Timeline = t };
            if (hasAudio) Record(line, row, id, t);
            if (Name.Equals("rerodivevore", StringComparison.OrdinalIgnoreCase)) Split(line, row, id);
            if (ParseIntro(line, rows, index)) return;
            text.Add(line);
            (line.MinLevel, line.MaxLevel) = (least, most);
        }
    }

    void Record(GirlText line, string[] row, int id, int t)
    {
        if (row.Length <= 4 + t || row[4 + t].Length == 0)
        {
            if (text.Count == 0) return;
            (line.AudioID, line.LocaContext) = (text[^1].AudioID, text[^1].LocaContext);
            return;
        }
        line.AudioID = $"{Name.ToLowerInvariant()}_{row[3]}";
        // Scenes are played in one age only.
        var age = t < _timelinesByColumn.Count && !IsIntroType(line.Type) ? _timelinesByColumn[t] : -1;
        line.LocaContext = new(row[4 + t], GirlText.GenerateLocaID(Name, id, age));
    }

    /// <summary>Two who speak together.</summary>
    void Split(GirlText line, string[] row, int id)
    {
        var recorded = row.Length == 8;
        var (ginger, wasabi) = recorded ? (4, 6) : (3, 5);
        line.LocaContext = new(row[ginger], GirlText.GenerateLocaID("Ginger", id, -1));
        line.AltLocaContext = new(row.Length > wasabi ? row[wasabi] : "", GirlText.GenerateLocaID("Wasabi", id, -1));
        if (recorded) line.AudioID = $"{Name.ToLowerInvariant()}_{row[3]}";
    }

    /// <summary>"1 to 3", "5", "Endless" or a negative number; anything else means any level.</summary>
    static (int, int) LevelRange(string target)
    {
        if (target == "Endless") return (10, int.MaxValue);
        if (target.Length == 6 && target[1..5] == " to " && char.IsAsciiDigit(target[0]) && char.IsAsciiDigit(target[5])) return (target[0] - '0', target[5] - '0');
        if (target.Length == 1 && char.IsAsciiDigit(target[0])) return (target[0] - '0', target[0] - '0');
        return target.StartsWith('-') && int.TryParse(target, out var number) ? (number, number) : (-1, -1);
    }

    private protected T Loaded<T>(T list)
    {
        CheckIfLoaded();
        return list;
    }
}
