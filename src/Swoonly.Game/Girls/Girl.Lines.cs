namespace Swoonly.Game;

/// <summary>What she says, and the face she makes.</summary>
public sealed partial class Girl
{
    static readonly SpriteType[] s_goodSpriteTypes = [SpriteType.Neutral, SpriteType.Happy, SpriteType.LikesYou, SpriteType.LikesYouLots];

    /// <summary>Her face by level, when she has what she wants and when not.</summary>
    static readonly (SpriteType Met, SpriteType NotMet)[] Moods =
    [
        (SpriteType.Scenario, SpriteType.Scenario), (SpriteType.Neutral, SpriteType.Mad), (SpriteType.LikesYou, SpriteType.Neutral), (SpriteType.LikesYou, SpriteType.Neutral), (SpriteType.Happy, SpriteType.Neutral),
        (SpriteType.Happy, SpriteType.LikesYou), (SpriteType.Tickled, SpriteType.Happy), (SpriteType.LikesYouLots, SpriteType.LikesYouLots), (SpriteType.LikesYouLots, SpriteType.LikesYouLots), (SpriteType.LikesYouLots, SpriteType.LikesYouLots),
    ];

    /// <summary>They have nothing of their own to say about an animated outfit.</summary>
    static readonly Balance.GirlName[] WithoutWordsForMoving =
    [
        Balance.GirlName.Doz, Balance.GirlName.Bonnibel, Balance.GirlName.Zerad, Balance.GirlName.Vaviduvev, Balance.GirlName.Revuvi, Balance.GirlName.Vedova, Balance.GirlName.Tessa,
        Balance.GirlName.Juliet, Balance.GirlName.Renee, Balance.GirlName.Mallory, Balance.GirlName.Shelly,
    ];

    const string LastGreetings = "LastGreetings";

    /// <summary>More than one hears in a day.</summary>
    const int GreetingsKept = 40;

    bool hasGreeted;
    LocalizationContext? lastWords;

    public SpriteType CurrentSpriteType { get; private set; }

    /// <summary>Mallory catches a cold halfway.</summary>
    bool IsSick => GirlName == Balance.GirlName.Mallory && Love is >= 6 and <= 8 && !Universe.PES;

    public void SetSpriteType(SpriteType type)
    {
        if (type == SpriteType.LikesYouLots) GameState.GetGirlScreen()?.ResetLoveAnimation();
        CurrentSpriteType = Universe.PES && type == SpriteType.Scenario ? SpriteType.Mad : type;
    }

    public void SetRandomGoodSpriteType() => SetSpriteType(s_goodSpriteTypes[Chance.Range(0, s_goodSpriteTypes.Length)]);

    public void FinishDate()
    {
        SetRandomGoodSpriteType();
        if (CurrentSpriteType == SpriteType.LikesYouLots) SetSpriteType(SpriteType.LikesYou);
    }

    public LocalizationContext Poke()
    {
        SetSpriteType(Universe.PES ? SpriteType.Tickled : IsSick ? SpriteType.Sick : Love switch { 0 => IsInHospital ? SpriteType.Harrassed : SpriteType.Scenario, <= 2 => SpriteType.Mad, 3 => SpriteType.Harrassed, _ => SpriteType.Tickled });
        return Say(Line(GirlModel.TextType.Poke), "Poke", 0.5f);
    }

    /// <summary>How she looks at him while he talks and gives, on the way to love.</summary>
    SpriteType UsualFace => Love switch { <= 2 => SpriteType.Mad, <= 4 => SpriteType.Neutral, <= 6 => SpriteType.Happy, _ => SpriteType.LikesYou };

    public LocalizationContext Talk()
    {
        SetSpriteType(IsSick ? SpriteType.Sick : Love switch
        {
            0 when !IsInHospital => SpriteType.Scenario,
            < (int)LoveLevel.Lover => UsualFace,
            _ => Clothing != 0 ? SpriteType.LikesYou : SpriteType.Happy,
        });
        return Say(Line(GirlModel.TextType.Talk), "Talk");
    }

    /// <summary>At home her last words are still in the air.</summary>
    public LocalizationContext Date()
    {
        var line = lastWords ?? Say(LineOn(date), "Date");
        lastWords = null;
        return line;
    }

