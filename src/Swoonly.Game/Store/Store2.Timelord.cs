namespace Swoonly.Game;

/// <summary>A week at once, to be used whenever the player likes.</summary>
public sealed partial class Store2
{
    internal const string PendingTimelord = "PendingTimelord";
    const int HoursPerWeek = 7 * HoursPerDay;

    /// <summary>Above this its boost would be cut off, and the player is asked.</summary>
    const int RoomForTimelord = GameState.HighestPurchased / TimelordBoost;
    const int TimelordBoost = 8;
    const int TimelordBlocks = 15;

    Button? timelord;

    /// <summary>A bought one waits on its card.</summary>
    public void UpdateTimelord()
    {
        if (bundlesTab?.Find("Content/Time Lord Bundle") is not { } card) return;
        var waits = PlayerPrefs.GetInt(PendingTimelord) == 1;
        foreach (var part in new[] { "Header", "Chips", "Button" }) card.Show(part, !waits);
        card.Show("Use", waits);
        // Right after a reset nobody works, and the week would be spent for nothing.
        card.Write("Use/Gain", () => Job2.GainIn(HoursPerWeek));
    }

    void BuildTimelord()
    {
        if (!Build("timelord", timelord, static card => card.SetSaleVisible(false, false).SetPriceDiamonds()))
        {
            ComeSoon(timelord);
            return;
        }
        var item = GetKorvaneItemByIdSuffix(".timelord")!;
        timelord.Rebind(() =>
        {
            disabledTime = PurchaseLock;
            timelord!.Interactable = false;
            if (GameState.PurchasedMultiplier <= RoomForTimelord) PurchaseItem(PurchaseType.Timelord, (int)item.Price, 1, GoodsOn(timelord!));
            else WarnBeforeTimelord(item);
        });
        timelord!.Object.Parent!.Find<Button>("Use/Use/Button").Rebind(UseTimelord);
        UpdateTimelord();
    }

    void WarnBeforeTimelord(KorvaneItem item)
    {
        Utilities.PlaySound(Audio.AudioFile.Click2);
        if (GameState.FindChild<Popup>("Popups/Confirm Timelord") is not { } popup) return;
        popup.Object.Find<Button>("Dialog/Yes Button").Rebind(() => popup.Accept(() => PurchaseItem(PurchaseType.Timelord, (int)item.Price, 1, GoodsOn(timelord!))));
        popup.WhenClosed(EndPause);
        popup.Object.Active = true;
    }

    void GrantTimelord()
    {
        GameState.PurchasedMultiplier *= TimelordBoost;
        FreeTime.SetPurchasedTime(FreeTime.PurchasedTime + TimelordBlocks);
        PlayerPrefs.SetInt(PendingTimelord, 1);
        UpdateTimelord();
        GameState.GetIntroScreen()?.DiamondPurchase(false);
        KorvaneClient.AddApiCount("Timelord");
    }

    void UseTimelord()
    {
        if (PlayerPrefs.GetInt(PendingTimelord) != 1) return;
        PlayerPrefs.DeleteKey(PendingTimelord);
        GameState.currentState?.SkipTime(HoursPerWeek * SecondsPerHour, OfflineProgress.ProgressReason.Timelord);
        GameState.currentState?.QueueQuickSave();
        UpdateTimelord();
    }
}
