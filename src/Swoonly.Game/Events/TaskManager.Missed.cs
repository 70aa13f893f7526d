namespace Swoonly.Game;

/// <summary>The event before can still be bought while this one lasts.</summary>
public sealed partial class TaskManager
{
    const string Missed = "Dialog/Miss Reward/";
    const string MissedQuestion = "Confirm Previous Purchase";

    EventData? MissedEvent => CurrentEvent!.PreviousEventID is >= 1 and var id && CurrentEvent.EventID != NewcomerEvent && !IsCompletedEventSet(id) && !HasEquivalent(id)
        ? Universe.Events.GetValueOrDefault(id) : null;

    /// <summary>In the running event or the missed one.</summary>
    internal bool Sells(GirlModel girl, EventRewardType reward) =>
        CurrentEvent != null && new[] { CurrentEvent, MissedEvent }.Any(e => e != null && e.RewardGirlsID.Contains((short)girl.Id) && Gives(e, reward) && !HasEquivalent(e.EventID));

    /// <summary>Girls and outfits also come from elsewhere, and nobody pays for what he has.</summary>
    void FollowOwned()
    {
        ShowTokens();
        if (shown[0] is { DateStart: 0 } token) Redraw(token);
        if (MissedEvent != null) return;
        ShowOffer(false);
        Object.Show(MissedQuestion, false);
    }

    void SetUpPreviousReward()
    {
        var missed = MissedEvent;
        ShowOffer(missed != null);
        if (missed is not { EventID: var id } last) return;
        var price = Math.Clamp(last.FinishCost - last.CostPerToken * Math.Max(0, PlayerPrefs.GetInt(TokensOf(id))), 0, last.FinishCost);
        ShowMissedIcon(last);
        Object.Write(Missed + "Text", MissedText(last));
        Object.Write(Missed + "Purchase Last Event/Cost", Number(price));
        Object.Find<Button>(Missed + "Purchase Last Event").Rebind(() => ConfirmMissedPurchase(price, TitleOf(last), id, () =>
        {
            Claim(id, displayPopup: true, sendKorvaneUpdate: true, rebuildAchievements: true);
            ShowOffer(false);
        }));
    }

    void ShowOffer(bool isShown)
    {
        foreach (var part in Object.Find("Dialog/Miss Reward")?.Children ?? []) part.Active = part.Name == "Upcoming Events" ? !isShown : isShown;
    }

    void ShowMissedIcon(EventData last)
    {
        if (last.Icon == null) LoadPictures(last, Show);
        else Show();

        void Show()
        {
            if (Object.Exists) Object.Find<Image>(Missed + "Icon")?.Sprite = last.Icon;
        }
    }

    public void ConfirmMissedPurchase(int diamonds, string eventText, int lteId, Action OnSuccess) => KorvaneIntegration.VerifyIsCurrentSession(() =>
    {
        if (diamonds < 0 || Object.Find(MissedQuestion) is not { } question) return;
        if (PlayerResources.Diamonds < diamonds)
        {
            Utilities.PurchaseCurrency(diamonds, Utilities.CurrencyType.Diamonds);
            return;
        }
        question.Write("Dialog/Pay Button/Text", Number(diamonds));
        question.Write("Dialog/Event", Translations.Format("text_missed_event", "Missed Event: {0}", Translations.InOneLine(Translations.WithLineBreaks(eventText))));
        question.Write("Dialog/Small Print", SmallPrint.Of(Universe.Events.GetValueOrDefault((short)lteId)));
        question.Find<Image>("Dialog/Cut/Icon")?.Sprite = Universe.Events.GetValueOrDefault((short)lteId)?.Icon;
        question.Find<Button>("Dialog/Pay Button").Rebind(Pay);
        question.Active = true;

        void Pay()
        {
            question.Active = false;
            if (Utilities.Buy(diamonds, Utilities.CurrencyType.Diamonds, "purchase_lte_reward", "", $"lte_{lteId}", OnSuccess, () => IsCompletedEventSet(lteId))) Popup.Show("Dusk");
        }
    });
}
