namespace Swoonly.Game;

/// <summary>Revuvi's gift to the player: the missing rest of a wish can be bought at once.</summary>
public sealed partial class Girls
{
    static bool CanSpeed => IsUnlocked(Balance.GirlName.Revuvi) || GameState.DebugSpeedDating;

    public void UpdateSpeedRequirements()
    {
        if (CurrentGirl is not { } girl || Requirements.Count == 0) return;
        for (var i = 1; i < Requirements.Count; i++)
        {
            if (Requirements[i].Find("Speed") is not { } speed) continue;
            var wish = CanSpeed && !girl.IsLover ? Missing(girl, i) : null;
            speed.Active = wish is { Count: > 0 };
            if (wish is { } w && speed.Get<Button>() is { } button)
                button.Interactable = w.Cost < PlayerResources.Cash && (w.Date == null || FreeTime.Free >= w.Date.TimeBlocks);
        }
    }

    /// <param name="index">Row of the list: 0 is for hearts, which nobody can buy.</param>
    public void CompleteSpeedRequirement(int index)
    {
        if (!CanSpeed || CurrentGirl is not { } girl || Missing(girl, index) is not { Count: > 0 } wish || wish.Cost > PlayerResources.Cash) return;
        if (wish.Gift is { } gift)
        {
            PlayerResources.PlayerSubtractCash(wish.Cost, "gift", girl.GetAnalyticsId(), gift.Name);
            PlayerResources.GiftCount += wish.Count;
            girl.GiftCount[wish.Slot] += wish.Count;
            girl.GiveGift(gift, 0);
            if (girl.GirlName == Balance.GirlName.Vodi && gift.GetSprite(girl.GirlName) is { } picture) Object.GetBelow<SpriteCannon>()?.Emit(wish.Count, picture);
            SetGirlInternal(girl, Act.Gift, Saturated((double)wish.Count * gift.GetHearts(girl.GirlName)));
        }
        else if (wish.Date is { } date)
        {
            PlayerResources.PlayerSubtractCash(wish.Cost, "date", girl.GetAnalyticsId(), date.Name);
            PlayerResources.DateCount += wish.Count;
            girl.DateCount[wish.Slot] += wish.Count;
            girl.GiveDate(date.DateType, 0);
            girl.FinishDate();
            SetGirlInternal(girl, Act.Date, Saturated((double)wish.Count * date.Hearts));
            if (!Settings.PopupsDisabled) GameState.FindChild<Album>("Popups/Memory Album")?.InitDatePopup(girl, Requirement.IndexFromDateType(date.DateType));
        }
        girl.StoreState();
        GameState.currentState?.QueueSave();
        UpdateSpeedRequirements();
    }

    sealed record Wish(int Slot, int Count, double Cost, GiftModel? Gift, DateModel? Date);

    /// <summary>What row i still asks for; null for anything that can't be bought.</summary>
    static Wish? Missing(Girl girl, int row)
    {
        var list = girl.Requirements;
        if (row < 1 || row > list.Length) return null;
        var wish = list[row - 1];
        if (wish.Type == Requirement.RequirementType.FakeGift && girl.GiftCount[1] >= wish.Count) wish = list[^1];
        var slot = wish.Type == Requirement.RequirementType.FakeGift ? 1 : wish.Index;
        var target = (int)wish.TargetValue;
        if (wish.Gift is { } gift)
        {
            var missing = Math.Max(0, target - girl.GiftCount[slot]);
            return new(slot, missing, (double)missing * gift.Price, gift, null);
        }
        if (wish.Type != Requirement.RequirementType.Date || Universe.Dates.Values.FirstOrDefault(d => d.DateType == wish.Date) is not { } date) return null;
        var left = Math.Max(0, target - girl.DateCount[slot]);
        return new(slot, left, (double)left * date.Price, null, date);
    }

    internal static long Saturated(double number) => number >= long.MaxValue ? long.MaxValue : number <= long.MinValue ? long.MinValue : (long)number;
}
