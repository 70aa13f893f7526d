namespace Swoonly.Game;

/// <summary>
/// Giving and spending diamonds, the season's currency and tickets. During an event season the player's diamonds field holds the
/// season's currency; the real diamonds wait in the save.
/// </summary>
public static partial class Utilities
{
    const string DiamondsKey = "GameStateDiamonds";

    public static int GetDiamonds() => Universe.PES ? PlayerPrefs.GetInt(DiamondsKey, ignorePes: true) : PlayerResources.Diamonds;

    public static void SetDiamonds(int count)
    {
        if (Universe.PES) GameState.StoreDiamonds(count, atHome: true);
        else PlayerResources.Diamonds = count;
    }

    /// <summary>For diamonds that were promised: the bar of a season counts its own money, and nothing seems to come.</summary>
    internal static void SayWhereDiamondsWait()
    {
        if (Universe.PES) Notifications.Answer("diamonds_wait_at_home", "The diamonds wait for you at home");
    }

    /// <returns>False when something went wrong: whoever was paid for them keeps the receipt.</returns>
    public static bool AwardDiamonds(int amount, bool forceDiamonds = false)
    {
        try
        {
            if (forceDiamonds || !Universe.PES) SetDiamonds(Sum(GetDiamonds(), amount));
            else PlayerResources.Diamonds = Sum(PlayerResources.Diamonds, amount);
            // A game that starts has not read its purse yet, or is about to forget it.
            if (!GameState.UniverseReady.Value && !(forceDiamonds && Universe.PES)) GameState.StoreDiamonds(Sum(PlayerPrefs.GetInt(DiamondsKey), amount));
            GameState.currentState?.QueueQuickSave();
            return true;
        }
        catch (Exception e)
        {
            Log.Exception(e, $"[Utilities] {amount} diamonds were not awarded");
            return false;
        }

        // A full purse stays full.
        static int Sum(int owned, int more) => (int)Math.Clamp((long)owned + more, 0, int.MaxValue);
    }

    public static bool AwardDiamondsPlayerInitiated(int amount, string itemType, string itemId)
    {
        var before = PlayerResources.Diamonds;
        var awarded = AwardDiamonds(amount);
        Report(Universe.PES ? "pes_currency" : "diamonds", itemType, "", itemId, before, PlayerResources.Diamonds);
        return awarded;
    }

    public static bool ForceAwardDiamondsPlayerInitiated(int amount, string itemType, string itemId)
    {
        var before = GetDiamonds();
        var awarded = AwardDiamonds(amount, forceDiamonds: true);
        Report("diamonds", itemType, "", itemId, before, GetDiamonds());
        return awarded;
    }

    public static void SetDiamondsPlayerInitiated(int count, string itemType, string itemSubtype, string itemId)
    {
        var before = GetDiamonds();
        SetDiamonds(count);
        Report("diamonds", itemType, itemSubtype, itemId, before, GetDiamonds());
    }

    public static void SetPesCurrencyPlayerInitiated(int value, string itemType, string itemSubtype, string itemId)
    {
        var before = PlayerResources.Diamonds;
        PlayerResources.Diamonds = value;
        Report("pes_currency", itemType, itemSubtype, itemId, before, PlayerResources.Diamonds);
    }

    public static void SetTicketsCurrency(int value, string itemType, string itemSubtype, string itemId)
    {
        var before = PlayerResources.Tickets;
        PlayerResources.Tickets = value;
        Report("tickets", itemType, itemSubtype, itemId, before, PlayerResources.Tickets);
    }

    public static void ConfirmPurchase(int diamonds, Goods goods, string itemType, string itemSubtype, string itemId, Action OnSuccess, bool forceDiamonds = false) =>
        ConfirmPurchase(diamonds, forceDiamonds ? CurrencyType.Diamonds : HardCurrency, goods, itemType, itemSubtype, itemId, OnSuccess);

