namespace Swoonly.Game;

/// <summary>One player on the leaderboard.</summary>
public sealed class LeaderboardEntry : Component
{
    bool _bold;

    public Text? RankText { get; set; }
    public Text? NameText { get; set; }
    public Text? TimeText { get; set; }
    public Text? MoneyText { get; set; }

    public bool Bold { get => _bold; set => SetBold(value); }

    /// <summary>The face behind the row.</summary>
    public bool Highlight
    {
        get => Object.Get<Image>()?.Enabled ?? false;
        set
        {
            Object.Get<Image>()?.Enabled = value;
        }
    }

    public void SetBold(bool value)
    {
        if (_bold == value) return;
        _bold = value;
        foreach (var text in new[] { RankText, NameText, TimeText, MoneyText }.OfType<Text>()) text.Bold = value;
    }

    internal void Show(long rank, string? name, double score, double money)
    {
        Set(RankText, rank.ToString(CultureInfo.InvariantCulture));
        Set(NameText, name ?? "");
        TimeText.Write(() => LeaderboardUI.FormatScore(score));
        MoneyText.Write(() => NumberFormatter.ToPrefixedNumber(money, true, false, false));
    }

    static void Set(Text? text, string value) => text?.Value = value;
}
