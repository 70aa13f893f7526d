namespace Swoonly.Game;

/// <summary>The events panel: who is meant, and the clocks.</summary>
public sealed partial class TaskManager
{
    const string Rewards = "Dialog/Rewards/";
    const string Picture = Rewards + "Image";

    float tick = 1;
    bool isAsking;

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

    protected override void OnDisabled()
    {
        // The bar stays in reach below the question.
        Object.Show(MissedQuestion, false);
        DebugCanvasController.Current?.HandleLteWidget(enableWidget: false);
    }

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
            Notifications.Answer("limited_time_events_26_0", "Could not connect to our backend server.  Do you have internet access?");
        else if (CurrentEvent != null && IsOn(CurrentEvent, Now)) Open();
        else Utilities.CheckCachedServerTime(valid =>
        {
            if (valid) LoadEventInternal();
            if (valid && CurrentEvent != null) Open();
            else Notifications.Answer("limited_time_events_27_0", "Could not load the current event.");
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
            LoadEventInternal();
            // Nobody is left before an event that is over.
            if (CurrentEvent == null && Object.IsShown) PanelScript.Current?.ClickGirl();
            return;
        }
        if (TaskOfToday(0) != shown[0])
        {
            ShowTasks();
            UpdateDayIcons();
        }
        for (var i = 0; i < TasksADay; i++) UpdateTask(i, now);
        FollowOwned();
        ShowClocks(CurrentEvent.EndTimeUTC - now);
    }

    void ShowClocks(TimeSpan left)
    {
        var countdown = Utilities.CreateClock(left);
        Object.Write(Rewards + "Next Event Timer", $"{Translations.GetTranslation("limited_time_events_2_0", "Next event in:")} {countdown}");
        // Events end at midnight, so the rest of a day is the same.
        Object.Write("Dialog/Tasks/Layout/Information/New Tasks Timer", Utilities.CreateCountdownDay(left));
        Object.Write("Dialog/Tasks/Layout/Information/Today", WillOutlast(left) ? Translations.GetTranslation("event_started_tasks_count", "Started tasks still count") : Translations.GetTranslation("scene_today", "Today"));
        Object.Write(Missed + "Offer Ends", $"{Translations.GetTranslation("limited_time_events_6_1", "Offer Expires:")} {countdown}");
    }

    /// <summary>Whether a task takes longer than this day. It counts all the same, but beside the clock it looks too late.</summary>
    bool WillOutlast(TimeSpan left)
    {
        var today = left.TotalSeconds % TimeSpan.SecondsPerDay;
        return shown.Any(task => task is { Complete: false, TaskData: { } data } && (task.IsRunning ? task.SecondsLeft(Now) : data.Duration.TotalSeconds) > today);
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
        Object.Write(Picture + "/Name", Translations.InCapitals(caption));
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
}
