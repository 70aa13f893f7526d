namespace Swoonly.Game;

/// <summary>What a starter pack brings: the same to who buys it, to whom the inventory says it belongs, and to a game that lost it. Offers, store and event center promise it in their scenes.</summary>
sealed record StarterGift(int Boost, int Blocks, int Diamonds, int Money = 0)
{
    public static readonly StarterGift Main = new(2, 5, 130);
    public static readonly StarterGift Season = new(4, 10, 20, 1_000_000);

    /// <summary>Without a receipt: it was bought before.</summary>
    public void GiveAgain()
    {
        GameState.PurchasedMultiplier = Boost;
        FreeTime.SetPurchasedTime(FreeTime.PurchasedTime + Blocks);
        Utilities.AwardDiamonds(Diamonds);
        if (Money > 0) PlayerResources.Cash += Money;
    }
}
