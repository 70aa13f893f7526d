namespace Swoonly.Game;

/// <summary>Shows one main panel at a time, with the right bars around it.</summary>
public sealed partial class PanelScript : Component
{
    // Places in the bottom bar.
    const int GirlsButton = 0;
    const int JobsButton = 1;
    const int HobbiesButton = 2;
    const int StatsButton = 3;
    const int ResetButton = 4;
    const int GoalsButton = 5;
    const int StoreButton = 6;
    const int PhoneButton = 7;
    const int EventsButton = 8;
    const int LeaderboardButton = 9;
    const int TimeWarpButton = 10;

    /// <summary>How much larger the icon of the open panel is.</summary>
    const float SelectedIcon = 1.15f;

    Image?[]? buttonBackgrounds;

    public SceneObject? UITopBar { get; set; }
    public SceneObject? JobPanel { get; set; }
    public SceneObject? GirlPanel { get; set; }
    public SceneObject? HobbyPanel { get; set; }
    public SceneObject? SkillPanel { get; set; }
    public SceneObject? AchievementPanel { get; set; }
    public SceneObject? MorePanel { get; set; }
    public SceneObject? StorePanel { get; set; }
    public SceneObject? ResetPanel { get; set; }
    public SceneObject? CellphonePanel { get; set; }
    public SceneObject? GoalsPanel { get; set; }

    // Only event seasons have these.
    public SceneObject? LeaderboardPanel { get; set; }
    public SceneObject? TimeWarpPanel { get; set; }

    public Color BottomColor { get; set; } = Color.Clear;
    public Color BottomSelectedColor { get; set; } = Color.White;

    public static PanelScript? Current => State?.Object.Get<PanelScript>();

    /// <summary>The page that is open.</summary>
    public static SceneObject? Page => Array.Find(Current?.Panels ?? [], static panel => panel is { IsShown: true });

    SceneObject?[] Panels =>
        [JobPanel, GirlPanel, HobbyPanel, SkillPanel, GoalsPanel, MorePanel, StorePanel, ResetPanel, GameState.GetTaskSystem()?.Object, GameState.GetCellphone()?.Object, LeaderboardPanel, TimeWarpPanel];

    static GameState? State => GameState.currentState;

    protected override void OnStart()
    {
        buttonBackgrounds = [.. (Object.Find("Bottom UI")?.Children ?? []).Select(static b => b.Find<Image>("Touch"))];
        Run(DrawWalls());
    }

    /// <summary>The largest pictures, and there is time now: the title still lies over the game. One a frame, so that it moves on.</summary>
    IEnumerator DrawWalls()
    {
        // The scene itself appears in this frame, which is work enough.
        yield return null;
        foreach (var panel in Panels)
        {
            yield return null;
            panel?.AllBelow<Image>().FirstOrDefault(static i => i.Covers)?.Prepare();
        }
    }

    /// <summary>The panels as the game starts with them; the girls' only for somebody who has met one.</summary>
    public void LoadStartupScreen()
    {
        var hasPlayed = PlayerPrefs.GetInt("Tutorial") != 0;
        Hide(JobPanel, HobbyPanel, SkillPanel, MorePanel, StorePanel, ResetPanel);
        Pointer.ClearSelection();
        GirlPanel?.Active = hasPlayed;
    }

    public void HideAll(bool hideTopBar)
    {
        UITopBar?.Active = !hideTopBar;
        if (JobPanel is { IsShown: true }) GameState.HideJobsNotification();
        Hide(Panels);
        Object.Show("Top UI BG", !hideTopBar);
        Object.Show("Top UI", !hideTopBar);
        Pointer.ClearSelection();
        State?.LaunchPromotion();
        State?.CheckShowPESPromo();
    }

    /// <summary>An index outside the bar leaves every button unselected.</summary>
    public void SetBackground(int index)
    {
        for (var i = 0; i < (buttonBackgrounds?.Length ?? 0); i++)
        {
            if (buttonBackgrounds![i] is not { } touch) continue;
            touch.Tint = i == index ? BottomSelectedColor : BottomColor;
            touch.Object.Parent?.Find("Icon")?.Scale = new(i == index ? SelectedIcon : 1);
        }
    }

    public void ClickGirl()
    {
        var girls = GirlPanel?.Get<Girls>();
        if (GirlPanel is { IsShown: true })
        {
            if (MorePanel is { Active: true }) MorePanel.Active = false;
            girls?.HideInteractions();
            SetBackground(GirlsButton);
            return;
        }
        if (IntroScreen.TutorialState == IntroScreen.State.JobsActive) return;
        if (IntroScreen.TutorialState == IntroScreen.State.WaitFor250) GameState.GetIntroScreen()?.DadiveFinished();
        GameState.HideGirlNotification();
        HideAll(hideTopBar: false);
        GirlPanel?.Active = true;
        girls?.SetGirl();
        girls?.HideInteractions();
        if (IntroScreen.TutorialState == IntroScreen.State.GirlsActive) CelebrateFirstGirl();
        SetBackground(GirlsButton);
    }

