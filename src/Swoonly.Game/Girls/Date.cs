namespace Swoonly.Game;

/// <summary>A kind of date: the button that sells it, and the evening itself.</summary>
public sealed partial class Date : Component, IUpdateable
{
    /// <summary>Real seconds: her pictures load slowly on purpose.</summary>
    const float ShortestWithDodizez = 5;

    float currentTime;
    int dateTimeCost;

    public DateModel Data { get; set; } = null!;
    public Requirement.DateType DateType => Data.DateType;

    /// <summary>Also while it waits to be completed.</summary>
    public bool IsUnderWay { get; private set; }

    static bool IsWithDodizez => Girls.CurrentGirl is { GirlName: Balance.GirlName.Dodizez };

    /// <summary>In game seconds.</summary>
    float Length => IsWithDodizez ? Math.Max((float)Data.Time, GameState.Speed * ShortestWithDodizez) : (float)Data.Time;

    protected override void OnStart()
    {
        Object.Get<Button>().Rebind(() =>
        {
            GameState.GetGirlScreen()?.DateInteraction?.Active = false;
            GameState.FindChild<GiftPurchase>("Girls/Popups/Date Buy Popup")?.Init(this);
        });
        Object.Write("Title", () => Translations.TranslateDate(DateType));
        Object.Write("Costs/Price", () => Translations.Number(Data.Price));
        Object.Write("Costs/Time Text", $"x{Data.TimeBlocks}");
        Object.Find<Image>("Window/Place")?.Sprite = Data.Sprite1;
        Object.Find<Image>("Date Icon")?.Sprite = Data.Icon;
    }

    /// <summary>Money comes in while somebody chooses.</summary>
    protected override void OnFrame()
    {
        var (hasMoney, hasDiamonds) = (PlayerResources.Cash >= Data.Price, PlayerResources.Diamonds >= Data.DiamondCost);
        Object.Get<Button>()?.Interactable = hasMoney || hasDiamonds;
        Object.Get<GiftLook>()?.Show(hasMoney ? GiftLook.State.Usual : hasDiamonds ? GiftLook.State.TooDear : GiftLook.State.Locked);
    }

    /// <summary>Whoever wants to be paid for a date asks first.</summary>
    /// <param name="timeCost">Blocks that it would hold. Without any it also starts when more are in use than there are.</param>
    public bool CanStart(int timeCost) => Overlay is { Active: false } && !IsUnderWay && (timeCost == 0 || FreeTime.Free >= timeCost);

    /// <summary>For money. Who has too few time blocks is offered some.</summary>
    public void Buy()
    {
        if (FreeTime.Free < Data.TimeBlocks) Utilities.PurchaseTimeBlocks(Data.TimeBlocks - FreeTime.Free);
        else if (PlayerResources.Cash >= Data.Price && CanStart(Data.TimeBlocks))
        {
            PlayerResources.PlayerSubtractCash(Data.Price, "date", Girls.CurrentGirl?.GetAnalyticsId() ?? "", Data.Name);
            OnDate(Data.TimeBlocks);
        }
    }

    /// <param name="timeCost">Blocks that it holds; a date paid with diamonds holds none.</param>
    /// <param name="dateCount">Always one.</param>
    public bool OnDate(int timeCost, int dateCount = 1)
    {
        if (!CanStart(timeCost)) return false;
        IsUnderWay = true;
        dateTimeCost = timeCost;
        currentTime = 0;
        Remember();
        OpenOverlay();
        FreeTime.AllocateDateTime(timeCost);
        GameState.RegisterUpdate(this);
        return true;
    }

    public GameState.UpdateType PerformUpdate(float dt)
    {
        var length = Length;
        if (HasEnded) OfferAgain();
        else if (currentTime + dt >= length) End();
        else
        {
            currentTime += dt;
            Show(currentTime / length, currentTime / GameState.Speed, (length - currentTime) / GameState.Speed);
        }
        return GameState.UpdateType.None;
    }

    public void SaveCurrentTime() { }

    public void OnCompleteButton()
    {
        if (!IsUnderWay || !HasEnded) return;
        Girls.CurrentGirl?.FinishDate();
        OnClose();
    }

    /// <summary>Gives the date to her and frees the evening.</summary>
    public void OnClose()
    {
        Overlay?.Active = false;
        IsUnderWay = false;
        currentTime = 0;
        Forget();
        Girls.CurrentGirl?.GiveDate(DateType, 1);
        GameState.GetGirlScreen()?.DateGirl(this);
        PlayerResources.DateCount++;
        Jadeport.SubmitStat("DateCount", PlayerResources.DateCount);
        GameState.GetGirlScreen()?.HideInteractions();
        FreeTime.FreeDateTime(dateTimeCost);
        GameState.UpdatePanels(GameState.UpdateType.Skill);
        GameState.UnregisterUpdate(this);
    }

    void GoAgain()
    {
        if (!IsUnderWay) return;
        OnClose();
        // The evening may have been all that she was waiting for.
        if (GameState.GetGirlScreen()?.OffersLevel() != true) Buy();
    }

    void End()
    {
        Overlay?.Get<BackButtonView>()?.SetLocksView(false);
        ShowEnd(true);
        // Diamonds buy one evening: nothing will stand beside it.
        if (Part("Complete Button") is { Parent: { } row } leave) leave.At = leave.At with { X = dateTimeCost == 0 ? (row.Width - leave.Width) / 2 : 0 };
        // Whoever looked away meanwhile hears it, also without her voice.
        if (Overlay is { IsShown: true }) Audio.Current?.PlayOnce(Audio.MoodUp);
        Begin(2);
        OfferAgain();
        ShowCount();
    }

    void OfferAgain()
    {
        if (Again is not { } again || again.Active) return;
        if (PlayerResources.Cash < Data.Price) return;
        again.Active = dateTimeCost != 0;
        GameState.UnregisterUpdate(this);
    }
}
