namespace Swoonly.Game;

/// <summary>Starting, hurrying and claiming a task.</summary>
public sealed partial class TaskManager
{
    /// <summary>Such a task is done as soon as it begins.</summary>
    const int Moment = 10;

    /// <summary>A row's main button: starts its task, or takes the reward.</summary>
    void PressTask(int row)
    {
        if (shown[row] is not { Claimed: false } task) return;
        if (!task.Complete)
        {
            Utilities.PlaySound(Audio.AudioFile.Select);
            EnableTask(task);
            return;
        }
        Utilities.PlaySound(Audio.AudioFile.Purchase);
        if (task.IsToken) KorvaneIntegration.VerifyIsCurrentSession(() => ClaimTask(task));
        else ClaimTask(task);
    }

    public void EnableTask(LTE.Task task) => Utilities.CheckCachedServerTime(valid =>
    {
        if (!valid || task.DateStart != 0) return;
        var missing = task.TaskData!.TimeBlockRequirement - FreeTime.Free;
        if (missing > 0)
        {
            Utilities.PurchaseTimeBlocks(missing);
            return;
        }
        task.DateStart = Now.Ticks;
        if (RowOf(task) is { } row) ShowWait(row);
        StoreState();
        UpdateTimeBlockRequirement();
        AfterSave(() => EnableTaskUI(task));
    });

    void EnableTaskUI(LTE.Task task)
    {
        if (task.TaskData!.Duration.TotalSeconds <= Moment) CompleteTask(task);
        else Redraw(task);
    }

    /// <summary>Once a second, for what the rows show.</summary>
    void UpdateTask(int row, DateTime now)
    {
        if (shown[row] is not { IsRunning: true } task) return;
        if (now.Ticks < task.DateStart)
        {
            Log.Info("[TaskManager] Moved backwards through time...");
            task.DateStart = now.Ticks;
        }
        if (task.SecondsLeft(now) <= 0) CompleteTask(task);
        else if (GetTaskTransform(row) is var ui && ui.Find("ProgressBar") is { Active: true }) ShowProgress(ui, task, now);
    }

    void CompleteTask(LTE.Task task)
    {
        EndTask(task);
        StoreState();
        UpdateTimeBlockRequirement();
    }

    /// <summary>The one way in which a task ends, whoever notices it first.</summary>
    void EndTask(LTE.Task task)
    {
        task.Complete = true;
        Redraw(task);
    }

    /// <summary>Marked and paid in one step: the next save holds both or neither.</summary>
    void ClaimTask(LTE.Task task)
    {
        if (task.Claimed) return;
        task.Claimed = true;
        if (RowOf(task) is { } row) ShowWait(row);
        var (key, english, amount) = Pay(task.TaskData!);
        StoreState();
        if (task.IsToken) OnLteUpdate();
        AfterSave(() =>
        {
            Redraw(task);
            ClaimUI(task, Translations.Format(key, english, amount));
        });
    }

    public void PurchaseTask(int row)
    {
        // What ends in this very moment costs nothing any more, and needs no question.
        if (shown[row] is not { IsRunning: true } task || task.FinishPrice(Now) is not (> 0 and var price)) return;
        var goods = new Utilities.Goods(TitleOf(task.TaskData!, CurrentEvent), TaskIcons.ElementAtOrDefault((int)task.TaskData!.RewardType)) { IsSettled = () => task.Complete };
        Utilities.ConfirmPurchase(price, goods, "purchase_task", "", $"task_{task.TaskData.TaskID}", () => CompleteTask(task));
    }

    static void WatchAd(int row)
    {
        if (row == 1) AdManager.Panel?.InitLTESkip1();
        else AdManager.Panel?.InitLTESkip2();
    }

    /// <summary>The player watched an ad for it.</summary>
    public void AdSkipTask(int taskNumber, int minutes)
    {
        if (TaskOfToday(taskNumber) is not { IsRunning: true } task) return;
        task.DateStart -= minutes * TimeSpan.TicksPerMinute;
        StoreState();
        State?.QueueQuickSave();
        Utilities.CheckCachedServerTime(valid =>
        {
            if (valid && task.SecondsLeft(Now) <= 0) CompleteTask(task);
            else Redraw(task);
        });
    }

    void HideQuestions()
    {
        Popup.Show("Confirm Purchase", false);
        Object.Show(MissedQuestion, false);
    }

    /// <summary>The screen follows what is safe on the disk.</summary>
    void AfterSave(Action show)
    {
        PlayerPrefs.SaveCallbacks.Add(() =>
        {
            if (Object.Exists) show();
        });
        State?.QueueQuickSave();
    }

    SceneObject? RowOf(LTE.Task task) => Array.IndexOf(shown, task) is >= 0 and var row ? GetTaskTransform(row) : null;

    void Redraw(LTE.Task task)
    {
        if (Array.IndexOf(shown, task) is >= 0 and var row) SetTask(row, task);
    }
}
