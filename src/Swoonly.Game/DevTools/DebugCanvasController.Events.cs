namespace Swoonly.Game;

/// <summary>Another day without waiting for it, and events without earning them.</summary>
public sealed partial class DebugCanvasController
{
    const string SavedDateOffset = "GameStateDateOffset";

    /// <summary>The first choice among the widget's layouts.</summary>
    const int EventsLayout = 1;
    const string EventsLabel = "LTE Skip";

    public void NextLTEDay() => MoveTo(Utilities.DateOffset + 1);
    public void PrevLTEDay() => MoveTo(Utilities.DateOffset - 1);
    public void ResetLTEDay() => MoveTo(0);

    /// <summary>Called whenever the date was formed anew.</summary>
    public void UpdateLteData()
    {
        if (!_hasInit) return;
        Object.Write("Debug Panels/LTE Panel/Scroll View/Viewport/Content/LTE Date Title/Title", Today);
        if (Widget.Find<Text>("Label")?.Value == EventsLabel) Widget.Write("Feedback Text", Today);
    }

    static string Today => Utilities.ServerTime.ToString("d", CultureInfo.CurrentCulture);

    void CreateLtePanel(SceneObject menu)
    {
        var panel = AddPanel(menu, "LTE", "LTE", UpdateLteData);
        AddVerticalLayout(panel);
        MakeTitle(panel, "LTE Date");
        CreateLteSkipButtons(panel);
        MakeDebugButton(panel, "Clear Purchases and LTE", ClearPurchasesAndLte);
        CreateSpacing(panel, 50);
        MakeTitle(panel, "Tools");
        MakeEventField(panel, "Check LTE", "Check", id => ShowTemporaryPopup("Result", $"The Event with ID: {id} is {(TaskManager.IsCompletedEventSet(id) ? "Completed" : "Not completed")}", 5));
        MakeEventField(panel, "Claim LTE", "Claim", ClaimLte);
        MakeEventField(panel, "Has Eq. Event", "Check", id => ShowTemporaryPopup("Info", $"The Event with ID: {id} {(TaskManager.HasEquivalent(id) ? "has" : "does NOT have")} an Equivalent Event completed!", 5));
        MakeTitle(panel, "Tests");
        MakeTestButton(panel, "Lte All Tokens", static test => test.TestCheckCompleted());
        MakeTestButton(panel, "Lte Some Tokens", static test => test.TestPartialRun());
        MakeTestButton(panel, "Lte Missed Last Event", static test => test.TestMissedLastEvent());
    }

    void CreateLteSkipButtons(SceneObject panel) =>
        MakeHorizontalLayout(panel, "LTE Layout", MakeDebugButton(panel, "Prev.", PrevLTEDay), MakeDebugButton(panel, "Next", NextLTEDay), MakeDebugButton(panel, "Reset", ResetLTEDay));

    void MakeEventField(SceneObject panel, string label, string button, Action<short> action) => MakeInputField(panel, label, button, text =>
    {
        if (short.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id)) action(id);
        else ShowTemporaryPopup("Error", "Something went wrong!", 2);
    });

    void MakeTestButton(SceneObject panel, string label, Action<LteTest> start) => MakeDebugButton(panel, label, () =>
    {
        start(SceneObject.New("Lte Test").Add<LteTest>());
        DisablePanel();
    });

    void ClaimLte(short id)
    {
        if (TaskManager.IsCompletedEventSet(id))
        {
            ShowTemporaryPopup("Info", $"The Event with ID: {id} has already been claimed!", 5);
            return;
        }
        GameState.GetTaskSystem()?.DebugClaim(id);
        DisablePanel();
    }

    void ClearPurchasesAndLte()
    {
        ShowTemporaryPopup("Erasing LTE", "Please wait while we reach Korvane", 30);
        State?.StoreState(force: true);
        KorvaneIntegration.ClearPurchasesAndLte(EraseLTECallback);
    }

    void EraseLTECallback(bool succeeded)
    {
        ResetLTEDay();
        LoadDebugSave(PlayerPrefs.Export());
    }

    /// <summary>Comes and goes with the events panel, unless the tester has chosen a layout.</summary>
    public void HandleLteWidget(bool enableWidget)
    {
        if (PlayerPrefs.GetInt(DebugWidgetIndex) > 0) return;
        if (enableWidget) EnableLTEWidget();
        else ResetWidget();
    }

    void EnableLTEWidget()
    {
        ResetWidget();
        Widget.Write("Label", EventsLabel);
        Widget.Write("Feedback Text", Today);
        SetWidgetButton("Right Button", "Next", NextLTEDay);
        SetWidgetButton("Left Button", "Previous", PrevLTEDay);
        SetWidgetButton("Up Button", "Reset", ResetLTEDay);
        Widget.Active = true;
    }

    static void MoveTo(int offset)
    {
        Utilities.DateOffset = offset;
        PlayerPrefs.SetInt(SavedDateOffset, Utilities.DateOffset);
        State?.QueueSave();
        Utilities.ForceCheckCachedServerTime();
    }
}
