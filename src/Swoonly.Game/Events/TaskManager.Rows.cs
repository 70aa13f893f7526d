namespace Swoonly.Game;

/// <summary>Today's three tasks on the screen.</summary>
public sealed partial class TaskManager
{
    const string SkipAd = "Ad Button";

    readonly SceneObject?[] _taskTransforms = new SceneObject?[TasksADay];

    /// <summary>What each row shows. After midnight a late answer must not be drawn over another day's task.</summary>
    readonly LTE.Task?[] shown = new LTE.Task?[TasksADay];

    /// <summary>By the kind of reward.</summary>
    public List<Sprite> TaskIcons { get; set; } = [];

    // Faces of a row's button.
    public Sprite? EpicSprite { get; set; }
    public Sprite? StandardSprite { get; set; }
    public Sprite? ClaimSprite { get; set; }
    public Sprite? CompleteSprite { get; set; }

    public SceneObject GetTaskTransform(int taskNumber)
    {
        if (taskNumber is < 0 or >= TasksADay) throw new ArgumentOutOfRangeException(nameof(taskNumber), "Only tasks 0 to 2 are supported");
        return _taskTransforms[taskNumber] ??= Object.Find($"Dialog/Tasks/Layout/Task {taskNumber + 1}") ?? throw new InvalidOperationException($"there is no row for task {taskNumber}");
    }

    void ShowTasks()
    {
        for (var i = 0; i < TasksADay; i++) SetTask(i, TaskOfToday(i));
    }

    void SetTask(int row, LTE.Task? task)
    {
        var ui = GetTaskTransform(row);
        ui.Active = task?.TaskData != null;
        shown[row] = task;
        if (task?.TaskData is not { } data) return;
        ui.Write("Reward/Text", data.RewardType switch
        {
            TaskRewardType.Cash => "$$",
            TaskRewardType.Job => Number(data.RewardAmount / 60),
            _ => Number(data.RewardAmount),
        });
        ui.Find<Image>("Reward/Icon")?.Sprite = TaskIcons.ElementAtOrDefault((int)data.RewardType);
        ui.Write("Description/Text", string.Create(CultureInfo.InvariantCulture, $"x{data.TimeBlockRequirement} / {data.Duration.Hours}:{data.Duration.Minutes:00}:00"));
        ui.Write("Purchase/Text", InstaFinish);
        Localize(ui, task);
        if (task.Claimed) ShowClaimed(ui);
        else if (task.Complete) ShowClaimable(ui, data);
        else if (task.DateStart != 0) ShowRunning(ui, task);
        else if (IsEpic(task) && BringsNothing(CurrentEvent!)) ShowOwned(ui);
        else ShowStart(ui, task);
    }

    void ShowStart(SceneObject ui, LTE.Task task)
    {
        ShowButton(ui, IsEpic(task) ? EpicSprite : StandardSprite, Translations.GetTranslation("limited_time_events_15_0", "Start"), isCostShown: true);
        Dim(ui, 1);
    }

    void ShowRunning(SceneObject ui, LTE.Task task)
    {
        ui.Show("Description", false);
        ui.Show("Gain", false);
        ui.Show("ProgressBar", true);
        ui.Show("Purchase", true);
        Dim(ui, 1);
        ShowProgress(ui, task, Now);
    }

    /// <summary>He may have stopped working to have time for the task, and an hour that he takes now would bring nothing.</summary>
    void ShowClaimable(SceneObject ui, TaskData data)
    {
        ShowButton(ui, ClaimSprite, Translations.GetTranslation("limited_time_events_24_0", "Claim!"), isCostShown: false);
        Dim(ui, 1);
        if (data.RewardType is not (TaskRewardType.Job or TaskRewardType.Time or TaskRewardType.Hobby)) return;
        ui.Show("Gain", true);
        ui.Write("Gain", () => data.RewardType != TaskRewardType.Hobby ? Job2.GainIn(data.RewardAmount / 60.0)
            : Hobby2.ActiveHobbies.Exists(static h => h.Enabled) ? "" : HobbyAvatar.PickOne);
    }

