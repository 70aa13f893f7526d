namespace Swoonly.Game;

/// <summary>The backend takes the tickets and hands out the prize.</summary>
public sealed partial class TicketBooth
{
    /// <summary>After that the player hears that something is wrong. What comes later still counts.</summary>
    const float LongestWait = 5;

    /// <summary>Asked for, and not answered yet, however long it takes: what is on its way is not bought a second time.</summary>
    static readonly HashSet<string> awaited = [];

    internal static void StartRun() => awaited.Clear();

    internal static bool CanBuy(Store2.KorvaneItem prize) => !awaited.Contains(prize.Id) && PlayerResources.Tickets >= prize.Price;

    public void PurchasePrize(TicketBoothPrizeItem prizeItem)
    {
        if (prizeItem.KorvaneItem is not { } prize) return;
        EnablePrizeButtons(false);
        var category = _currentCategory;
        var goods = new Utilities.Goods(prizeItem.Name, prizeItem.ItemImage?.Sprite, IsPhoto: true) { IsSettled = () => IsItemOwned(prize, category), SmallPrint = SmallPrint.Of(prize) };
        Utilities.ConfirmPurchase((int)prize.Price, Utilities.CurrencyType.Tickets, goods, "ticketbooth", category, prize.Id,
            () => Buy(prizeItem, prize), () => EnablePrizeButtons(true));
    }

    void Buy(TicketBoothPrizeItem card, Store2.KorvaneItem prize)
    {
        Waiting.Active = true;
        var (name, picture, category) = (card.Name, card.ItemImage?.Sprite, _currentCategory);
        var patience = Run(GiveUp());
        BuyWithTickets(prize, category, isBought =>
        {
            patience.Stop();
            if (!Exists) return;
            Waiting.Active = false;
            if (isBought) Celebrate(name, picture);
            if (isBought && !Universe.PES && IsForFriend(prize)) Utilities.TellWhereOutfitsAre();
            EnablePrizeButtons(true);
            FilterPrizeList(_currentCategory);
        });
    }

    /// <param name="prize">What the backend is to sell.</param>
    /// <param name="subtype">How reports call the purchase.</param>
    /// <param name="done">Whether it was bought. Whoever is not told keeps what the backend gave all the same.</param>
    internal static void BuyWithTickets(Store2.KorvaneItem prize, string subtype, Action<bool> done)
    {
        if (!awaited.Add(prize.Id)) return;
        KorvaneClient.PurchaseWithTickets(new() { ItemID = prize.Id }, reply =>
        {
            awaited.Remove(prize.Id);
            if (reply.Succeeded)
            {
                Utilities.SetTicketsCurrency(PlayerResources.Tickets - (int)prize.Price, "ticketbooth", subtype, prize.Id);
                KorvaneIntegration.ConsumeKorvaneItem(new() { ItemId = reply.ItemId });
                GameState.currentState?.QueueQuickSave();
                RefreshPesGoals();
            }
            else
            {
                Log.Error($"[TicketBooth] Ticket Purchase FAIL. Error: [{reply.Error?.ErrorType}]");
                ShowError();
            }
            done(reply.Succeeded);
        });
    }

    IEnumerator GiveUp()
    {
        yield return Wait.Seconds(LongestWait);
        Waiting.Active = false;
        ShowError();
        EnablePrizeButtons(true);
    }

    void Celebrate(string name, Sprite? picture)
    {
        if (_purchaseCelebration is not { } celebration) return;
        celebration.Find<Image>("RewardIcon")?.Sprite = picture;
        celebration.Write("Bottom Text", Translations.Format("the_rest_ticketbooth_4", "You've unlocked {0}!", name));
        celebration.Active = true;
        Utilities.PlaySound(Audio.AudioFile.GirlUnlock);
    }

    void EnablePrizeButtons(bool areOn)
    {
        foreach (var card in cards) card.EnablePurchase(areOn);
        foreach (var button in _categoryButtons) button.Interactable = areOn;
    }

    internal static void ShowError()
    {
        Popup.Show("Reward Claim Error");
    }
}
