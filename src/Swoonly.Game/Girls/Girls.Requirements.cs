namespace Swoonly.Game;

/// <summary>What she wants before the next level.</summary>
public sealed partial class Girls
{
    static readonly Dictionary<Requirement.RequirementType, string> Icons = new()
    {
        [Requirement.RequirementType.Skill] = "stats", [Requirement.RequirementType.Affection] = "stats", [Requirement.RequirementType.Money] = "money", [Requirement.RequirementType.Job] = "jobs",
        [Requirement.RequirementType.Hobby] = "hobbies", [Requirement.RequirementType.Heart] = "heart", [Requirement.RequirementType.Achievement] = "trophy", [Requirement.RequirementType.Diamond] = "diamond",
        [Requirement.RequirementType.Prestige] = "reset", [Requirement.RequirementType.PrestigeConsume] = "reset", [Requirement.RequirementType.Album] = "album", [Requirement.RequirementType.TotalDates] = "date",
        [Requirement.RequirementType.TotalGifts] = "gift", [Requirement.RequirementType.GirlsAtLover] = "lover", [Requirement.RequirementType.GirlLevel] = "lover", [Requirement.RequirementType.MoneyConsume] = "money",
    };

    const int ReportedRows = 4;

    /// <summary>For two lines, and for three.</summary>
    const float WishHeight = 84, TallWishHeight = 118;

    /// <summary>By how much a third line must make letters larger.</summary>
    const float WorthALine = 4;

    long lastHeartRequirement = -1;
    bool wasMetOrLost;

    /// <summary>Row 0 is for hearts.</summary>
    public List<SceneObject> Requirements { get; set; } = [];

    public void UpdateRequirements(Girl girl)
    {
        UpdateSpeedRequirements();
        Object.Get<DateDlcDisplay>()?.UpdateState(girl);
        if (Object.Find("Girl Information/Requirements") is not { IsShown: true } card || Requirements.Count == 0) return;
        // It speaks of the next level, and there is none.
        card.Show("Heading", !girl.IsLover);
        if (girl.IsLover) ShowLover();
        else ShowNeeds(girl);
        OfferChat(girl);
        if (wasMetOrLost && girl == PreviousGirl) ReportProgress(girl);
        wasMetOrLost = false;
    }

    /// <summary>Only while she stays on the screen: looking at somebody else is no progress.</summary>
    static void ReportProgress(Girl girl)
    {
        // The wishes of her last level are behind her.
        var rows = girl.IsLover ? [] : girl.CachedLevel?.Requirements ?? [];
        AnalyticsManager.OnGirlProgress(girl.Data.Id, girl.Love, Universe.CurrentUniverseId, [.. rows.Take(ReportedRows).Select((row, i) =>
            new AnalyticsManager.GirlRequirement((int)row.Kind, row.Id, row.Quantity, i == 0 ? girl.Hearts : Saturated(girl.Requirements[i - 1].GetCurrentValue())))]);
        AnalyticsManager.TrackPlayerState();
    }

    void ShowLover()
    {
        wasMetOrLost |= lastHeartRequirement != long.MaxValue;
        lastHeartRequirement = long.MaxValue;
        SetRow(0, static () => Translations.GetTranslation("everything_else_7_0", "You did it!"), Assets.Find<Sprite>("heart"));
        ShowMet(0, true, 1);
        for (var i = 1; i < Requirements.Count; i++) Requirements[i].Active = false;
    }

    void ShowNeeds(Girl girl)
    {
        var needed = girl.HeartRequirement;
        if (lastHeartRequirement != needed)
        {
            SetRow(0, () => Translations.Number(needed), Assets.Find<Sprite>("heart"));
            lastHeartRequirement = needed;
        }
        ShowMet(0, girl.Hearts >= needed, girl.Hearts / (float)Math.Max(1, needed));
        ShowWishes(girl);
    }

    void ShowWishes(Girl girl)
    {
        var list = girl.Wishes;
        var count = Math.Min(list.Length, Requirements.Count - 1);
        for (var i = 0; i < count; i++)
        {
            var wish = list[i];
            if (wish.Dirty || !Requirements[i + 1].Active)
            {
                // Reading it means that the row is up to date.
                var text = wish.Text;
                SetRow(i + 1, () => text, GetRequirementSprite(wish));
            }
            var isMet = wish.UpdateRequirement();
            wasMetOrLost |= Requirements[i + 1].Find("Requirement Check") is { } check && check.Active != isMet;
            Requirements[i + 1].Write("Progress", isMet ? "" : wish.AdditionalText);
            ShowMet(i + 1, isMet, wish.TargetValue > 0 ? (float)(wish.GetCurrentValue() / wish.TargetValue) : 0);
        }
        for (var i = count + 1; i < Requirements.Count; i++) Requirements[i].Active = false;
    }

    void SetRow(int index, Func<string> text, Sprite? icon)
    {
        var row = Requirements[index];
        row.Active = true;
        row.Write("Requirement", text);
        GiveRoom(row);
        row.Find<Image>("Requirement Icon")?.Sprite = icon;
    }

    /// <summary>A long title with its job below it is written as large as the other wishes.</summary>
    static void GiveRoom(SceneObject row)
    {
        row.Height = WishHeight;
        if (row.Find<Text>("Requirement") is not { } wish || wish.ShownSize is var size && size + WorthALine > wish.MaxSize) return;
        row.Height = TallWishHeight;
        if (wish.ShownSize < size + WorthALine) row.Height = WishHeight;
    }

    void ShowMet(int index, bool isMet, float part)
    {
        Requirements[index].Show("Requirement Check", isMet);
        UpdateRequirementFill(index, isMet ? 1 : part);
    }

    public void UpdateRequirementFill(int index, float fillAmount)
    {
        if (index < Requirements.Count) Requirements[index].Find<RequirementFill>("Wheel")?.SetTarget(Math.Clamp(fillAmount, 0, 1));
    }

    public Sprite? GetRequirementSprite(Requirement requirement)
    {
        if (requirement.IsSecret) return Assets.Find<Sprite>("secret");
        if (requirement.IsCoffee) return Assets.Find<Sprite>("coffee");
        switch (requirement.Type)
        {
            case Requirement.RequirementType.Gift or Requirement.RequirementType.FakeGift: return requirement.Gift?.GetSprite(CurrentGirl?.GirlName ?? Balance.GirlName.Unknown);
            case Requirement.RequirementType.Date: return Universe.Dates.Values.FirstOrDefault(d => d.DateType == requirement.Date)?.Icon;
            default: return Assets.Find<Sprite>(Icons.GetValueOrDefault(requirement.Type, "time-block"));
        }
    }
}
