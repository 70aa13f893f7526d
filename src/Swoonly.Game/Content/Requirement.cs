namespace Swoonly.Game;

/// <summary>One live condition: a text, a target, how far along it is, and whether it is met right now.</summary>
public sealed partial class Requirement
{
    public delegate bool UpdateRequirementDelegate();
    public delegate double CurrentValueDelegate();

    readonly int giftCount;
    readonly int dateCount;
    readonly Girl? girl;
    string requirementText;
    string requirementAdditionalText = "";
    int lastValue = -1;
    bool dirty = true;

    Requirement(string text, UpdateRequirementDelegate isMet, CurrentValueDelegate current, double target, RequirementType type, Girl? girl = null, int gifts = 0, int dates = 0)
    {
        requirementText = text;
        UpdateRequirement = isMet;
        GetCurrentValue = current;
        TargetValue = target;
        Type = type;
        this.girl = girl;
        giftCount = gifts;
        dateCount = dates;
    }

    /// <summary>Place among the level's requirements besides hearts: the slot of the girl's counters.</summary>
    public int Index { get; set; }
    public GiftModel? Gift { get; set; }
    public DateType Date { get; set; }
    public int Count { get; set; }
    public UpdateRequirementDelegate UpdateRequirement { get; }
    public CurrentValueDelegate GetCurrentValue { get; }
    public double TargetValue { get; }
    public RequirementType Type { get; }

    /// <summary>The title of a job's level.</summary>
    public string AdditionalText => Type == RequirementType.Job ? requirementAdditionalText : "";

    /// <summary>Whether the text must be made again.</summary>
    public bool Dirty
    {
        get => dirty || (girl != null && Counter is { } counter && counter != lastValue);
        set => dirty = value;
    }

    public string Text
    {
        get
        {
            dirty = false;
            return Type switch
            {
                RequirementType.Gift when giftCount == 1 && IsSecretive && girl!.GiftCount[Index] == 0 => UnknownGift,
                RequirementType.Gift or RequirementType.FakeGift when giftCount >= 2 => GiftText(),
                RequirementType.Date when dateCount >= 2 => Counted(girl!.DateCount[Index], dateCount, IsSecretive ? Translations.UnknownDate : null),
                _ => requirementText,
            };
        }
    }

    public override string ToString() => requirementText;

    /// <summary>The picture and album slot of a date.</summary>
    public static int IndexFromDateType(DateType dateType) => dateType switch
    {
        DateType.Sightseeing => 2,
        DateType.MovieTheater => 1,
        DateType.Beach => 3,
        _ => 0,
    };

    static string UnknownGift => Translations.GetTranslation("the_rest_hardcoded_gift", "Unknown Gift");

    /// <summary>Esper never says what she wants before she got the first one.</summary>
    bool IsSecretive => girl?.GirlName == Balance.GirlName.Esper && !Universe.PES;

    /// <summary>Whatever Riraz orders is coffee to her, except a donut.</summary>
    internal bool IsCoffee => girl?.GirlName == Balance.GirlName.Riraz && Gift != null && Gift.Name != "Donut";

    /// <summary>Nobody knows yet which gift or date is meant.</summary>
    public bool IsSecret => IsSecretive && Counter == 0;

    int? Counter => Type switch
    {
        RequirementType.FakeGift => girl!.GiftCount[1],
        RequirementType.Gift => girl!.GiftCount[Index],
        RequirementType.Date => girl!.DateCount[Index],
        _ => null,
    };

    string GiftText()
    {
        if (Type == RequirementType.FakeGift) Index = 1;
        if (IsCoffee) requirementText = Translations.Coffee;
        return Counted(girl!.GiftCount[Index], giftCount, IsSecretive ? UnknownGift : null);
    }

    string Counted(int count, int needed, string? secret)
    {
        lastValue = count;
        var have = Math.Min(needed, count);
        if (secret != null && have == 0) return string.Create(Translations.CultureContext, $"0/{needed:n0} {secret}");
        var gap = needed >= 1000 ? '\n' : ' ';
        return string.Create(Translations.CultureContext, $"{have:n0}/{needed:n0}{gap}{requirementText}");
    }
}