    /// <summary>What is bought, as the player knows it.</summary>
    /// <param name="Name">As it stands on the card.</param>
    /// <param name="Picture">Of the same card.</param>
    /// <param name="IsPhoto">It fills the disc; things lie on it.</param>
    public sealed record Goods(string Name, Sprite? Picture, bool IsPhoto = false)
    {
        /// <summary>Nothing is left to buy: it came from elsewhere while the question stood there, it has ended by itself, or its time is over. Then the question goes.</summary>
        public Func<bool>? IsSettled { get; init; }

        /// <summary>A dress is seen on the whole figure: to fill the disc, her head would be cut off.</summary>
        public bool IsDress { get; init; }

        /// <summary>They come with it: the player has them as soon as it is paid.</summary>
        public int Diamonds { get; init; }

        /// <summary>The one thing to know before paying.</summary>
        public string SmallPrint { get; init; } = "";

        public void ShowOn(Image thing)
        {
            thing.Sprite = Picture;
            thing.MaskedBy = IsPhoto ? Assets.Find<Sprite>("spot") : null;
            thing.Covers = IsPhoto && !IsDress;
            thing.KeepShape = !thing.Covers;
            thing.Object.Size = new(IsPhoto ? 252 : 190);
        }
    }

    /// <summary>Asks, takes the price and calls the buyer back. Who can't pay is shown the way to the store.</summary>
    public static void ConfirmPurchase(int amount, CurrencyType currencyType, Goods goods, string itemType, string itemSubtype, string itemId, Action onSuccess, Action? onCancel = null) =>
        KorvaneIntegration.VerifyIsCurrentSession(() =>
        {
            if (amount < 0 || GameState.FindChild<Popup>("Popups/Confirm Purchase") is not { Object: var box } popup) return;
            if (Owned(currencyType) < amount)
            {
                PurchaseCurrency(amount, currencyType);
                onCancel?.Invoke();
                return;
            }
            // Another question that still stands there is answered with no.
            popup.Close();
            // English confirms a ticket purchase; others pay with tickets.
            box.Write("Dialog/Text", currencyType == CurrencyType.Diamonds
                ? Translations.GetTranslation("everything_else_40_0", "Confirm Diamond Purchase:")
                : Translations.Format("label_confirm_purchase", "Confirm {0} Purchase:", CurrencyName(currencyType, Translations.SelectedLanguage == Translations.Language.English ? 1 : 2)));
            ShowCurrencyIcon(box, "Dialog/Pay Button/", "Icon", currencyType);
            box.Write("Dialog/Name", goods.Diamonds > 0 ? $"{goods.Name} + {Translations.Diamonds(goods.Diamonds)}" : goods.Name);
            box.Write("Dialog/Left", () => Translations.Format("label_left_after_purchase", "You keep {0}", Amount(currencyType, Math.Max(0, Owned(currencyType) - amount) + (currencyType == CurrencyType.Diamonds ? goods.Diamonds : 0))));
            box.Write("Dialog/Small Print", goods.SmallPrint);
            if (goods.Picture == null) goods = goods with { Picture = Assets.Find<Sprite>(currencyType == CurrencyType.Tickets ? "ticket" : "pile") };
            if (box.Find<Image>("Dialog/Picture/Thing") is { } thing) goods.ShowOn(thing);
            box.Write("Dialog/Pay Button/Text", amount.ToString(CultureInfo.InvariantCulture));
            box.Find<Button>("Dialog/Pay Button").Rebind(() => popup.Accept(() =>
            {
                if (Buy(amount, currencyType, itemType, itemSubtype, itemId, onSuccess, goods.IsSettled)) Popup.Show("Dusk");
                else onCancel?.Invoke();
            }));
            popup.WhenClosed(onCancel);
            box.Active = true;
            if (goods.IsSettled != null) popup.Run(CloseWhenSettled());

            IEnumerator CloseWhenSettled()
            {
                yield return Wait.Until(goods.IsSettled);
                popup.Close();
            }
        });

