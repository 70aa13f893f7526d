namespace Swoonly.Game;

/// <summary>A kind of date: the button that sells it, and the evening itself. A date that runs when the game ends never happened.</summary>
public sealed class Date : Component, IUpdateable
{
    /// <summary>Her pictures load slowly on purpose.</summary>
    const float ShortestWithDodizez = 5;

    SceneObject? overlay;
    float currentTime;
    int dateTimeCost;
    Image? progressBar;
    Text? timeRemaining;

    public DateModel Data { get; set; } = null!;
    public Requirement.DateType DateType => Data.DateType;

    /// <summary>Also while it waits to be completed.</summary>
    public bool IsUnderWay { get; private set; }

    bool HasEnded => Complete is { Active: true };
    SceneObject? Complete => overlay?.Find("Dialog/Progress Container/Complete Button");
    SceneObject? Again => overlay?.Find("Dialog/Progress Container/Again Button");

    static float Speed => GameState.TimeMultiplier.Value * GameState.PurchasedAdMultiplier;
    static bool IsWithDodizez => Girls.CurrentGirl is { GirlName: Balance.GirlName.Dodizez };

    protected override void OnStart()
    {
        overlay = GameState.currentState?.Object.Find("Girls/Popups/Date Overlay");
        Utilities.Rebind(Object.Get<Button>(), () =>
        {
            if (GameState.GetGirlScreen()?.DateInteraction is { } list) list.Active = false;
            GameState.FindChild<GiftPurchase>("Girls/Popups/Date Buy Popup")?.Init(this);
        });
        _ = Translations.CurrentLanguage + ShowTitle;
        Utilities.SetText(Object, "Price", Data.Price.ToString("n0", Translations.CultureContext));
        Utilities.SetText(Object, "Time Text", $"x{Data.TimeBlocks}");
        if (Object.Find<Image>("Date Icon") is { } icon) icon.Sprite = Data.Icon;
    }

    protected override void OnDestroyed() => _ = Translations.CurrentLanguage - ShowTitle;

    void ShowTitle(int _) => Utilities.SetText(Object, "Title", Translations.TranslateDate(DateType));

    /// <param name="timeCost">Blocks that it holds; a date paid with diamonds holds none.</param>
    /// <param name="dateCount">Always one.</param>
    public bool OnDate(int timeCost, int dateCount = 1)
    {
        overlay ??= GameState.currentState?.Object.Find("Girls/Popups/Date Overlay");
        if (overlay == null || FreeTime.Free < timeCost || IsUnderWay) return false;
        IsUnderWay = true;
        dateTimeCost = timeCost;
        currentTime = 0;
        Utilities.Rebind(Complete?.Get<Button>(), OnCompleteButton);
        Utilities.Rebind(overlay.Find<Button>("Background"), OnCompleteButton);
        Utilities.Rebind(Again?.Get<Button>(), GoAgain);
        ChooseBar();
        ShowPlace();
        ShowEnd(false);
        if (overlay.Get<BackButtonView>() is { } view)
        {
            view.CanBeDisabled = false;
            view.RemoveDoOnPopAction();
            view.SetOnPopOnlyFromBackButton(true);
        }
        overlay.Active = true;
        Controller?.LockView();
        FreeTime.AllocateDateTime(timeCost);
        GameState.RegisterUpdate(this);
        return true;
    }

