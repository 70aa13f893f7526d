namespace Swoonly.Game;

/// <summary>Asks before something is bought for her, and how it shall be paid.</summary>
public sealed class GiftPurchase : Component
{
    /// <summary>What is too dear stands on a pale button.</summary>
    static readonly Color PaleInk = Color.Parse("#6F5068");

    const string Money = "<sprite index=2> ";
    const string Heart = "<sprite index=3> ";
    const string Diamond = "<sprite index=4> ";

    static readonly string[] OneAtATime = ["Potion", "USB"];

    Gift? selectedGift;
    Date? selectedDate;
    double moneyCost;
    int diamondCost;
    int quantity = 1;
    long hearts;

    public Image? Icon { get; set; }

    /// <summary>Whom it is for.</summary>
    public Image? Her { get; set; }
    public Image? TimeIcon { get; set; }
    public Button? PayMoney { get; set; }

    bool IsSingle => selectedGift?.GiftData is not { } gift || (!Universe.PES && OneAtATime.Contains(gift.Name));

    protected override void OnFrame()
    {
        // Her heart grows meanwhile.
        if (Girls.CurrentGirl is { } girl && girl.Hearts != hearts) CalculateShipping();
        if (PayMoney == null) return;
        PayMoney.Interactable = moneyCost != 0 && moneyCost <= PlayerResources.Cash;
        Object.Find<Text>("Dialog/Money Cost Amount")?.Tint = PayMoney.Interactable ? Color.White : PaleInk;
    }

    public void Init(Date date)
    {
        if (Girls.CurrentGirl is not { } girl) return;
        (selectedDate, selectedGift) = (date, null);
        date.Expect();
        moneyCost = date.Data.Price;
        diamondCost = date.Data.DiamondCost;
        Write("Purchase Title", () => Translations.Format("everything_else_17_0", "Are you sure you want to go on:\n{0} with {1}?", Translations.TranslateLongDate(date.DateType), Translations.TranslateGirlName(girl.Data.Name)));
        Write("Money Cost Amount", () => Money + NumberFormatter.ToRoundNumber(moneyCost));
        Write("Pay Diamonds Button/Text", () => $"{Diamond}{diamondCost}");
        Write("Heart Payout Text", () => Payout(Translations.Number(date.Data.Hearts)));
        Write("Time Cost Amount", () => $"x{date.Data.TimeBlocks}");
        Open(date.Data.Icon, isDate: true);
    }

    public void Init(Gift gift)
    {
        if (Girls.CurrentGirl is not { } girl) return;
        (selectedDate, selectedGift, quantity) = (null, gift, 1);
        if (gift.GiftData != null) CalculateShipping();
        else
        {
            moneyCost = 0;
            diamondCost = Balance.GetOutfitDiamondCost(gift.OutfitType, girl.GirlName);
            Write("Purchase Title", () => Question(gift.Title, girl));
            Write("Quantity Text", () => "x 1");
            Write("Money Cost Amount", () => NoMoney);
            Write("Pay Diamonds Button/Text", () => $"{Diamond}{diamondCost}");
            Write("Heart Payout Text", static () => Payout("5"));
            ShowNeeds(5, girl);
        }
        Open(gift.GiftImage, isDate: false);
        if (Universe.PES) Write("General Text", () => Translations.Format("gift_or_use", "or use {0}", Utilities.CurrencyName(Utilities.HardCurrency)));
        foreach (var name in new[] { "Add Quantity Button", "Remove Quantity Button" })
            Object.Find<Button>("Dialog/" + name)?.Interactable = !IsSingle;
    }

    public void CalculateShipping()
    {
        if (selectedGift is not { GiftData: { } gift } chosen || Girls.CurrentGirl is not { } girl) return;
        hearts = girl.Hearts;
        moneyCost = (double)gift.Price * quantity;
        diamondCost = gift.GetGiftDiamondCost(quantity);
        Write("Purchase Title", () => Question(chosen.Title, girl));
        Write("Quantity Text", () => "x " + NumberFormatter.ToRoundNumber(quantity));
        Write("Money Cost Amount", () => moneyCost == 0 ? NoMoney : Money + NumberFormatter.ToPrefixedNumber(moneyCost, shortHand: true));
        Write("Pay Diamonds Button/Text", () => $"{Diamond}{Translations.Number(diamondCost)}");
        var gives = (double)gift.GetHearts(girl.GirlName) * quantity;
        Write("Heart Payout Text", () => Payout(NumberFormatter.ToPrefixedNumber(gives, shortHand: true)));
        ShowNeeds(gives, girl);
    }

