namespace Swoonly.Game;

/// <summary>What diamonds buy.</summary>
public sealed partial class Store2
{
    const int SecondsPerHour = 3600;

    /// <summary>Asks for the price and hands out what was bought.</summary>
    public void PurchaseItem(PurchaseType purchaseType, int cost, int quantity)
    {
        Utilities.PlaySound(Audio.AudioFile.Click2);
        Utilities.ConfirmPurchase(cost, "store_bundle", "", purchaseType.ToString(), () => OnConfirmDiamond(purchaseType, cost, quantity));
    }

    public void OnConfirmDiamond(PurchaseType purchaseType, int cost, int quantity)
    {
        switch (purchaseType)
        {
            case PurchaseType.TimeblockSmall or PurchaseType.TimeblockMedium or PurchaseType.TimeblockLarge:
                FreeTime.SetPurchasedTime(FreeTime.PurchasedTime + quantity);
                break;
            case PurchaseType.SkipReset:
                GameState.TimeMultiplier.Value = Math.Min(GameState.HighestBoost, GameState.TimeMultiplier.Value + GameState.PendingPrestige.Value);
                Achievements.HandleReset();
                PlayerPrefs.SetFloat("TimeMultiplier", GameState.TimeMultiplier.Value);
                GameState.FindChild<ResetPage>("Reset")?.UpdateSpeedBoost();
                break;
            case PurchaseType.SpeedBoostSmall or PurchaseType.SpeedBoostMedium or PurchaseType.SpeedBoostLarge:
                GameState.PurchasedMultiplier = Math.Max(quantity, GameState.PurchasedMultiplier * quantity);
                break;
            case PurchaseType.TimeSkipSmall or PurchaseType.TimeSkipMedium or PurchaseType.TimeSkipLarge:
                GameState.currentState?.UpdateOfflineProgress(quantity * SecondsPerHour, quantity * SecondsPerHour, OfflineProgress.ProgressReason.Timeskip);
                break;
            default:
                Log.Error($"[Store2] Cannot handle item {purchaseType}");
                break;
        }
        KorvaneIntegration.ClearInventoryCache();
        GameState.currentState?.QueueQuickSave();
    }
}