    /// <summary>What she says while they are there. Who has only one line for it says it once; in a season she may have none.</summary>
    /// <param name="place">The kind of date.</param>
    /// <param name="act">How far it is.</param>
    /// <param name="last">What she said before.</param>
    internal LocalizationContext? Remark(Requirement.DateType place, int act, LocalizationContext? last) =>
        LineOn(place) is { } line && line.LocaContext != last ? lastWords = Say(line, "Date", face: PoseOn(place).Faces[act]) : null;

    GirlModel.GirlText? LineOn(Requirement.DateType place) => Line(place switch
    {
        Requirement.DateType.MoonlightStroll => GirlModel.TextType.MoonlightStroll,
        Requirement.DateType.Beach => GirlModel.TextType.Beach,
        Requirement.DateType.MovieTheater => GirlModel.TextType.MovieTheater,
        _ => GirlModel.TextType.Sightseeing,
    });

    public LocalizationContext Gift()
    {
        var (gotGift, fakeDone) = CountGift();
        if (!Universe.PES && SpecialGift() is var (mood, number))
        {
            SetSpriteType(mood);
            return Say(Data.GetText(number), "Gift");
        }
        if (IsLover) SetRandomGoodSpriteType();
        else SetSpriteType(UsualFace);
        var kind = GirlModel.TextType.Gift;
        if (GirlName == Balance.GirlName.Desdemona && !Universe.PES)
            kind = fakeDone ? GirlModel.TextType.GiftFail : !IsLover && !gotGift ? GirlModel.TextType.Ellipses : kind;
        return Say(Line(kind), "Gift");
    }

    /// <summary>Some gifts have an answer of their own.</summary>
    (SpriteType Mood, int Line)? SpecialGift() => (GirlName, gift?.Name) switch
    {
        (Balance.GirlName.Nova, "Potion") => (SpriteType.Happy, 70),
        (Balance.GirlName.Mallory, "Baby Chick") => (SpriteType.Happy, Chance.Range(0f, 1f) > 0.5f ? 68 : 70),
        (Balance.GirlName.Mallory, "Medicine") => (SpriteType.Happy, 73),
        (Balance.GirlName.Dodizez, "Apple") when !IsLover => (SpriteType.Furious, 47),
        (Balance.GirlName.Dodizez, "Magnet") when !IsLover => (SpriteType.Furious, 74),
        _ => null,
    };

    /// <summary>A new outfit.</summary>
    public LocalizationContext Gift(Requirement.OutfitType outfit)
    {
        OwnOutfit(outfit);
        SetSpriteType(SpriteType.Happy);
        var line = Line(outfit switch
        {
            Requirement.OutfitType.Animated when WithoutWordsForMoving.Contains(GirlName) => GirlModel.TextType.AnyOutfit,
            Requirement.OutfitType.Valentine when Line(GirlModel.TextType.Valentine) == null => GirlModel.TextType.Unique,
            Requirement.OutfitType.DeluxeWedding or Requirement.OutfitType.DiamondRing => GirlModel.TextType.Wedding,
            Requirement.OutfitType.Valentine => GirlModel.TextType.Valentine,
            Requirement.OutfitType.Bunny => GirlModel.TextType.Bunny,
            Requirement.OutfitType.Fantasy => GirlModel.TextType.Fantasy,
            Requirement.OutfitType.Christmas => GirlModel.TextType.Xmas,
            Requirement.OutfitType.SchoolUniform => GirlModel.TextType.Seifuku,
            Requirement.OutfitType.BathingSuit => GirlModel.TextType.BathingSuit,
            Requirement.OutfitType.Unique or Requirement.OutfitType.Animated => GirlModel.TextType.Unique,
            _ => GirlModel.TextType.AnyOutfit,
        });
        return Say(line ?? Line(GirlModel.TextType.AnyOutfit) ?? Line(GirlModel.TextType.Gift), "GiftOutfit");
    }

    public LocalizationContext Greeting()
    {
        var met = MeetsRequirements();
        SetSpriteType(IsSick ? met ? SpriteType.Happy : SpriteType.Sick : Mood(met));
        // Whoever was left on the screen is there again at the next start, and has thought of something new.
        var said = PlayerPrefs.GetString(LastGreetings).Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (!hasGreeted) Data.Recall(said);
        var line = IdleRemark() ?? AboutTheLastGirl() ?? AfterZerad() ?? Line(GirlModel.TextType.Greet);
        hasGreeted = true;
        if (line?.LocaContext.Id is { } id) PlayerPrefs.SetString(LastGreetings, string.Join(',', said.Where(s => s != id).TakeLast(GreetingsKept - 1).Append(id)));
        return Say(line, "Greeting", 0.5f);
    }