    void ShowNeeds(double gives, Girl girl)
    {
        if (Object.Find("Dialog/Needs") is not { } needs) return;
        var wanted = Math.Max(1.0, girl.HeartRequirement);
        var has = girl.IsLover ? wanted : girl.Hearts;
        needs.Find<Image>("Has")?.Fill = (float)(has / wanted);
        needs.Find<Image>("Gift")?.Fill = (float)Math.Min(1, (has + gives) / wanted);
        // Whatever she is given, one heart is left.
        var left = wanted - Math.Max(1, has + gives);
        needs.Write("Text", () => girl.IsLover ? ""
            : left > 0 ? Translations.Format("gift_hearts_left", "Then she needs {0} more", NumberFormatter.ToPrefixedNumber(left, shortHand: true))
            : has < wanted ? Translations.GetTranslation("gift_hearts_full", "Then her heart is full")
            : Translations.GetTranslation("gift_hearts_were_full", "Her heart is full already"));
    }

    public void IncreaseQuantity() => Step(1);
    public void DecreaseQuantity() => Step(-1);

    void Step(int by)
    {
        if (IsSingle) return;
        quantity = GiftModel.Quantities[Math.Clamp(Array.IndexOf(GiftModel.Quantities, quantity) + by, 0, GiftModel.Quantities.Length - 1)];
        CalculateShipping();
    }

    public void OnClickClose() => Object.Active = false;

    public void OnClickAccept()
    {
        Object.Active = false;
        if (GameState.GetGirlScreen()?.OffersLevel() == true) return;
        selectedDate?.Buy();
        if (selectedGift is not { GiftData: { } gift } || moneyCost <= 0 || PlayerResources.Cash < moneyCost) return;
        PlayerResources.PlayerSubtractCash(moneyCost, "gift", Girls.CurrentGirl?.GetAnalyticsId() ?? "", gift.Name);
        selectedGift.OnGift(quantity);
    }

    public void OnClickDiamond()
    {
        if (GameState.GetGirlScreen()?.OffersLevel() == true || (selectedDate is { } wanted && !wanted.CanStart(0))) return;
        if ((selectedGift?.GetAnalyticsId() ?? (selectedDate is { } date ? $"date_{date.Data.Id}" : null)) is not { } item) return;
        Utilities.BuyNow(diamondCost, selectedGift != null ? "gift_purchase" : "date_purchase", Girls.CurrentGirl?.GetAnalyticsId() ?? "", item, OnConfirmDiamond);
    }

    public void OnConfirmDiamond()
    {
        Object.Active = false;
        selectedGift?.OnGift(quantity);
        if (selectedDate is { } date && !date.OnDate(0)) Utilities.AwardDiamondsPlayerInitiated(diamondCost, "date_refund", $"date_{date.Data.Id}");
        GameState.currentState?.QueueQuickSave();
    }

    static string NoMoney => Translations.GetTranslation("gift_no_money", "N/A");

    static string Payout(string hearts) => $"{Heart}{Translations.GetTranslation("everything_else_16_1", "Gives:")} {hearts}";

    static string Question(string what, Girl girl) =>
        Translations.Format("everything_else_15_0", "Are you sure you want to buy:\n{0} for {1}?", what, Translations.TranslateGirlName(girl.Data.Name));

    void Open(Sprite? icon, bool isDate)
    {
        Icon?.Sprite = icon;
        Her?.Sprite = Girls.CurrentGirl?.GetPicture(Girl.SpriteType.Happy, PersonFrame.Icon);
        TimeIcon?.Object.Active = isDate;
        foreach (var (name, shown) in new[] { ("Time Cost Amount", isDate), ("Quantity Text", !isDate), ("Needs", !isDate), ("Add Quantity Button", !isDate), ("Remove Quantity Button", !isDate) })
            Object.Show("Dialog/" + name, shown);
        Object.Active = true;
    }

    void Write(string name, Func<string> text) => Object.Write("Dialog/" + name, text);
}