    void ShowClaimed(SceneObject ui)
    {
        ShowButton(ui, CompleteSprite, Translations.GetTranslation("limited_time_events_16_0", "Completed!"), isCostShown: false);
        ui.Find<Button>("Description")!.Interactable = false;
        ui.Write("Reward/Small Text", Translations.GetTranslation("limited_time_events_14_0", "Claimed"));
        Dim(ui, 0.5f);
    }

    /// <summary>A token would lead to what the player has bought before.</summary>
    void ShowOwned(SceneObject ui)
    {
        ShowButton(ui, CompleteSprite, Translations.GetTranslation("scene_owned", "Owned"), isCostShown: false);
        ui.Find<Button>("Description")!.Interactable = false;
        Dim(ui, 0.5f);
    }

    /// <summary>Until what was pressed is on the disk.</summary>
    static void ShowWait(SceneObject ui)
    {
        ui.Write("Description/Start", Translations.GetTranslation("limited_time_events_17_0", "Wait..."));
        ui.Find<Button>("Description")!.Interactable = false;
    }

    void ShowButton(SceneObject ui, Sprite? face, string label, bool isCostShown)
    {
        ui.Show("Description", true);
        ui.Show("Gain", false);
        ui.Show("ProgressBar", false);
        ui.Show("Purchase", false);
        ui.Show(SkipAd, false);
        ui.Show("Description/Text", isCostShown);
        ui.Show("Description/Icon", isCostShown);
        ui.Find<Image>("Description")!.Sprite = face;
        ui.Find<Button>("Description")!.Interactable = true;
        ui.Write("Description/Start", label);
        // Only the main button's face is dark enough for white.
        ui.Find<Text>("Description/Start")!.Tint = face == EpicSprite ? Color.White : PlainInk;
    }

    void ShowProgress(SceneObject ui, LTE.Task task, DateTime now)
    {
        var left = Math.Max(0, task.SecondsLeft(now));
        ui.Find<Image>("ProgressBar/Fill")?.Fill = task.Progress(now);
        ui.Write("ProgressBar/Text", Utilities.CreateCountdownDay(left));
        ui.Write("Purchase/Cost", Number(task.FinishPrice(now)));
        UpdateAdButton(ui, left > 0, left);
    }

    public static void UpdateAdButton(SceneObject ui, bool enabled, int remaining)
    {
        if (ui.Find(SkipAd) is not { } button) return;
        var minutes = KorvaneIntegration.AdsConfig.TaskSkipInMinutes;
        button.Active = enabled && minutes > 0 && AdManager.AdAvailable.Value;
        if (button.Active)
            button.Write("Text", minutes * 60 < remaining ? Translations.Format("the_rest_skiptimeadbutton_text_2", "Skip\n{0}m", minutes) : InstaFinish);
    }

    /// <summary>Titles and rewards in the current language.</summary>
    public void LocalizeTasks()
    {
        if (EventTasks.Length > 0) ShowTasks();
    }

    public Color PlainInk { get; set; }

    void Localize(SceneObject ui, LTE.Task task)
    {
        ui.Write("Title", TitleOf(task.TaskData!, CurrentEvent));
        ui.Write("Reward/Small Text", Translations.InOneLine(task.ToDescriptiveString()));
    }

    static void Dim(SceneObject ui, float alpha)
    {
        foreach (var part in ui.Find("Reward")?.AllBelow<Image>() ?? []) part.Alpha = alpha;
    }

    bool IsEpic(LTE.Task task) => task.TaskData!.TaskID == CurrentEvent?.EpicTask?.TaskID;

    static string InstaFinish => Translations.GetTranslation("limited_time_events_13_0", "Insta-Finish").Replace('-', '\n');

    static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
}
