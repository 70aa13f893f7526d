namespace Swoonly.Game;

/// <summary>The panel of test devices: a menu of panels full of shortcuts.</summary>
public sealed partial class DebugCanvasController : Component
{
    /// <summary>The automations don't need every frame.</summary>
    const int FramesBetween = 3;

    static readonly Vector2 MainCell = new(460, 230);

    bool _hasInit;
    bool _girlsAutoBumpAffection;
    bool _cellphoneSkipMessage;
    int _mainPanelButtonCount;

    /// <summary>Holds every panel of the menu.</summary>
    public SceneObject? PanelToActivate { get; set; }

    /// <summary>Only test devices have one.</summary>
    internal static DebugCanvasController? Current => KorvaneIntegration.IsTestDevice ? State?.Object.Find<DebugCanvasController>("Popups/Debug") : null;

    static GameState? State => GameState.currentState;

    protected override void OnStart()
    {
        var menu = Content(CreatePanel(PanelToActivate!, "Debug", isMainPanel: true));
        AddGridLayout(menu, MainCell);
        CreateSaveAndLoadPanel(menu);
        CreateLtePanel(menu);
        CreateRuntimeAndWidgetsPanel(menu);
        CreateMiscellaneousPanel(menu);
        CreateAdWatchPanel(menu);
        CreateNotificationsPanel(menu);
        CreateGameDataPanel(menu);
        CreatePESPanel(menu);
        CreateAutomationsPanel(menu);
        CreateAgeVerificationPanel(menu);
        CreateResetBoostPanel();
        CreateDangerZone(menu);
    }

    protected override void OnFrame()
    {
        if (Time.Frame % FramesBetween != 0) return;
        if (_cellphoneSkipMessage) GameState.GetCellphone()?.Debug_SkipMessage();
        if (_girlsAutoBumpAffection) State?.Object.Find<Girls>("Girls")?.BumpAffection();
    }

    /// <summary>Asks for the save slots, once.</summary>
    public void Init()
    {
        if (_hasInit) return;
        _hasInit = true;
        UpdateSaveSlots(null);
    }

    public void EnablePanel()
    {
        PanelToActivate!.Active = true;
        UpdateSaveButtons();
    }

    public void DisablePanel() => PanelToActivate!.Active = false;

    public void SetBumpAfection(bool on) => _girlsAutoBumpAffection = on;
    public void SetCellphoneSkip(bool on) => _cellphoneSkipMessage = on;

    /// <summary>A panel and the button that opens it.</summary>
    /// <returns>Where its buttons go.</returns>
    SceneObject AddPanel(SceneObject menu, string label, string title, Action? beforeOpening = null)
    {
        var panel = CreatePanel(PanelToActivate!, title, isMainPanel: false);
        MakeDebugButton(menu, label, () =>
        {
            beforeOpening?.Invoke();
            panel.Active = true;
        }, isMainPanel: true);
        return Content(panel);
    }
}
