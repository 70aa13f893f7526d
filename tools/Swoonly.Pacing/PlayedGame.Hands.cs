namespace Swoonly.Pacing;

/// <summary>What a player does to a girl. The rules are the game's own.</summary>
public sealed partial class PlayedGame
{
    /// <summary>Looking at a girl builds what she asks for, and that is what opens hobbies.</summary>
    public void Visit(Girl girl)
    {
        Game.Girls.CurrentGirl = girl;
        if (girl is { Hearts: 0, Love: 0 })
        {
            girl.Hearts = 1;
            // The twins are met together.
            if (girl.GirlName == Balance.GirlName.Karma) Girl.FindGirl(Balance.GirlName.Sutra)?.SetHearts(1, false);
            if (girl.GirlName == Balance.GirlName.Sutra) Girl.FindGirl(Balance.GirlName.Karma)?.SetHearts(1, false);
        }
        girl.ResetRequirements();
    }

    /// <summary>Takes her next level if she offers it.</summary>
    public bool StepUp(Girl girl)
    {
        Game.Girls.CurrentGirl = girl;
        if (girl.Love >= (int)Girl.LoveLevel.Lover || girl.Hearts < girl.HeartRequirement || !girl.MeetsRequirements()) return false;
        if (girl is { GirlName: Balance.GirlName.VEzara, Love: (int)Girl.LoveLevel.Girlfriend })
        {
            Ended ??= Now;
            return true;
        }
        girl.AdvanceRelationship();
        girl.Hearts = 0;
        Settle();
        return true;
    }

    public static void WatchAd(double hours) => PlayerResources.Cash += Job2.GetTotalIncomePerSecond() * hours * Hour;

    public static bool CanTalk(Girl girl) => girl.TalkCooldown <= 0;
    public static bool CanGive(Girl girl) => girl is { GiftCooldown: <= 0, Love: >= (int)Girl.LoveLevel.Frenemy };
    public static bool CanDate(Girl girl) => girl.Love >= (int)Girl.LoveLevel.Friendzoned;

    public static void Tap(Girl girl, int times) => GiveHearts(girl, (long)times * Game.Girls.TotalUnlockedGirlCount);

    public static void Talk(Girl girl)
    {
        GiveHearts(girl, Game.Girls.TalkPayout(girl));
        girl.TalkCooldown = Game.Girls.TalkPause;
    }

    public static void Give(Girl girl, GiftModel gift, int quantity)
    {
        PlayerResources.Cash -= (double)gift.Price * quantity;
        girl.GiveGift(gift, quantity);
        girl.CountGift();
        GiveHearts(girl, Game.Girls.Saturated((double)gift.GetHearts(girl.GirlName) * quantity));
        girl.GiftCooldown = Game.Girls.PauseAfterGift;
        PlayerResources.GiftCount = (int)Math.Min(int.MaxValue, (long)PlayerResources.GiftCount + quantity);
    }

    /// <summary>The evening takes its time, and its blocks are free before.</summary>
    public void GoOut(Girl girl, DateModel date)
    {
        PlayerResources.Cash -= date.Price;
        FreeTime.AllocateDateTime(date.TimeBlocks);
        Pass(Math.Max(4, date.Time / Speed));
        FreeTime.FreeDateTime(date.TimeBlocks);
        Game.Girls.CurrentGirl = girl;
        girl.GiveDate(date.DateType, 1);
        GiveHearts(girl, date.Hearts);
        PlayerResources.DateCount++;
    }

    static void GiveHearts(Girl girl, long hearts) => girl.Hearts = Math.Max(1, girl.Hearts + Math.Min(hearts, girl.HeartRequirement - girl.Hearts));
}
