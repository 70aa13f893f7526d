namespace Swoonly.Game;

/// <summary>Working, being paid, being promoted.</summary>
public sealed partial class Job2
{
    const float ReminderSeconds = 2;

    float reminderTime;

    public GameState.UpdateType PerformUpdate(float dt)
    {
        if (!IsActive || States.Length == 0) return GameState.UpdateType.None;
        var cycle = Current.TimeToComplete;
        var time = currentTime + dt;
        if (time < cycle)
        {
            currentTime = Math.Max(0, time);
            return GameState.UpdateType.None;
        }
        var changed = GameState.UpdateType.Money;
        // One pass for each level, however many cycles lie in it. A level without a time would never end.
        while (time >= cycle && cycle > 0)
        {
            var cycles = Cycles(time / cycle);
            Pay(cycles);
            dt -= cycle * cycles;
            if (Level < MaxLevel)
            {
                experience += cycles;
                if (experience >= Current.ExperienceToNextLevel)
                {
                    Promote();
                    changed |= GameState.UpdateType.Job;
                    cycle = Current.TimeToComplete;
                }
                else if (cycles == 0) break;
            }
            else if (cycles == 0) break;
            time = currentTime + dt;
        }
        BurstCoins();
        currentTime = Math.Max(0, Math.Min(cycle, currentTime + dt));
        // Whoever stopped on the way still worked to the end of this step, and nobody else stores that.
        if (!IsActive)
        {
            StoreState();
            ShowState();
        }
        return changed;
    }

    /// <summary>Never past the next promotion: every level is paid at its own rate.</summary>
    long Cycles(float inTime)
    {
        var left = Level >= MaxLevel ? (float)long.MaxValue : Current.ExperienceToNextLevel - experience;
        var cycles = Math.Min(left, inTime);
        return float.IsFinite(cycles) && cycles > 0 ? (long)cycles : 0;
    }

    void Pay(long cycles)
    {
        if (PlayerResources.TotalIncome == GameState.NothingEarned)
        {
            PlayerResources.TotalIncome = 0;
            GameState.GetIntroScreen()?.JobFinished();
        }
        var pay = (double)Current.Income * cycles * (Gilded ? GildedMultipler : 1);
        PlayerResources.Cash += pay;
        PlayerResources.TotalIncome += pay;
    }

    void Promote()
    {
        Level++;
        Achievements.HandleJob(JobType);
        experience = 0;
        UpdateInfo();
        // A later level may need less, but a job that has stopped holds nothing.
        if (IsActive && !FreeTime.AllocateJobTime(Current.TimeBlocks, Data)) DisableJob();
        if (Level == MaxLevel) ColourBar();
    }

    public bool HasEnoughFreeTime() => FreeTime.Free >= Current.TimeBlocks;

    public void OnJobClicked()
    {
        Viewer?.LastToggledJob = this;
        Utilities.PlaySound(Audio.AudioFile.HoverSelect);
        if (IsActive) DisableJob();
        else if (!HasEnoughFreeTime())
        {
            reminderTime = ReminderSeconds;
            Utilities.PurchaseTimeBlocks(Current.TimeBlocks - FreeTime.Free);
            return;
        }
        else
        {
            FreeTime.AllocateJobTime(Current.TimeBlocks, Data);
            EnableJob();
        }
        GameState.currentState?.QueueSave();
    }

    /// <summary>The caller has taken the time blocks.</summary>
    public void EnableJob()
    {
        if (IsActive) return;
        IsActive = true;
        GameState.RegisterUpdate(this);
        Viewer?.ActiveJob.Value = this;
        ShowWorking();
        StoreState();
    }

    public void DisableJob()
    {
        if (!IsActive) return;
        FreeTime.FreeJobTime(Data);
        IsActive = false;
        GameState.UnregisterUpdate(this);
        if (Viewer is { } viewer && viewer.ActiveJob.Value == this)
            viewer.ActiveJob.Value = Object.Parent?.Children.Select(static r => r.Get<Job2>()).FirstOrDefault(static j => j is { IsActive: true });
        ShowStopped();
        StoreState();
    }

    public void AddMultiplierSilent()
    {
        Gilded = true;
        StoreState();
        UpdateInfo();
        if (Viewer is { } viewer && viewer.ActiveJob.Value == this) viewer.ActiveJob.Force(this);
        ShowGilded();
    }

    public void AddMultiplier()
    {
        AddMultiplierSilent();
        RowLook.Celebrate(Object);
    }
}
