namespace Swoonly.Game;

/// <summary>The profile page.</summary>
public sealed partial class Skills
{
    static readonly double[] IncomeSteps = [1000, 50000, 1000000, 50000000, 1000000000];

    // Before each line of the summary: pictures that palette.xml numbers.
    static readonly int[] SummaryIcons = [8, 2, 9, 10, 11, 3];

    public Button? MaleButton { get; set; }
    public Button? FemaleButton { get; set; }
    public List<Sprite> SkillBackgrounds { get; set; } = [];
    public Image? skillBackground { get; set; }

    protected override void OnStart()
    {
        skillInstance = this;
        MaleButton?.Clicked.Add(() => UpdateGender(false));
        FemaleButton?.Clicked.Add(() => UpdateGender(true));
        UpdateGender(Gender);
        Object.Find<Button>("View Stats")?.Clicked.Add(ToggleSummary);
        Object.Write("Summary Popup/Summary", Summary);
        Object.Write("Reset/Bonus Multiplier", static () => ResetPage.CurrentBoost);
        Object.Write("Reset/Reset Text", static () => ResetPage.NextBoost);
        Object.Write("Speed Boost/Text", static () => $"x{GameState.PurchasedMultiplier}");
    }

    protected override void OnDestroyed()
    {
        if (skillInstance == this) skillInstance = null;
    }

    protected override void OnEnabled()
    {
        UpdatePlushies();
        InitCustomizationPage(0);
    }

    protected override void OnFrame()
    {
        if (skillBackground != null && SkillBackgrounds.Count > 0)
            skillBackground.Sprite = SkillBackgrounds[Step(IncomeSteps, PlayerResources.TotalIncome) is var i && i < SkillBackgrounds.Count ? i : 0];
        if (SkillLevel.AsSpan().SequenceEqual(CachedSkillLevels)) return;
        StoreState();
        UpdateGender(Gender);
    }

    void ToggleSummary()
    {
        if (Object.Find("Summary Popup") is not { } summary) return;
        summary.Active = !summary.Active;
        Object.Find("View Stats")?.GetBelow<Text>().Write(() => summary.Active ? Translations.GetTranslation("text_stats_hide", "Hide Stats") : Translations.GetTranslation("text_stats_view", "View Stats"));
    }

    public void UpdateGender(bool gender)
    {
        Gender = gender;
        UpdateAvatar();
        ShowGender();
        if (PlayerPrefs.GetInt(GenderKey, ignorePes: true) == 1 != gender) GameState.currentState?.QueueSave();
        Utilities.PlaySound(Audio.AudioFile.Select);
    }

    void ShowGender()
    {
        MaleButton?.Interactable = Gender;
        FemaleButton?.Interactable = !Gender;
    }

    public void UpdateAvatar()
    {
        hatSelection = InWardrobe(hatSelection, HatCustomization);
        hairSelection = InWardrobe(hairSelection, HairCustomization);
        You.Wear(Look, Outfit);
        ListenerList.Living(ref lookChanged)?.Invoke();
    }

    static string Summary()
    {
        var gifts = PlayerResources.GiftCount == int.MaxValue ? Translations.GetTranslation("stats_too_many", "Way too many!") : Short(PlayerResources.GiftCount);
        string[] lines =
        [
            $"{Translations.statsTransTime} {FreeTime.TimeSlots + FreeTime.PurchasedTime - FreeTime.VEzaraBlocks}",
            $"{Translations.statsTransMoney} {Short(Math.Max(0, PlayerResources.TotalIncome))}",
            $"{Translations.statsTransGirls} {Girls.TotalUnlockedGirlCount}",
            $"{Translations.statsTransDates} {Short(PlayerResources.DateCount)}",
            $"{Translations.statsTransGifts} {gifts}",
            $"{Translations.statsTransHearts} {Short(PlayerResources.HeartCount)}",
        ];
        return string.Join('\n', lines.Zip(SummaryIcons, static (line, icon) => $"<sprite={icon}>  {line}"));
    }

    static string Short(double number) => NumberFormatter.ToPrefixedNumber(number, shortHand: true);

    static int Step<T>(T[] steps, T value) where T : IComparable<T> => steps.Count(s => value.CompareTo(s) >= 0);

    /// <summary>Saves travel: a newer game may have had more to wear.</summary>
    static int InWardrobe(int selection, List<Sprite> wardrobe) => selection < wardrobe.Count ? selection : wardrobe.Count > 0 ? 0 : -1;
}
