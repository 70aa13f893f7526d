namespace Swoonly.Game;

/// <summary>One slot of the sheet: a gift, or something to wear.</summary>
public sealed class Gift : Component
{
    public GiftModel? GiftData { get; private set; }
    public OutfitModel? OutfitData { get; private set; }
    public string Title { get; private set; } = "";
    public Sprite? GiftImage { get; private set; }
    public Requirement.OutfitType OutfitType => OutfitData?.OutfitType ?? Requirement.OutfitType.None;

    static Girl Her => Girls.CurrentGirl!;

    bool IsOwned => (Her.Wardrobe & OutfitType) != 0;

    /// <summary>What the ticket booth asks for it, if it has it.</summary>
    Store2.KorvaneItem? Prize => TicketBooth.FindOutfit(Her.GirlName, OutfitType);

    public static bool GetsOutfitFromPack(Balance.GirlName girl) => girl is < Balance.GirlName.DarkOne or Balance.GirlName.Vedova;

    public void Init(GiftModel gift)
    {
        (GiftData, OutfitData) = (gift, null);
        Title = Translations.TranslateGift(gift.Id, Her.GirlName);
        GiftImage = gift.GetSprite(Her.GirlName);
        if (Array.Exists(Her.Requirements, r => r.Gift == gift && r.IsCoffee))
            (Title, GiftImage) = (Translations.Coffee, Assets.Find<Sprite>("coffee"));
        ShowBasics(OpenPurchase);
        Show(price: NumberFormatter.ToPrefixedNumber(gift.Price, shortHand: true));
        ShowWanted(gift);
    }

    public void Init(OutfitModel outfit)
    {
        (GiftData, OutfitData) = (null, outfit);
        Title = Translations.TranslateOutfit(outfit.OutfitType);
        GiftImage = outfit.Sprite;
        ShowBasics(OpenPurchase);
        Object.Show("Wanted", false);
        var cost = Balance.GetOutfitDiamondCost(OutfitType, Her.GirlName);
        if (IsOwned) ShowWardrobe();
        else if (cost > 0) Show(diamonds: cost.ToString(CultureInfo.InvariantCulture));
        else if (Prize is { } prize)
        {
            Show(tickets: Translations.Number(prize.Price));
            Object.Get<Button>().Rebind(() =>
            {
                Utilities.PlaySound(Audio.AudioFile.Select);
                PesEventCenterManager.ShowTicketBoothDeeplink(prize.Id);
            });
        }
        else Show(locked: Translations.GetTranslation("everything_else_108_0", "Outfit\nLocked"));
    }

    void ShowWardrobe()
    {
        if (!Her.IsLover)
        {
            Show(locked: Translations.GetTranslation("everything_else_120_0", "Unlocks at\nLover Level"));
            return;
        }
        Show(wear: true);
        SetCheck();
        Object.Get<Button>().Rebind(() =>
        {
            Utilities.PlaySound(Audio.AudioFile.Select);
            Her.RequestClothing(Her.Clothing == OutfitType ? Requirement.OutfitType.None : OutfitType, OnOutfitChanged);
            GameState.GetGirlScreen()?.UpdateGifts();
        });
    }

    /// <summary>What was paid for arrives.</summary>
    public void OnGift(int quantity)
    {
        var screen = GameState.GetGirlScreen();
        if (OutfitData is { } outfit)
        {
            // Hers from this moment on, whatever the screen shows.
            Her.OwnOutfit(outfit.OutfitType);
            Her.RequestClothing(outfit.OutfitType, SetCheck);
            screen?.GiftGirl(5, outfit: true);
            PlayerResources.GiftCount++;
            Init(outfit);
            UpdateInteractable();
        }
        else if (GiftData is { } gift)
        {
            Her.GiveGift(gift, quantity);
            screen?.GiftGirl(Girls.Saturated((double)quantity * gift.GetHearts(Her.GirlName)), outfit: false);
            PlayerResources.GiftCount = (int)Math.Min(int.MaxValue, (long)PlayerResources.GiftCount + quantity);
            if (Her.GirlName == Balance.GirlName.Vodi && GiftImage != null) screen?.Object.GetBelow<SpriteCannon>()?.Emit(quantity, GiftImage);
            screen?.HideInteractions();
        }
        Jadeport.SubmitStat("GiftCount", PlayerResources.GiftCount);
    }

    public void UpdateInteractable()
    {
        if (Object.Get<Button>() is not { } button) return;
        button.Interactable = OutfitData == null
            || (Her.IsLover && (IsOwned || Balance.GetOutfitDiamondCost(OutfitType, Her.GirlName) > 0 || Prize != null));
        if (OutfitData != null) SetCheck();
        else ShowLook();
    }

    public void SetCheck()
    {
        Object.Show("Wear/Check", Her.Clothing == OutfitType);
        ShowLook();
    }

    void ShowLook() => Object.Get<GiftLook>()?.Show(
        Object.Find("Not Available") is { Active: true } ? GiftLook.State.Locked
        : OutfitData == null ? GiftData?.Price > PlayerResources.Cash ? GiftLook.State.TooDear : GiftLook.State.Usual
        : Her.Clothing == OutfitType ? GiftLook.State.Worn
        : Her.IsLover ? GiftLook.State.Usual : GiftLook.State.TooDear);

    public void OnOutfitChanged()
    {
        SetCheck();
        GameState.GetGirlScreen()?.SetGirlOutfit();
    }

    public string? GetAnalyticsId()
    {
        if (GiftData != null) return $"gift_{GiftData.Id}";
        if (OutfitData != null) return $"outfit_{OutfitData.Id}";
        Log.Error("Gift has null data!");
        return null;
    }

    void OpenPurchase()
    {
        Utilities.PlaySound(Audio.AudioFile.Select);
        GameState.FindChild<GiftPurchase>("Girls/Popups/Gift Buy Popup")?.Init(this);
    }

    void ShowBasics(Action click)
    {
        Object.Write("Gift Name", Title);
        Object.Find<Image>("Gift Image")?.Sprite = GiftImage;
        Object.Get<Button>().Rebind(click);
    }

    /// <summary>Only one of them stands below the picture.</summary>
    void Show(string? price = null, string? diamonds = null, string? tickets = null, string? locked = null, bool wear = false)
    {
        Object.Show("Price/Gift Price", (price ?? diamonds ?? tickets) != null);
        Object.Show("Price/Money", price != null);
        Object.Show("Price/Diamond", diamonds != null);
        Object.Show("Price/Ticket", tickets != null);
        Object.Show("Not Available", locked != null);
        Object.Show("Wear", wear);
        Object.Write("Price/Gift Price", price ?? diamonds ?? tickets ?? "");
        Object.Write("Not Available", locked ?? "");
    }

    /// <summary>"4/10" on what she is waiting for, if she has told.</summary>
    void ShowWanted(GiftModel gift)
    {
        var wish = Her.WishFor(gift);
        Object.Show("Wanted", wish is { IsSecret: false });
        if (wish != null) Object.Write("Wanted/Text", $"{wish.GetCurrentValue():0}/{wish.TargetValue:0}");
    }
}
