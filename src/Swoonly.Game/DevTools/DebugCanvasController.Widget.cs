namespace Swoonly.Game;

/// <summary>Switches for every frame, and the widget: a small frame of six buttons that stays on screen while the menu is closed.</summary>
public sealed partial class DebugCanvasController
{
    /// <summary>Which layout the tester chose; 0 is none.</summary>
    const string DebugWidgetIndex = "DebugWidgetIndex";
    const int AutomationsLayout = 2;

    static readonly Color COLOR_WIDGET_PRESSED_BUTTON = new(0.9f, 0.5f, 0.8f, 0.7f);
    static readonly Color COLOR_WIDGET_BUTTON = new(1, 1, 1, 0.7f);
    static readonly string[] WidgetButtons = ["Right Button", "Left Button", "Up Button", "UpRight Button", "UpLeft Button", "Down Button"];

    readonly List<CheckBox> widgetChoices = [];

    SceneObject Widget => Object.Find("Widget")!;

    void CreateRuntimeAndWidgetsPanel(SceneObject menu)
    {
        var panel = AddPanel(menu, "Runtime\n&\nWidgets", "Runtime & Widgets");
        AddVerticalLayout(panel);
        MakeTitle(panel, "Runtime", COLOR_BROWN_DARKER);
        MakeCheckboxButton(panel, "Auto Bump Affection", SetBumpAfection);
        MakeCheckboxButton(panel, "Skip Phone Messages", SetCellphoneSkip);
        CreateSpacing(panel, 50);
        MakeTitle(panel, "Widgets", COLOR_BROWN_DARK);
        ResetWidget();
        CreateWidgetRadioButton(panel, "Skip LTE", EventsLayout, EnableLTEWidget);
        CreateWidgetRadioButton(panel, "Runtime Automations", AutomationsLayout, EnableRuntimeAutomationsWidget);
    }

    void CreateWidgetRadioButton(SceneObject panel, string text, int layout, Action show)
    {
        var box = MakeCheckboxButton(panel, text, isChosen => TriggerWidget(isChosen ? layout : 0, show));
        box.Object.Get<Button>()!.Clicked.Add(() =>
        {
            foreach (var other in widgetChoices)
                if (other != box) other.Checked = false;
        });
        widgetChoices.Add(box);
        if (PlayerPrefs.GetInt(DebugWidgetIndex) != layout) return;
        box.Checked = true;
        show();
    }

    void TriggerWidget(int layout, Action show)
    {
        if (layout > 0) show();
        else ResetWidget();
        PlayerPrefs.SetInt(DebugWidgetIndex, layout);
        State?.QueueSave();
    }

    void ResetWidget()
    {
        Widget.Write("Label", "");
        Widget.Write("Feedback Text", "");
        foreach (var name in WidgetButtons) SetWidgetButton(name);
        Widget.Active = false;
    }

    void EnableRuntimeAutomationsWidget()
    {
        ResetWidget();
        Widget.Write("Label", "Automations");
        SetWidgetButton("Up Button", "Bump Love", () => _girlsAutoBumpAffection = !_girlsAutoBumpAffection, isToggle: true);
        SetWidgetButton("Left Button", "Auto Skip Msgs", () => _cellphoneSkipMessage = !_cellphoneSkipMessage, isToggle: true);
        SetWidgetButton("Right Button", "Skip Next Msg", static () => GameState.GetCellphone()?.Debug_SkipMessage());
        SetWidgetButton("UpRight Button", "Level Up Girl", LevelUpGirl);
        SetWidgetButton("UpLeft Button", "Change Reset Boost", ToggleResetBoostPanel);
        SetWidgetButton("Down Button", "Previous Girl", static () =>
        {
            if (Girl.FindGirl(Girl.PrevGirl) is { } girl) GameState.GetGirlScreen()?.SetGirl(girl);
        });
        Widget.Active = true;
    }

    /// <summary>Without an action the button is away.</summary>
    void SetWidgetButton(string name, string label = "", Action? action = null, bool isToggle = false)
    {
        var button = Widget.Find(name)!;
        var face = button.Get<Image>()!;
        face.Tint = COLOR_WIDGET_BUTTON;
        button.Active = action != null;
        button.Write("Text", label);
        button.Get<Button>().Rebind(() =>
        {
            action?.Invoke();
            face.Tint = isToggle && face.Tint == COLOR_WIDGET_BUTTON ? COLOR_WIDGET_PRESSED_BUTTON : COLOR_WIDGET_BUTTON;
        });
    }
}
