namespace Swoonly.Game;

/// <summary>The events panel: what can be won, the days with their tokens, and the clocks.</summary>
public sealed partial class TaskManager
{
    const string Rewards = "Dialog/Rewards/";
    const string Picture = Rewards + "Image";

    // A week fills two rows; more days are drawn smaller.
    static readonly Vector2 DayCell = new(130);
    static readonly Vector2 SmallDayCell = new(105);
    const int Week = 7;

    static readonly Color Today = Color.Bytes(174, 255, 180);

    float tick = 1;
    bool isAsking;

    /// <summary>Earned in the running event.</summary>
    int tokens;

    /// <summary>Copied for every day.</summary>
    public SceneObject? TaskDay { get; set; }

    public SceneObject? Token { get; set; }

    protected override void OnStart()
    {
        for (var i = 0; i < TasksADay; i++)
        {
            var (row, ui) = (i, GetTaskTransform(i));
            ui.Find<Button>("Description").Rebind(() => PressTask(row));
            ui.Find<Button>("Purchase").Rebind(() => PurchaseTask(row));
            ui.Find<Button>(SkipAd).Rebind(() => WatchAd(row));
        }
        Translations.CurrentLanguage.Follow(LanguageChange);
    }

    protected override void OnEnabled()
    {
        if (CurrentEvent is { RewardSprite: null }) LoadRewardSprite();
    }

    protected override void OnDisabled() => DebugCanvasController.Current?.HandleLteWidget(enableWidget: false);

    protected override void OnFrame()
    {
        tick += Time.Delta;
        if (tick < 1 || isAsking) return;
        tick %= 1;
        isAsking = true;
        Utilities.CheckCachedServerTime(Tick, this);
    }

    /// <summary>Comes to the panel from wherever the player is. Without an event the player stays there and hears why.</summary>
    public void OpenLTEPanel()
    {
        if (!KorvaneClient.LoggedIn)
            Notifications.AddNotification(Notifications.NotificationType.Message, "limited_time_events_26_0", "Could not connect to our backend server.  Do you have internet access?");
        else if (CurrentEvent != null && IsOn(CurrentEvent, Now)) Open();
        else LoadEventInternal(() =>
        {
            if (CurrentEvent != null) Open();
            else Notifications.AddNotification(Notifications.NotificationType.Message, "limited_time_events_27_0", "Could not load the current event.");
        });
    }

    void Open()
    {
        PanelScript.Current?.ShowEvents(Object);
        (tick, isAsking) = (1, false);
        DebugCanvasController.Current?.HandleLteWidget(enableWidget: true);
        CompareAgainstServer();
        ShowTasks();
        UpdateDayIcons();
    }

    void Tick(bool valid)
    {
        isAsking = false;
        if (!valid) return;
        var now = Now;
        if (CurrentEvent == null || !IsOn(CurrentEvent, now))
        {
            LoadEventInternal(() =>
            {
                // Nobody is left before an event that is over.
                if (CurrentEvent == null && Object.IsShown) PanelScript.Current?.ClickGirl();
            });
            return;
        }
        if (TaskOfToday(0) != shown[0])
        {
            ShowTasks();
            UpdateDayIcons();
        }
        for (var i = 0; i < TasksADay; i++) UpdateTask(i, now);
        ShowClocks(CurrentEvent.EndTimeUTC - now);
    }

    void ShowClocks(TimeSpan left)
    {
        var countdown = Utilities.CreateClock(left);
        Object.Write(Rewards + "Next Event Timer", $"{Translations.GetTranslation("limited_time_events_2_0", "Next event in:")} {countdown}");
        // Events end at midnight, so the rest of a day is the same.
        Object.Write("Dialog/Tasks/Layout/Information/New Tasks Timer", Utilities.CreateCountdownDay(left));
        Object.Write(Missed + "Offer Ends", $"{Translations.GetTranslation("limited_time_events_6_1", "Offer Expires:")} {countdown}");
    }

    /// <summary>Everything that changes with the event.</summary>
    void ShowEvent()
    {
        ShowTitle();
        ShowClocks(CurrentEvent!.EndTimeUTC - Now);
        BuildDays();
        if (CurrentEvent.RewardSprite == null) LoadRewardSprite();
        else ShowRewardSprite();
        ShowWhoIsMeant();
        ShowTasks();
        UpdateDayIcons();
        SetUpPreviousReward();
    }

    void ShowWhoIsMeant()
    {
        var isGirl = BringsOnlyGirl(CurrentEvent!);
        var caption = Caption(CurrentEvent!);
        Object.Show(Picture + "/Text", !isGirl);
        Object.Show(Picture + "/Name", isGirl);
        Object.Write(Picture + "/Text", caption);
        Object.Write(Picture + "/Name", caption.ToUpperInvariant());
    }

    void ShowTitle()
    {
        var now = CurrentEvent!;
        var lines = Translations.WithLineBreaks(TitleOf(now)).Split('\n', 2);
        var goal = lines.Length > 1 ? lines[1]
            : now.TokenRequirement == 1 ? Translations.GetTranslation("scene_collect_one_token", "Collect 1 Token!")
            : Translations.Format("limited_time_events_21_0", "Collect {0} Tokens!", now.TokenRequirement);
        Object.Write("Title/Text", $"{lines[0]}\n<size=44>{goal}</size>");
    }

    public void LanguageChange(int language)
    {
        if (CurrentEvent == null) return;
        ShowTitle();
        ShowWhoIsMeant();
        SetUpPreviousReward();
        ShowTokens();
        LocalizeTasks();
    }

