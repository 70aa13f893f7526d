namespace Swoonly.Pacing;

/// <summary>
/// Somebody who plays: comes by, spends what there is, arranges the time blocks and leaves. What he decides is a guess; what comes
/// of it is the game.
/// </summary>
public sealed partial class Player(Habits habits, int seed)
{
    const int Hands = 2;

    readonly Random random = new(seed);
    PlayedGame game = null!;

    public Habits Habits => habits;
    public Diary Diary { get; private set; } = null!;

    /// <summary>Plays until the ending, or for that many days.</summary>
    public void Play(PlayedGame game, int days)
    {
        this.game = game;
        Diary = new Diary(game);
        foreach (var (at, length) in Visits(days))
        {
            if (at > game.Now) game.Pass(at - game.Now);
            Diary.Write();
            var end = game.Now + length;
            if (!Universe.PES) ConsiderReset();
            // She never comes to a newcomer.
            if (habits.AdHours > 0 && at > 0) PlayedGame.WatchAd(habits.AdHours);
            Arrange(isStaying: length > Hour);
            var nextPlan = game.Now + Minute;
            while (game.Now < end && game.Ended == null)
            {
                if (Act() || game.Now >= nextPlan)
                {
                    Arrange(isStaying: end - game.Now > 10 * Minute);
                    nextPlan = game.Now + Minute;
                }
                game.Pass(5);
                if (Universe.PES)
                {
                    game.ClaimGoals();
                    game.Travel();
                }
                Diary.Write();
            }
            Arrange(isStaying: false);
            if (game.Ended != null) return;
        }
    }

    /// <summary>Between eight in the morning and eleven at night.</summary>
    IEnumerable<(double At, double Length)> Visits(int days)
    {
        var first = habits.FirstMinutes * Minute;
        yield return (0, first);
        for (var day = 0; day < days; day++)
            for (var visit = 0; visit < habits.Visits; visit++)
            {
                var at = day * Day + (visit + 0.5 + random.NextDouble() * 0.6 - 0.3) * 15 / habits.Visits * Hour;
                if (at > first + Hour / 2) yield return (at, habits.Minutes * Minute);
            }
    }

    /// <summary>When it multiplies the speed by enough, or when nothing moves any more.</summary>
    void ConsiderReset()
    {
        var (boost, pending) = (GameState.TimeMultiplier.Value, GameState.PendingPrestige.Value);
        if (habits.Resets is not { } wanted || pending <= 1 || boost >= GameState.HighestBoost || Girls.IsUnlocked(Balance.GirlName.DarkOne)) return;
        var gain = pending / boost;
        if (gain < wanted && (gain <= 0.3 * wanted || game.Now - Diary.LastNews <= 2 * Day)) return;
        game.Reset();
        Diary.Reset(boost);
    }

    /// <summary>Everything that takes a hand: levels, talks, gifts and dates.</summary>
    /// <returns>Whether the blocks want another look.</returns>
    bool Act()
    {
        var hobbies = GameState.UnlockedHobbies;
        Girl[] met = [.. game.Met];
        foreach (var girl in met) game.Visit(girl);
        var changed = GameState.UnlockedHobbies > hobbies;
        foreach (var girl in met)
            if (game.StepUp(girl)) return true;
        Girl[] order = [.. met.Where(IsOpenTo).OrderBy(Unmet).ThenBy(static g => g.HeartRequirement - g.Hearts)];
        if (order.Length == 0 || (habits.Careless && random.NextDouble() < 0.5)) return changed;

        var hands = Hands;
        foreach (var girl in order)
        {
            foreach (var (slot, wish) in Wishes(girl))
            {
                if (IsMet(girl, slot)) continue;
                if (wish.Kind == Requirement.RequirementType.Gift && PlayedGame.CanGive(girl) && Buy(girl, Universe.Gifts[wish.Id], wish.Quantity - girl.GiftCount[slot])) hands--;
                if (wish.Kind == Requirement.RequirementType.Date && PlayedGame.CanDate(girl) && Invite(girl, Universe.Dates[wish.Id])) return true;
            }
            if (hands <= 0) return changed;
        }
        foreach (var girl in order) Charm(girl, ref hands);
        return changed;
    }

    void Charm(Girl girl, ref int hands)
    {
        if (hands <= 0 || Missing(girl) <= 0) return;
        if (habits.Taps > 0 && Missing(girl) < 2000) PlayedGame.Tap(girl, habits.Taps);
        if (PlayedGame.CanTalk(girl) && Missing(girl) > 0)
        {
            PlayedGame.Talk(girl);
            hands--;
        }
        if (Missing(girl) > 0 && PlayedGame.CanGive(girl) && !habits.Careless) BuyHearts(girl);
    }

    static long Missing(Girl girl) => girl.HeartRequirement - girl.Hearts;
    static bool IsOpenTo(Girl girl) => girl.Love < (int)Girl.LoveLevel.Lover;

    /// <summary>With the slots in which the game counts.</summary>
    static IEnumerable<(int Slot, GirlModel.GirlRequirement Wish)> Wishes(Girl girl) => girl.Data.Levels[Math.Min(girl.Love, 8)].Requirements.Skip(1).Index();

    static bool IsMet(Girl girl, int slot) => girl.Requirements[slot].UpdateRequirement();

    static int Unmet(Girl girl) => Wishes(girl).Count(w => w.Wish.Kind is not (Requirement.RequirementType.Gift or Requirement.RequirementType.Date) && !IsMet(girl, w.Slot));

    bool Invite(Girl girl, DateModel date)
    {
        if (PlayerResources.Cash < date.Price || !MakeRoom(date.TimeBlocks)) return false;
        game.GoOut(girl, date);
        Diary.Note("date", date.Name);
        return true;
    }

    static bool Buy(Girl girl, GiftModel gift, long wanted)
    {
        int[] affordable = [.. GiftModel.Quantities.Where(q => (double)q * gift.Price <= PlayerResources.Cash)];
        if (affordable.Length == 0) return false;
        var enough = affordable.FirstOrDefault(q => q >= wanted);
        PlayedGame.Give(girl, gift, enough > 0 && enough <= 2 * wanted ? enough : affordable.LastOrDefault(q => q <= wanted, affordable[0]));
        return true;
    }

    /// <summary>The most hearts for half of what nobody asks to see, and the cheapest way to them.</summary>
    void BuyHearts(Girl girl)
    {
        var (need, money) = (Missing(girl), (PlayerResources.Cash - Purse()) / 2);
        var offers = from gift in Balance.GetBaseGifts()
                     from quantity in GiftModel.Quantities
                     let price = (double)gift.Price * quantity
                     where gift.Price > 0 && price <= money
                     select (Hearts: Math.Min(need, (double)gift.Hearts * quantity), Price: price, Gift: gift, Quantity: quantity);
        var best = offers.OrderByDescending(static o => o.Hearts).ThenBy(static o => o.Price).FirstOrDefault();
        if (best.Gift != null && best.Hearts >= 0.02 * need) PlayedGame.Give(girl, best.Gift, best.Quantity);
    }

    /// <summary>Kept for those who only want to see it.</summary>
    double Purse() => game.Met.Where(IsOpenTo).SelectMany(Wishes).Where(static w => w.Wish.Kind == Requirement.RequirementType.Money && w.Wish.Quantity < 3 * PlayerResources.Cash)
        .Select(static w => (double)w.Wish.Quantity).DefaultIfEmpty().Max();
}