    /// <summary>Says how much is needed and offers the store.</summary>
    public static void PurchaseCurrency(int count, CurrencyType currencyType)
    {
        if (Scenes.Find("Canvas")?.Find("Popups/Diamonds Popup") is not { } popup) return;
        popup.Write("Dialog/Top Text", currencyType == CurrencyType.Diamonds
            ? Translations.Count(count, "text_need_diamond", "You need {0} diamond to purchase that!", "everything_else_30_0", "You need {0} diamonds to purchase that!")
            : Translations.Format("text_need_purchase", "You need {0} {1} to purchase that!", count, CurrencyName(currencyType, count)));
        ShowCurrencyIcon(popup, "Dialog/", "Diamond Icon", currencyType);
        // During the first lessons the store is still shut.
        popup.Write("Dialog/Accept Button/Text", () => currencyType == CurrencyType.Diamonds && IntroScreen.TutorialState < IntroScreen.State.AllActive
            ? Translations.GetTranslation("scene_fine", "Got it") : Translations.GetTranslation("scene_to_the_store", "To the store"));
        popup.Active = true;
        PlaySound(Audio.AudioFile.NotEnoughTime);
        popup.Find<Button>("Dialog/Accept Button").Rebind(() =>
        {
            popup.Active = false;
            GameState.GetTaskSystem()?.Object.Active = false;
            var panels = PanelScript.Current;
            if (currencyType == CurrencyType.Diamonds) panels?.ClickDiamonds();
            if (currencyType == CurrencyType.EventCurrency) panels?.ClickPESCurrency();
            if (currencyType == CurrencyType.Tickets) GameState.FindChild("Popups/Ticket Booth Popups/Ticket Shop")?.Active = true;
        });
    }

    public static void PurchaseTimeBlocks(int requiredTimeBlocks)
    {
        Scenes.Find("Canvas")?.Find<TimePurchase>("Popups/No Time Popup")?.Init(requiredTimeBlocks);
        PlaySound(Audio.AudioFile.NotEnoughTime);
    }

    static int Owned(CurrencyType currency) => currency switch
    {
        CurrencyType.Tickets => PlayerResources.Tickets,
        CurrencyType.EventCurrency => PlayerResources.Diamonds,
        _ => GetDiamonds(),
    };

    internal static string Amount(CurrencyType currency, int count) => currency switch
    {
        CurrencyType.Diamonds => Translations.Diamonds(count),
        CurrencyType.Tickets => Translations.Tickets(count),
        _ => Translations.Format("season_amount", "{0} {1}", Translations.Number(count), CurrencyName(currency, count)),
    };

    /// <param name="currency">Whose name.</param>
    /// <param name="count">One has another name than many.</param>
    internal static string CurrencyName(CurrencyType currency, int count = int.MaxValue) => (currency, count) switch
    {
        (CurrencyType.Tickets, 1) => Translations.GetTranslation("ticket_name", "Ticket"),
        (CurrencyType.Tickets, _) => Translations.GetTranslation("ticket_name_p", "Tickets"),
        (CurrencyType.Diamonds, 1) => Translations.GetTranslation("limited_time_events_44_0", "Diamond"),
        (CurrencyType.Diamonds, _) => Translations.GetTranslation("text_diamonds", "Diamonds"),
        (_, 1) => Translations.GetTranslation("currency_name", PesManager.ActivePES?.CurrencyNameSingular ?? ""),
        _ => Translations.GetTranslation("currency_name_p", PesManager.ActivePES?.CurrencyNamePlural ?? ""),
    };

    static void ShowCurrencyIcon(SceneObject popup, string place, string diamond, CurrencyType currency)
    {
        popup.Show(place + diamond, currency == CurrencyType.Diamonds);
        popup.Show(place + "Alternate Icon", currency == CurrencyType.EventCurrency);
        popup.Show(place + "Ticket Icon", currency == CurrencyType.Tickets);
    }

    static void Report(string resource, string itemType, string itemSubtype, string itemId, int before, int now) =>
        AnalyticsManager.OnResourceChange(resource, itemType, itemSubtype, itemId, (now - before).ToString(CultureInfo.InvariantCulture), now.ToString(CultureInfo.InvariantCulture), Universe.CurrentUniverseId);
}