    public GameState.UpdateType PerformUpdate(float dt)
    {
        var length = (float)Data.Time;
        if (IsWithDodizez) length = Math.Max(length, Speed * ShortestWithDodizez);
        if (HasEnded) OfferAgain();
        else if (currentTime + dt >= length) End();
        else
        {
            currentTime += dt;
            Show(currentTime / length, (length - currentTime) / Speed);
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
        // Before the overlay goes: hiding it must not give the same date twice.
        if (overlay?.Get<BackButtonView>() is { } view)
        {
            view.RemoveDoOnPopAction();
            view.CanBeDisabled = true;
        }
        Controller?.UnlockView();
        if (overlay != null) overlay.Active = false;
        IsUnderWay = false;
        currentTime = 0;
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
        if (FreeTime.Free < Data.TimeBlocks) Utilities.PurchaseTimeBlocks(Data.TimeBlocks - FreeTime.Free);
        else if (PlayerResources.Cash >= Data.Price)
        {
            PlayerResources.PlayerSubtractCash(Data.Price, "date", Girls.CurrentGirl?.GetAnalyticsId() ?? "", Data.Name);
            OnDate(Data.TimeBlocks);
        }
    }

    void End()
    {
        Controller?.UnlockView();
        overlay?.Get<BackButtonView>()?.SetDoOnPopAction(OnCompleteButton);
        ShowEnd(true);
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

    void Show(float done, float secondsLeft)
    {
        // Her bar moves in steps, and is never quite full.
        if (progressBar != null) progressBar.Fill = IsWithDodizez ? MathF.Round(done * 34) / 34.6f + 0.00882353f : done;
        if (timeRemaining != null) timeRemaining.Value = Translations.Format("everything_else_97_0", "Time Remaining: {0}", $"{MathF.Round(secondsLeft)}s");
        if (overlay?.Find<Image>("Dialog/Date Image/Background") is { } place) place.Pixels = IsWithDodizez && done < 1 ? new Pixelation(Math.Max(2, 48 * (1 - done)), 2, 0, 1080) : null;
    }

    void ShowEnd(bool ended)
    {
        SetActive("Complete Button", ended);
        SetActive("Again Button", false);
        SetActive("Amount Text", false);
        SetActive(IsWithDodizez ? "ProgressImage Background Dodizez" : "ProgressImage Background", !ended);
        if (overlay?.Find<Button>("Background") is { } background) background.Interactable = ended;
        if (timeRemaining != null) timeRemaining.Value = "";
    }

    void ChooseBar()
    {
        SetActive("ProgressImage Background", !IsWithDodizez);
        SetActive("ProgressImage Background Dodizez", IsWithDodizez);
        progressBar = overlay?.Find<Image>($"Dialog/Progress Container/{(IsWithDodizez ? "ProgressImage Background Dodizez" : "ProgressImage Background")}/DateProgressBar");
        timeRemaining = overlay?.Find<Text>("Dialog/Progress Container/Time Remaining");
    }

    void ShowPlace()
    {
        if (overlay?.Find<Image>("Dialog/Date Image/Background") is { } place)
            place.Sprite = !Universe.PES && Girl.GetLove(Balance.GirlName.VEzara) < (int)Girl.LoveLevel.Lover && Girls.IsUnlocked(Balance.GirlName.Karma) ? Data.Sprite2 : Data.Sprite1;
        if (overlay?.Find<Figure>("Dialog/Date Image/Background/Girl Overlay") is { } figure) figure.Skeleton = Girls.CurrentGirl?.GetSkeleton(Girl.SpriteType.Happy);
    }

    void ShowCount()
    {
        if (Girls.CurrentGirl is not { Love: < (int)Girl.LoveLevel.Lover } girl) return;
        if (girl.Requirements.LastOrDefault(r => r.Type == Requirement.RequirementType.Date && r.Date == DateType) is not { } wish || girl.DateCount[wish.Index] + 1 >= wish.Count) return;
        SetActive("Amount Text", true);
        if (overlay != null) Utilities.SetText(overlay, "Dialog/Progress Container/Amount Text", $"{Translations.GetTranslation("everything_else_18_1", "Gone On:")} {girl.DateCount[wish.Index] + 1:n0}/{wish.Count:n0}");
    }

    static BackButtonController? Controller => GameState.currentState?.Object.Get<BackButtonController>();

    void SetActive(string name, bool shown)
    {
        if (overlay?.Find("Dialog/Progress Container/" + name) is { } o) o.Active = shown;
    }
}