    /// <summary>What somebody writes who has left.</summary>
    public string Card() => Line(GirlModel.TextType.Greet)?.LocaContext.GetText() ?? "";

    /// <summary>The line with which she offers the next level.</summary>
    public bool GetText(out LocalizationContext interactionText, out string buttonText, out string voiceoverId)
    {
        var met = MeetsRequirements();
        SetSpriteType(Mood(met));
        (interactionText, buttonText, voiceoverId) = (new("", ""), "...", "");
        if (!met || Hearts < HeartRequirement) return false;
        var level = Math.Min(Love, (int)LoveLevel.Girlfriend);
        var line = Data.GetText(DisplayFollowUp ? GirlModel.TextType.LevelText2 : GirlModel.TextType.LevelText1, level);
        voiceoverId = $"{GirlName.ToLowerFriendlyString()}_{line?.ID ?? 0}";
        interactionText = Say(line, "GetText", 0.5f);
        return true;
    }

    /// <summary>Two friends share one row, and each has something to say about it.</summary>
    internal (string Ginger, string Wasabi) BothSay(LocalizationContext line)
    {
        var text = line.GetText();
        return int.TryParse(line.Id.Split('_').ElementAtOrDefault(1), out var id) && Data.GetText(id) is { } said
            ? (Translations.GetTranslation($"ginger_{id}", text), said.AltLocaContext is { } other ? Translations.GetTranslation($"wasabi_{id}", other.English) : "")
            : (text, "");
    }

    internal string InOneBubble(LocalizationContext line) => !AreTwo ? line.GetText() : BothSay(line) is var (ginger, wasabi) ? $"{ginger}\n{wasabi}" : "";

    public LocalizationContext GetDialogueTranslationAndPlay(GirlModel.GirlText? text, Balance.GirlName girlName, string type, float delay, Voiceover.BundleType bundleType, string? face = null)
    {
        if (text == null)
        {
            Utilities.SendAnalytic(Utilities.AnalyticType.Exception, $"{type} for {girlName} was null.");
            text = new GirlModel.GirlText(0, GirlModel.TextType.Unknown, new("Unknown text...", "unknown_loca_id"));
        }
        var id = text.AudioID.Length > 0 ? text.AudioID : $"{girlName.ToLowerFriendlyString()}_{text.ID}";
        // A date may end, or the language change, while the player looks at another page.
        if (bundleType != Voiceover.BundleType.Girl || Girls.IsOpen)
            Voiceover.Play(girlName, bundleType, id, delay, text.LocaContext.GetText(), face ?? SpriteTypeToName(CurrentSpriteType));
        return text.LocaContext;
    }

    GirlModel.GirlText? Line(GirlModel.TextType kind) => Data.GetText(kind, Love);
    SpriteType Mood(bool met) => met ? Moods[Love].Met : Moods[Love].NotMet;
    LocalizationContext Say(GirlModel.GirlText? line, string type, float delay = 0.2f, string? face = null) =>
        GetDialogueTranslationAndPlay(line, GirlName, type + Love, delay, Voiceover.BundleType.Girl, face);

    GirlModel.GirlText? AboutTheLastGirl()
    {
        if (LastGirl == Balance.GirlName.Unknown) return null;
        if (!IsLover && !hasGreeted) return null;
        var kind = IsLover ? GirlModel.TextType.GreetCharacterGood : GirlModel.TextType.GreetCharacterBad;
        return Data.NextNews(Data.Text.FindAll(t => t.Type == kind && t.TargetGirl == LastGirl.ToFriendlyString()), Love);
    }

    GirlModel.GirlText? IdleRemark()
    {
        if (!IsChatty || LastGirl is Balance.GirlName.Unknown or Balance.GirlName.Zerad) return null;
        var remarks = Data.OtherText.GetValueOrDefault($"idle{LastGirl.ToFriendlyString()}Talk") ?? Data.OtherText.GetValueOrDefault("idleAny");
        return remarks == null ? null : Data.NextNews(remarks, Love);
    }

    GirlModel.GirlText? AfterZerad() => LastGirl == Balance.GirlName.Zerad && GirlName != Balance.GirlName.Zerad && IsChatty ? Line(GirlModel.TextType.Zerad) : null;

    /// <summary>Every other time, once she no longer hates the player.</summary>
    bool IsChatty => Love >= (int)LoveLevel.Frenemy && Chance.Range(0f, 1f) >= 0.5f;
}
