namespace Swoonly.Game;

/// <summary>How the date went.</summary>
public sealed class DateEndPopup : Component
{
    public DialogueManager? DialogueManager { get; set; }
    public Text? RankText { get; set; }
    public Text? AffectionText { get; set; }

    /// <summary>Her face says how it was before anybody has read it.</summary>
    public Image? Face { get; set; }
    public SceneObject? Seal { get; set; }
    public Text? Letter { get; set; }
    public SceneObject? Hearts { get; set; }

    protected override void OnEnabled()
    {
        if (DialogueManager is not { } date) return;
        var grade = GradeOf(date.CurrentMood, date.MaxMood);
        Letter?.Value = grade;
        Face?.Sprite = Assets.Find<Sprite>($"Vedova {(grade is "S" or "A" ? "likesyouLOTS" : grade is "B" or "C" ? "happy" : "harrassed")} own icon");
        Run(Award(5 * date.CurrentMood / Math.Max(1, date.MaxMood)));
        RankText?.Value = Translations.Format("text_date_rank", "Date Rank: {0}", grade);
        AffectionText?.Value = DialogueManager.MaxAffection > 0
            ? Translations.Format("text_date_affection", "Affection Earned: {0}", Translations.Number(date.Affection))
            : Translations.Format("text_date_full", "{0} couldn't possibly feel more affection for you!", Translations.TranslateGirlName(date.GirlName));
    }

    /// <summary>One heart after the other; then the seal comes down on the page.</summary>
    IEnumerator Award(int hearts)
    {
        const float first = 0.35f;
        const float next = 0.22f;
        const float fall = 0.2f;
        Seal?.Scale = Vector2.Zero;
        yield return Wait.Seconds(first);
        foreach (var heart in Hearts?.Children.Take(hearts) ?? [])
        {
            heart.Get<Image>()?.Sprite = Assets.Find<Sprite>("heart");
            heart.Get<HeartBump>()?.Play();
            // The game's own sounds are away with the game.
            DialogueManager?.Object.Get<UISounds>()?.Play(Audio.GetAudioClip(Audio.AudioFile.Hearts));
            yield return Wait.Seconds(next);
        }
        for (var time = 0f; time < fall; time += Time.Delta)
        {
            Seal?.Scale = new(2.2f - 1.2f * time / fall);
            yield return null;
        }
        Seal?.Scale = Vector2.One;
    }

    public void OnExit() => DialogueManager!.Leave();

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
