namespace Swoonly.Game;

using static KorvaneResponseError;

/// <summary>Tells the backend what diamonds have bought.</summary>
public sealed partial class Store2
{
    /// <summary>Paid, and not confirmed yet, each with its price: the program may end before the answer comes.</summary>
    internal const string AwaitedKey = "AwaitedPurchases";

    /// <summary>Asks again for what was paid shortly before the program ended.</summary>
    internal void ResumeAwards()
    {
        foreach (var (purchase, cost) in Awaited) Await(purchase, true, cost, () => GrantConfirmed(purchase), null, isRepeated: true);
    }

    /// <param name="purchaseType">What was bought.</param>
    /// <param name="showPopupOnFail">The player waits for it.</param>
    /// <param name="diamondCost">Given back when the backend refuses; 0 or less for what the player has already got.</param>
    /// <param name="onSuccess">Hands it over.</param>
    /// <param name="onFail">After a refusal.</param>
    public void AwardKorvaneItem(PurchaseType purchaseType, bool showPopupOnFail, int diamondCost, Action? onSuccess, Action? onFail)
    {
        if (diamondCost > 0)
        {
            Awaited = new(Awaited) { [purchaseType] = diamondCost };
            // The price has just been taken: both must reach the disk together.
            GameState.currentState?.SaveNow();
            Await(purchaseType, showPopupOnFail, diamondCost, onSuccess, onFail, isRepeated: false);
        }
        else PendingAwards.Report(purchaseType, reply =>
        {
            // What failed is sent again after the next login, and the player has it already.
            if (reply.Succeeded) Delivered(onSuccess);
            else onFail?.Invoke();
        });
    }

    static Dictionary<PurchaseType, int> Awaited
    {
        get
        {
            var awaited = new Dictionary<PurchaseType, int>();
            foreach (var (name, diamonds) in CountedNames.Read(PlayerPrefs.GetString(AwaitedKey, ignorePes: true)))
                if (Enum.TryParse<PurchaseType>(name, out var purchase)) awaited[purchase] = diamonds;
            return awaited;
        }
        set => PlayerPrefs.SetString(AwaitedKey, CountedNames.Write(value), ignorePes: true);
    }

    void Await(PurchaseType purchaseType, bool showPopupOnFail, int diamondCost, Action? onSuccess, Action? onFail, bool isRepeated) => KorvaneClient.AwardPurchasedItem(purchaseType, reply =>
    {
        // Between two scenes nobody can be given anything: the next one asks again.
        if (!GameState.UniverseReady.Value) return;
        var awaited = Awaited;
        // Asked twice when the scene was left meanwhile: the first answer has settled it.
        if (!awaited.Remove(purchaseType)) return;
        Awaited = awaited;
        var wasOwned = reply.Error?.ErrorType == KorvaneError.DurableItemAlreadyAwarded;
        if (reply.Succeeded || wasOwned)
        {
            // Bought on another device: nobody pays twice.
            if (wasOwned && !isRepeated) GiveBack(diamondCost);
            Delivered(onSuccess);
            // An inventory that is on its way may be older than this.
            KorvaneIntegration.ConsumeKorvaneInventory();
        }
        else
        {
            Notifications.Answer("achievements_409_0", "That didn't work. Please contact support if it happens again.");
            onFail?.Invoke();
            if (showPopupOnFail) ShowPurchaseErrorPopup();
            GiveBack(diamondCost);
        }
        GameState.currentState?.SaveNow();
    });

    void GiveBack(int diamonds)
    {
        Utilities.AwardDiamonds(diamonds, forceDiamonds: true);
        UpdateDiamonds();
    }

    void Delivered(Action? handOver)
    {
        handOver?.Invoke();
        DisableBundles();
        IntroScreen.ThankInTurn(static guide => guide.DiamondPurchase(false));
    }
}
