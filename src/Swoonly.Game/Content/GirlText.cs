namespace Swoonly.Game;

public partial class GirlModel
{
    /// <summary>One line of dialogue.</summary>
    public sealed class GirlText(int id, TextType type, LocalizationContext locaContext)
    {
        /// <summary>−1: any level.</summary>
        public int MinLevel { get; set; } = -1;
        public int MaxLevel { get; set; } = -1;
        public TextType Type { get; } = type;
        public int ID { get; } = id;
        public LocalizationContext LocaContext { get; set; } = locaContext;
        public string AudioID { get; set; } = "";

        /// <summary>What the second speaker says.</summary>
        public LocalizationContext? AltLocaContext { get; set; }

        /// <summary>The girl a greeting refers to.</summary>
        public string TargetGirl { get; set; } = "";
        public int Timeline { get; set; }

        public bool IsMatch(TextType type) => Type == type;

        public override string ToString() => $"{ID} {LocaContext.English}";

        public static string GenerateLocaID(string girlName, int textID, int timelineID)
        {
            var name = girlName.ToLowerInvariant();
            var key = $"{name}_{textID}";
            // The twins once swapped their first words, and every translation followed.
            if (key == "karma_0") key = "sutra_4";
            if (Girl.IsFormerPhoneFlingGirl(Utilities.GirlFromString(girlName))) key = key.Replace(name, name + "full", StringComparison.Ordinal);
            return timelineID == -1 ? key : key.Replace("_", $"_{timelineID}_", StringComparison.Ordinal);
        }
    }

    /// <summary>One line of a scripted scene.</summary>
    public sealed class IntroData(GirlText line, bool isDozod, string data)
    {
        /// <summary>Comes with the stamp.</summary>
        public bool isDozod { get; } = isDozod;
        public int ID { get; } = line.ID;
        public string English { get; } = line.LocaContext.English;

        /// <summary>Stage directions.</summary>
        public string Data { get; } = data;
        public bool Playable { get; set; } = true;
        public bool DisplayOptions { get; set; }
        public GirlText GirlText { get; } = line;
    }
}

/// <summary>The guide, whose endings are scripts of their own.</summary>
public sealed class VEzaraModel(Bundle? gamedata, Universe.UniverseData universe, IReadOnlyList<string[]> rows) : GirlModel(gamedata, universe, rows)
{
    readonly List<IntroData> _outroIntro = [];
    readonly List<IntroData> _sacrificeYourselfIntro = [];
    readonly List<IntroData> _sacrificeVEzaraIntro = [];

    public List<IntroData> OutroIntro => Loaded(_outroIntro);
    public List<IntroData> SacrificeYourselfIntro => Loaded(_sacrificeYourselfIntro);
    public List<IntroData> SacrificeVEzaraIntro => Loaded(_sacrificeVEzaraIntro);

    public override void AddIntroToList(IntroData introData, TextType textType)
    {
        switch (textType)
        {
            case TextType.SacrificeYourself or TextType.SacrificeYourselfDozod: _sacrificeYourselfIntro.Add(introData); break;
            case TextType.SacrificeVEzara or TextType.SacrificeVEzaraDozod: _sacrificeVEzaraIntro.Add(introData); break;
            case TextType.Outro: _outroIntro.Add(introData); break;
            default: base.AddIntroToList(introData, textType); break;
        }
    }
}