    /// <summary>The bar's button. It leads into the group of whoever has come, unless the guide has just sent the player to Dadive.</summary>
    public void FollowGirlsBadge()
    {
        var somebodyCame = HasBadge("GirlsBTN") && IntroScreen.TutorialState != IntroScreen.State.WaitFor250;
        ClickGirl();
        if (somebodyCame) GirlPanel?.Get<Girls>()?.ShowNewcomers();
    }

    public void ClickJob()
    {
        if (IntroScreen.TutorialState == IntroScreen.State.IntroduceJobs) GameState.GetIntroScreen()?.JobIntro();
        if (JobPanel is { IsShown: true }) return;
        GameState.HideJobsNotification();
        Switch(JobPanel, JobsButton);
    }

    /// <summary>The bar's button. What has opened may lie far from where the list was left.</summary>
    public void FollowJobsBadge()
    {
        ClickJob();
        GameState.HideJobsNotification();
        Reveal(JobPanel?.AllBelow<Job2>().FirstOrDefault(static j => j.IsNew)?.Object);
    }

    public void ClickHobby()
    {
        GameState.HideHobbyNotification();
        Switch(HobbyPanel, HobbiesButton);
        Reveal(HobbyPanel?.AllBelow<Hobby2>().FirstOrDefault(static h => h.IsNew)?.Object);
    }

    /// <summary>The page of a job or a hobby, with its row above any toast.</summary>
    internal void ShowWork(SceneObject? row)
    {
        if (row == null) return;
        Utilities.PlaySound(Audio.AudioFile.Clicky00);
        if (row.Get<Job2>() != null) ClickJob();
        else ClickHobby();
        Reveal(row);
    }

    internal static void Reveal(SceneObject? row) => row?.GetAbove<ScrollView>()?.Show(row, ToastTray.Full);

    public void ClickSkill() => Switch(SkillPanel, StatsButton);

    /// <summary>A page of the statistics, so that panel opens with it.</summary>
    public void ClickAchievement()
    {
        Switch(SkillPanel, StatsButton);
        SkillPanel?.Get<StatsPages>()?.ShowAchievements();
    }

    public void ClickReset() => Switch(ResetPanel, ResetButton);
    public void ClickGoals() => Switch(GoalsPanel, GoalsButton);
    public void ClickLeaderboard() => Switch(LeaderboardPanel, LeaderboardButton);
    public void ClickTimeWarp() => Switch(TimeWarpPanel, TimeWarpButton);

    /// <summary>The bar's button. Who has written stands at the top of the contacts, also when a chat is open.</summary>
    public void FollowPhoneBadge()
    {
        if (CellphonePanel is { IsShown: true } && HasBadge("FlingsBTN")) GameState.GetCellphone()?.ShowNews();
        else ClickTexts();
    }

    public void ClickTexts()
    {
        if (CellphonePanel is { Active: true }) return;
        Switch(CellphonePanel, PhoneButton, hideTopBar: true);
    }

    /// <summary>The panel comes once its event is known.</summary>
    public void ClickLTE() => GameState.GetTaskSystem()?.OpenLTEPanel();

    internal void ShowEvents(SceneObject panel) => Switch(panel, EventsButton, hideTopBar: true);

    public void ClickMore()
    {
        if (MorePanel == null) return;
        if (MorePanel.Active)
        {
            MorePanel.Active = false;
            return;
        }
        State?.ShowKorvaneID();
        MorePanel.Active = true;
        MorePanel.Show("Memory Album Panel", !Universe.PES);
    }

    bool HasBadge(string button) => Object.Find($"Bottom UI/{button}/Notification") is { Active: true };

    void Switch(SceneObject? panel, int button, bool hideTopBar = false)
    {
        HideAll(hideTopBar);
        panel?.Active = true;
        SetBackground(button);
    }

    void CelebrateFirstGirl()
    {
        Notifications.AddNotification(Notifications.NotificationType.Message, "achievements_406_0", "You met your first girl!");
        if (Girl.FindGirl(Balance.GirlName.Dadive) is { } first) RowLook.Celebrate(first.Object);
    }

    static void Hide(params ReadOnlySpan<SceneObject?> panels)
    {
        foreach (var panel in panels) panel?.Active = false;
    }
}
