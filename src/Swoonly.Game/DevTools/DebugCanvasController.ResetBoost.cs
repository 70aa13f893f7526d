namespace Swoonly.Game;

/// <summary>Sets the boost that resets bring, so that late stretches of the game can be tried at once.</summary>
public sealed partial class DebugCanvasController
{
    SceneObject? resetBoostPanel;

    /// <summary>Lies beside the widget, which opens it.</summary>
    void CreateResetBoostPanel()
    {
        resetBoostPanel = CreatePanel(Object.Find("EasyAccess Buttons")!.Parent!, "Reset Boost", isMainPanel: false);
        var panel = Content(resetBoostPanel);
        AddVerticalLayout(panel);
        MakeInputField(panel, "Set Reset Boost", "Set", text =>
        {
            if (short.TryParse(text, CultureInfo.InvariantCulture, out var boost) && boost > 0) ChangeResetBoost(boost);
            else ShowTemporaryPopup("Error", "Something went wrong!", 2);
        });
        MakeDebugButton(panel, "Max Out Reset Boost", () => ChangeResetBoost(GameState.HighestBoost));
        MakeDebugButton(panel, "Reset Boost to 1.0", () => ChangeResetBoost(1));
    }

    void ToggleResetBoostPanel()
    {
        if (resetBoostPanel != null) resetBoostPanel.Active = !resetBoostPanel.Active;
    }

    void ChangeResetBoost(int boost)
    {
        SetResetBoost(boost);
        ShowTemporaryPopup("Info", $"The Reset Boost is now at {boost}!", 5);
    }

    static void SetResetBoost(float boost)
    {
        GameState.SetTimeMultiplier(boost);
        State?.QueueSave();
    }
}
