namespace Swoonly.Game;

/// <summary>What the lessons open.</summary>
public sealed partial class IntroScreen
{
    const float Faint = 0.2f;

    static readonly string[] OpenedAfterLessons = ["SkillsBTN", "StoreBTN", "ResetBTN", "EventsBTN", "FlingsBTN", "LeaderboardBTN"];

    /// <summary>What is not open yet stays visible, but faint.</summary>
    public static void SetInteractable(Button? button, bool interactable)
    {
        if (button == null) return;
        button.Interactable = interactable;
        var face = Color.White.WithAlpha(interactable ? 1 : Faint);
        button.Object.Get<Image>()?.Tint = face;
        button.Object.Find<Image>("Icon")?.Tint = face;
    }

    Button? BarButton(string name) => BottomUI?.Find<Button>(name);

    void ShowBadge(string button, bool shown) => BottomUI.Show($"{button}/Notification", shown);

    static void Show(string path) => Canvas.Show(path, true);

    void LeaveTheStreet()
    {
        if (Canvas?.Find("Popups/Girl Introduction") is { Active: true } street) street.Get<IntroProvider>()?.Skip();
        SetInteractable(BarButton("GirlsBTN"), true);
        SetInteractable(BarButton("JobsBTN"), false);
    }

    void OpenJobs()
    {
        SetInteractable(BarButton("GirlsBTN"), false);
        SetInteractable(BarButton("JobsBTN"), true);
        ShowBadge("GirlsBTN", false);
        ShowBadge("JobsBTN", true);
        TutorialState = State.IntroduceJobs;
    }

    /// <summary>Nobody leaves before the first job runs.</summary>
    static void WaitForWork()
    {
        TutorialState = State.JobsActive;
        BackButtonController.Current?.LockView();
    }

    void OpenGirls()
    {
        SetInteractable(BarButton("GirlsBTN"), true);
        ShowBadge("GirlsBTN", true);
        ShowBadge("JobsBTN", false);
    }

    static void ShowWishes()
    {
        Show("Girls/Girl Information/Requirements");
        Show("Girls/Girl Information/Interaction Buttons");
        GameState.GetGirlScreen()?.SetGirl(Girls.CurrentGirl);
    }

    void OpenAlmostEverything()
    {
        foreach (var name in OpenedAfterLessons) SetInteractable(BarButton(name), true);
        TutorialState = State.AllActive;
        Girl.InitDeeplinking();
        FacebookEventManager.Instance.QueueEvent("fb_mobile_tutorial_completion");
        AdjustEventManager.Instance.QueueEvent("fb_mobile_tutorial_completion");
    }

    void OpenHobbies()
    {
        TutorialState = State.HobbiesActive;
        SetInteractable(BarButton("HobbyBTN"), true);
        Show("Girls/HUD Container/Speed Boost Ad Button");
        Show("Top UI/Task Blocker");
        Show("Top UI/Starter Pack");
        MarkFirstRow("Hobbies", "HobbyBTN", OnHobbyStarted);
        Show("Girls/HUD Container/Skip Time Ad Button");
        Show("Top UI/Total Income Increase Ad");
    }

    /// <summary>Tells English players whom to tap.</summary>
    void NameWhoIsTapped()
    {
        if (TextBox != null && Translations.CurrentLanguage.Value == 0 && Girls.CurrentGirl is { } girl)
            TextBox.Value = $"You can also tap {girl.GirlName.ToFriendlyString()}, right where she stands: every tap gives you hearts!";
    }

    static SceneObject? FirstRow(string panel) => Canvas?.Find($"{panel}/Scroll View/Content Panel")?.Children.FirstOrDefault();

    static readonly Vector2 CornerOfPicture = new(160, -32);

    /// <summary>The first thing to do in a new panel wears the badge of its button, and the keyboard begins there.</summary>
    void MarkFirstRow(string panel, string barButton, Action started)
    {
        if (FirstRow(panel) is not { } row || BottomUI?.Find($"{barButton}/Notification") is not { } badge) return;
        row.Find("Notification")?.Destroy();
        var mark = badge.CopyTo(row, "Notification");
        // It lies on the picture: the other end of the row offers to gild.
        (mark.AnchorMin, mark.AnchorMax, mark.At) = (Vector2.UnitY, Vector2.UnitY, CornerOfPicture);
        mark.Active = true;
        row.Get<Button>()?.Clicked.Add(started);
        if (row.Get<MainButton>() == null) row.Add<MainButton>();
    }

    static void UnmarkFirstRow(string panel, Action started)
    {
        if (FirstRow(panel) is not { } row) return;
        row.Find("Notification")?.Destroy();
        row.Get<Button>()?.Clicked.Remove(started);
        row.Get<MainButton>()?.Destroy();
    }

    void OnJobStarted()
    {
        UnmarkFirstRow("Jobs", OnJobStarted);
        BackButtonController.Current?.UnlockView();
        SetJobsBackKey(true);
    }

    void OnHobbyStarted() => UnmarkFirstRow("Hobbies", OnHobbyStarted);

    static void SetJobsBackKey(bool works) => Canvas?.Find<BackButtonView>("Jobs")?.Enabled = works;
}
