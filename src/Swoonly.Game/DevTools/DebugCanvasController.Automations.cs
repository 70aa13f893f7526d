namespace Swoonly.Game;

/// <summary>Rounds that the game makes by itself. Only the one through the album judges what it finds; at the others the tester looks on and answers.</summary>
public sealed partial class DebugCanvasController
{
    // Seconds.
    const float PerPurchase = 5;
    const float UntilFairyIsSeen = 3;
    const float UntilOfferIsRead = 2;

    /// <summary>A good one, the same once more, and one that nobody has printed.</summary>
    static readonly string[] TestCoupons = ["firstdate", "firstdate", "lastdate"];

    void CreateAutomationsPanel(SceneObject menu)
    {
        var panel = AddPanel(menu, "Automations", "Automations");
        AddGridLayout(panel, SmallCell);
        MakeDebugButton(panel, "Memory Album Test", () =>
        {
            DisablePanel();
            SceneObject.New("Album Test", State?.Object).Add<AlbumTest>();
        });
        MakeRound("Run Coupon Tests", RunCouponTests);
        MakeRound("Run Store Tests", RunStoreTests);
        MakeRound("Run VEzara Ad Tests", RunSurpriseOfferAdTests);

        void MakeRound(string label, Func<IEnumerator> round) => MakeDebugButton(panel, label, () =>
        {
            Object.Show("Debug Panels/Automations Panel", false);
            DisablePanel();
            Run(round());
        });
    }

    static IEnumerator RunCouponTests()
    {
        foreach (var code in TestCoupons)
        {
            RedeemCoupon.RedeemCouponCode(code);
            yield return Wait.Until(static () => Popup.IsOpen("Feedback Popup"));
            yield return Wait.While(static () => Popup.IsOpen("Feedback Popup"));
        }
    }

    /// <summary>What diamonds buy again and again, and what it should change.</summary>
    IEnumerator RunStoreTests()
    {
        yield return BuyAll(Store2.PurchaseType.TimeblockSmall, ".timeblocks.", static count => $"Before: {FreeTime.Free}, After: {FreeTime.Free + count}");
        yield return Buy(Store2.PurchaseType.SkipReset, Store2.SkipResetCost, 1, $"Purchasing +{GameState.PendingPrestige.Value} Reset Boost", $"Before: {GameState.TimeMultiplier.Value} | After: {GameState.BoostAfterReset}");
        yield return BuyAll(Store2.PurchaseType.SpeedBoostSmall, ".speedboost.", static times => $"Before: {GameState.PurchasedMultiplier}, After: {Math.Min(GameState.MostPurchased, times * GameState.PurchasedMultiplier)}");
        yield return BuyAll(Store2.PurchaseType.TimeSkipSmall, ".timeskip.", static hours => $"Skipping: {hours} Hours ({hours / 24} Days)");
    }

    IEnumerator BuyAll(Store2.PurchaseType smallest, string item, Func<int, string> expected)
    {
        for (var i = 0; i < Store2.Sizes.Length; i++)
        {
            GameState.GetStore()!.GetCurrentItemPriceAndQuantity(item + Store2.Sizes[i], out var price, out var count);
            // Without a known price nothing is sold.
            if (price > 0) yield return Buy(smallest + i, (int)price, (int)count, $"Purchasing {smallest + i}", expected((int)count));
        }
    }

    IEnumerator Buy(Store2.PurchaseType type, int price, int count, string title, string expected)
    {
        GameState.GetStore()!.PurchaseItem(type, price, count, new(type.ToString(), null));
        ShowTemporaryPopup(title, expected, PerPurchase);
        yield return Wait.Seconds(PerPurchase);
    }

    static IEnumerator RunSurpriseOfferAdTests()
    {
        foreach (var offer in new Action<Adwatch>[] { static panel => panel.InitSurpriseOfferMoney(), static panel => panel.InitSurpriseOfferJob(), static panel => panel.InitSurpriseOfferTime() })
        {
            AdManager.ResetSurpriseOfferCooldown();
            AdManager.StartSurpriseOffer(offer);
            yield return Wait.Seconds(UntilFairyIsSeen);
            GameState.FindChild<Button>("Popups/VEzara Chibi Ad")?.Press();
            yield return Wait.Seconds(UntilOfferIsRead);
            GameState.FindChild<Button>("Popups/Adwatch/VerticalLayoutContainer/Dialog/Footer/Watch Button/Button")?.Press();
            // The commercial, and the report of what it has brought.
            yield return Wait.Until(static () => Turn.IsFree);
        }
    }
}
