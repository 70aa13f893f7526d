namespace Swoonly.Game;

/// <summary>Practising, and learning.</summary>
public sealed partial class Hobby2
{
    const float ReminderSeconds = 2;

    float reminderTime;
    bool playedUnlockParticles;

    public GameState.UpdateType PerformUpdate(float dt)
    {
        if (!isActive) return GameState.UpdateType.None;
        double time = Gilded ? dt * GildedSpeed : dt;
        if (currentTime + time < BaseTime)
        {
            currentTime = Math.Min(BaseTime, currentTime + time);
            return GameState.UpdateType.None;
        }
        do
        {
            var filled = BaseTime - currentTime;
            currentTime = 0;
            Level.Value = Math.Min(MaxLevel, Level.Value + 1);
            ReportMilestone(Level.Value);
            if (Level.Value < MaxLevel)
            {
                time -= filled;
                continue;
            }
            DisableHobby();
            time = 0;
        }
        while (BaseTime <= time && isActive);
        currentTime = Math.Min(BaseTime, time);
        progressBar?.Fill = 0;
        return GameState.UpdateType.Skill;
    }

    void ReportMilestone(int level)
    {
        if (level % 10 == 0 || (level > 50 && (level > 70 || level % 5 == 0))) Utilities.SendAnalytic(Utilities.AnalyticType.Hobby, Name + level);
    }

    public void ToggleHobby()
    {
        if (locked) return;
        Viewer?.LastToggledHobby = this;
        if (isActive) DisableHobby();
        else if (FreeTime.Free < Data.TimeBlocks)
        {
            reminderTime = ReminderSeconds;
            Utilities.PurchaseTimeBlocks(Data.TimeBlocks - FreeTime.Free);
            return;
        }
        else EnableHobby();
        StoreState();
    }

    public void EnableHobby()
    {
        currentTime = Math.Max(0, currentTime);
        if (isActive) return;
        if (Level.Value >= MaxLevel)
        {
            ShowState();
            return;
        }
        FreeTime.AllocateHobbyTime(Data.TimeBlocks, Data);
        isActive = true;
        GameState.RegisterUpdate(this);
        Viewer?.ActiveHobby.Value = this;
        GameState.UpdatePanels(GameState.UpdateType.Skill);
        Object.Get<RowLook>()?.LetSignGo();
        ShowState();
    }

    public void DisableHobby()
    {
        if (!isActive) return;
        FreeTime.FreeHobbyTime(Data);
        isActive = false;
        GameState.UnregisterUpdate(this);
        if (Viewer is { } viewer && viewer.ActiveHobby.Value == this)
            viewer.ActiveHobby.Value = Object.Parent?.Children.Select(static r => r.Get<Hobby2>()).FirstOrDefault(static h => h is { isActive: true });
        GameState.UpdatePanels(GameState.UpdateType.Skill);
        Object.Get<RowLook>()?.KeepSign();
        ClearRemaining();
        ShowState();
    }

    public void Unlock(bool spawnParticles)
    {
        if (!locked) return;
        Object.Get<Button>()?.Interactable = true;
        foreach (var name in new[] { "Icon", "Remaining Time Text", "Plus Button" })
            Object.Show(name, true);
        Object.Show("Lock", false);
        locked = false;
        playedUnlockParticles = !spawnParticles;
        if (AvailableHobbies.Add(Data.Id)) Achievements.HandleUnlockedHobbies();
        GameState.ShowHobbyNotification();
        ShowGilded();
        ShowState();
    }

    public void AddMultiplierSilent() => SetGilded(true);

    public void AddMultiplier()
    {
        AddMultiplierSilent();
        RowLook.Celebrate(Object);
    }

    public void RemoveMultiplier() => SetGilded(false);

    void SetGilded(bool gilded)
    {
        Gilded = gilded;
        StoreState();
        if (Viewer is { } viewer && viewer.ActiveHobby.Value == this) viewer.ActiveHobby.Force(this);
        ShowGilded();
        ShowState();
    }
}