    void BuildDays()
    {
        if (Object.Find(Rewards + "Days") is not { } days || TaskDay == null) return;
        days.DestroyChildren();
        for (var day = 0; day < CurrentEvent!.EventDuration.TotalDays; day++) TaskDay.CopyTo(days).Write("Day", Number(day + 1));
        if (Object.Find(Rewards + "Tokens") is { } row && Token != null)
        {
            row.DestroyChildren();
            for (var i = 0; i < CurrentEvent.TokenRequirement; i++) Token.CopyTo(row);
        }
        days.Get<Grid>()!.Cell = CurrentEvent.EventDuration.TotalDays <= Week ? DayCell : SmallDayCell;
    }

    /// <summary>Shows which tokens were earned, and gives the event's reward when they suffice.</summary>
    public int UpdateDayIcons()
    {
        if (CurrentEvent is not { } now) return 0;
        var (days, today) = (Object.Find(Rewards + "Days")?.Children ?? [], CurrentDay);
        tokens = EpicTasks.Count(static t => t.Claimed);
        foreach (var (day, (task, cell)) in EpicTasks.Zip(days).Index())
        {
            cell.Show("Complete", task.Claimed);
            cell.Show("Missed", !task.Claimed && day < today);
            cell.Show("Day", !task.Claimed && day >= today);
            cell.Get<Image>()?.Tint = day == today ? Today : Color.White;
            cell.Show("Today", day == today);
        }
        if (tokens >= now.TokenRequirement && !IsCompletedEventSet(now.EventID))
            Claim(now.EventID, displayPopup: true, sendKorvaneUpdate: true, rebuildAchievements: true);
        ShowTokens();
        UpdateTimeBlockRequirement();
        return tokens;
    }

    void ShowTokens()
    {
        var now = CurrentEvent!;
        var isOwned = HasEquivalent(now.EventID);
        var price = isOwned || tokens >= now.TokenRequirement ? 0 : Math.Max(0, now.FinishCost - tokens * now.CostPerToken);
        Object.Show(Picture + "/Already Owned", isOwned);
        Object.Write(Rewards + "Progress Text", $"{Translations.GetTranslation("limited_time_events_20_0", "Progress:")} {tokens}/{now.TokenRequirement}");
        foreach (var (i, token) in (Object.Find(Rewards + "Tokens")?.AllBelow<Image>() ?? []).Index()) token.Alpha = i < tokens ? 1 : 0.3f;
        Object.Write(Rewards + "Purchase Now/Cost", Number(price));
        if (Object.Find<Button>(Rewards + "Purchase Now") is not { } buy) return;
        buy.Interactable = price > 0;
        buy.Object.Find<Text>("Cost")!.Tint = price > 0 ? Color.White : PlainInk;
        buy.Rebind(() => Utilities.ConfirmPurchase(price, new(Caption(now), now.RewardSprite, IsPhoto: true), "purchase_lte_reward", "", $"lte_{now.EventID}", () => BuyTokens(now)));
    }

    void BuyTokens(EventData bought)
    {
        // The event may have ended while the question stood there: what was paid for is given all the same.
        if (CurrentEvent?.EventID == bought.EventID)
            foreach (var task in EpicTasks.Where(static t => !t.Claimed).Take(bought.TokenRequirement - tokens)) task.Finish();
        Claim(bought.EventID, displayPopup: true, sendKorvaneUpdate: true, rebuildAchievements: true);
        StoreState();
        ShowTasks();
        UpdateDayIcons();
    }

    /// <summary>The picture of what can be won, and the event's icon.</summary>
    public void LoadRewardSprite() => LoadPictures(CurrentEvent!, ShowRewardSprite);

    static void LoadPictures(EventData e, Action then)
    {
        GameState.AssetManager?.GetBundle("universe/" + e.AssetBundleName, downloadWithoutPrompt: true, bundle =>
        {
            if (bundle == null) return;
            e.RewardSprite = bundle.Load<Sprite>(e.RewardSpriteName) ?? (BringsOnlyGirl(e) ? PictureOf(e.RewardGirlsID[0]) : null);
            e.Icon = bundle.Load<Sprite>(e.IconName);
            // A newcomer's event is a copy of the calendar's.
            if (Universe.Events.TryGetValue(e.EventID, out var content)) (content.RewardSprite, content.Icon) = (e.RewardSprite, e.Icon);
            GameState.AssetManager.UnloadBundle(bundle);
            then();
        });
    }

    void ShowRewardSprite()
    {
        if (Object.Exists && Object.Find<Image>(Picture + "/Cut/Picture") is { } picture) MilestonePhoto.Fill(picture, CurrentEvent?.RewardSprite);
    }

    static bool BringsOnlyGirl(EventData e) => e is { RewardType: [EventRewardType.NewGirl], RewardGirlsID.Length: > 0 };

    static Sprite? PictureOf(short girlId) => Girl.FindGirl(girlId) is { } girl ? girl.LoverIcon ?? girl.Object.Find<Image>("Unlocked/Frame/Picture")?.Sprite : null;

    /// <summary>An event may have been won while nobody looked.</summary>
    static void Celebrate(EventData won)
    {
        if (won.RewardSprite != null) State?.Run(Show());
        else LoadPictures(won, () => State?.Run(Show()));

        IEnumerator Show()
        {
            yield return Turn.Of(Speaker.Report);
            Congratulate(won, Translations.GetTranslation("limited_time_events_30_0", "Event Complete!"), icon: null, WonText(won));
        }
    }
}
