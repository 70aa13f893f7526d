namespace Swoonly.Game;

/// <summary>How the date went.</summary>
public sealed class DateEndPopup : Component
{
    public DialogueManager? DialogueManager { get; set; }
    public Text? RankText { get; set; }
    public Text? AffectionText { get; set; }

    protected override void OnEnabled()
    {
        if (DialogueManager is not { } date) return;
        if (RankText != null) RankText.Value = Translations.Format("text_date_rank", "Date Rank: {0}", GradeOf(date.CurrentMood, date.MaxMood));
        if (AffectionText != null)
            AffectionText.Value = DialogueManager.MaxAffection > 0
                ? string.Format(CultureInfo.InvariantCulture, "Affection Earned: {0:N0}", date.Affection)
                : $"{date.GirlName} couldn't possibly feel more affection for you!";
    }

    public void OnExit() => Run(DialogueManager!.LoadReturnScene());

    internal static string GradeOf(int mood, int best)
    {
        var quarter = best / 4;
        if (mood >= best) return "S";
        if (mood > 3 * quarter) return "A";
        if (mood > 2 * quarter) return "B";
        if (mood > quarter) return "C";
        return mood < 1 ? "F" : "D";
    }
}
