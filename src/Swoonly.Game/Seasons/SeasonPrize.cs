namespace Swoonly.Game;

/// <summary>What a season gives for the main game.</summary>
/// <param name="Kind">As the goals' sheets write it.</param>
/// <param name="What">Who it is or who wears it; of tickets, how many.</param>
readonly record struct SeasonPrize(string Kind, string What)
{
    const string Girl = "girl";
    const string Ticket = "ticket";

    static readonly Dictionary<string, (string Key, string English)> Texts = new(StringComparer.OrdinalIgnoreCase)
    {
        [Girl] = ("the_rest_pes_ui_17", "Event Girl: {0}!"),
        ["deluxewedding"] = ("the_rest_pes_ui_18", "{0}'s DX Wedding Outfit!"),
        ["valentine"] = ("the_rest_pes_ui_19", "{0}'s Valentine Outfit!"),
        ["animated"] = ("the_rest_pes_ui_20", "{0}'s Animated Outfit!"),
        ["bunnyoutfit"] = ("the_rest_pes_ui_21", "{0}'s Bunny Outfit!"),
        ["unique"] = ("the_rest_gifts_9", "{0}'s Unique Outfit!"),
        ["fantasy"] = ("season_fantasy_outfit", "{0}'s Fantasy Outfit!"),
    };

    public bool IsGirl => Kind.Equals(Girl, StringComparison.OrdinalIgnoreCase);
    public bool IsTicket => Kind.Equals(Ticket, StringComparison.OrdinalIgnoreCase);

    /// <summary>All else is worth something in the season only.</summary>
    public bool IsKept => IsTicket || Texts.ContainsKey(Kind);

    public Balance.GirlName Who => Enum.TryParse<Balance.GirlName>(What, ignoreCase: true, out var girl) ? girl : Balance.GirlName.Unknown;

    public string Text
    {
        get
        {
            if (IsTicket) return Translations.Exclaim(Translations.Tickets(int.TryParse(What, CultureInfo.InvariantCulture, out var count) ? count : 0));
            var (key, english) = Texts[Kind];
            return Translations.Format(key, english, Who is var girl and not Balance.GirlName.Unknown ? Translations.TranslateGirlName(girl) : What);
        }
    }

    public static SeasonPrize Of(GoalModel goal) => new(goal.RewardType, goal.RewardAmount);

    /// <summary>What the backend has given, with all tickets in one place and the girl at the end.</summary>
    /// <param name="items">By their ids in the inventory.</param>
    public static SeasonPrize[] Of(IReadOnlyCollection<string> items)
    {
        var names = items.Select(static id => Utilities.LastPart(id).ToLowerInvariant()).ToArray();
        var tickets = names.Where(static n => n.StartsWith(Ticket, StringComparison.Ordinal)).Sum(static n => int.TryParse(n[Ticket.Length..], CultureInfo.InvariantCulture, out var count) ? count : 0);
        var others = names.Where(static n => !n.StartsWith(Ticket, StringComparison.Ordinal)).Select(static n =>
            Utilities.TryParseGirlAndOutfitFromItem(n, out var girl, out var outfit) ? new(Goals.Outfits.First(o => o.Value == Utilities.GetOutfitTypeEnum(outfit)).Key, girl) : new SeasonPrize(Girl, n));
        return [.. tickets > 0 ? [new(Ticket, tickets.ToString(CultureInfo.InvariantCulture))] : Array.Empty<SeasonPrize>(), .. others.OrderBy(static p => p.IsGirl)];
    }
}
