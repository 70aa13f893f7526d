namespace Swoonly.Game;

/// <summary>The four eras of a time-warp season. New levels of affection bring crystals, and crystals open the next era.</summary>
public sealed partial class TimeWarp : Component
{
    const string Completed = "GameStateTimelineComplete";

    /// <summary>How much faster an era is than the first one.</summary>
    static readonly int[] s_multipliers = [1, 2, 5, 10];

    bool isTimewarpComplete;

    public enum TimelineState { Active, Complete, Locked }

    /// <summary>What the way out of an era costs.</summary>
    public static int[] CrystalsPerLevel { get; } = [7, 7, 11, 20];

    public ScrollView? ScrollRect { get; set; }

    /// <summary>One row for each era, the first one on top.</summary>
    public SceneObject? ContentPanel { get; set; }

    public Image? TimelineImage { get; set; }
    public Text? CurrentTimeline { get; set; }
    public Text? Inventory { get; set; }

    static int Era => GameState.Timeline.Value;
    static int Crystals => GameState.currentState?.TimeCrystals ?? 0;

    public static int GetMultiplier()
    {
        if (Era >= 0 && Era < s_multipliers.Length) return s_multipliers[Era];
        Log.Error("Unexpected timeline");
        return 1;
    }

    /// <summary>The guide explains it once in a season. The crystal that she talks about may have come with congratulations.</summary>
    public static void ShowTutorial(string tutorialKey)
    {
        var seen = "timewarpSeenTutorial" + tutorialKey;
        if (!PlayerPrefs.HasKey(seen)) GameState.currentState?.Run(ExplainInTurn());

        IEnumerator ExplainInTurn()
        {
            yield return Turn.Of(Speaker.Lesson);
            if (PlayerPrefs.HasKey(seen)) yield break;
            PlayerPrefs.SetInt(seen, 1);
            GameState.GetIntroScreen()?.StartPesTutorialWithCustomFlags(tutorialKey);
        }
    }

    internal static void StoreCrystals(int count) => PlayerPrefs.SetInt("GameStateTimeCrystalCount", count);

    protected override void OnStart()
    {
        isTimewarpComplete = PlayerPrefs.GetInt(Completed) == 1;
        ShowTutorial("Reset");
        foreach (var (i, row) in (ContentPanel?.Children ?? []).Index())
        {
            var next = i + 1;
            row.Find<Button>("Button").Rebind(next < CrystalsPerLevel.Length ? () => SwitchTimeline(next) : Complete);
        }
        UpdateUI();
    }

    protected override void OnEnabled() => Translations.CurrentLanguage.Follow(ShowIn);
    protected override void OnDisabled() => Translations.CurrentLanguage.RemoveLateListener(ShowIn);

    void ShowIn(int language) => UpdateUI();

    void Complete()
    {
        isTimewarpComplete = true;
        PlayerPrefs.SetInt(Completed, 1);
        GameState.currentState?.QueueSave();
        UpdateUI();
        ShowTutorial("Complete");
    }
}
