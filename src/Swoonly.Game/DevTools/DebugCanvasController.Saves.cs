namespace Swoonly.Game;

/// <summary>Two spare saves on the tester's account, and a fresh start.</summary>
public sealed partial class DebugCanvasController
{
    const string ScheduleKey = "DO-NOT-BACKUPscheduledNotificationsJson";

    /// <summary>Questions that a loaded save must not ask again.</summary>
    static readonly string[] Answered = [MobileNotificationsManager.KeyHasShownPermissionPopupBefore, TermsOfUse.TermsVersionAcceptedKey];

    readonly SaveSlot[] slots = [new("qz_save_debug1"), new("qz_save_debug2")];

    sealed class SaveSlot(string key)
    {
        public string Key { get; } = key;

        /// <summary>What was last known of it.</summary>
        public string Save { get; set; } = "";
        public Button? Load { get; set; }
        public Button? Erase { get; set; }
    }

    void CreateSaveAndLoadPanel(SceneObject menu)
    {
        var panel = AddPanel(menu, "Save\nLoad", "Save and Load");
        AddVerticalLayout(panel);
        CreateSaveLoadButtons(panel, 1, COLOR_BROWN_DARKER);
        CreateSpacing(panel, 75);
        CreateSaveLoadButtons(panel, 2, COLOR_BROWN_DARK);
    }

    void CreateSaveLoadButtons(SceneObject panel, int number, Color color)
    {
        var slot = slots[number - 1];
        MakeTitle(panel, $"Save Slot: {number}", color);
        var load = MakeDebugButton(panel, "Load", () => UpdateSaveSlots(() => LoadDebugSave(slot.Save)));
        var erase = MakeDebugButton(panel, "Erase", () => EraseSave(slot));
        var save = MakeDebugButton(panel, "Save", () =>
        {
            // What was written last may be a minute old.
            State?.StoreState(force: true);
            BackupSave(slot, PlayerPrefs.Export());
        });
        MakeHorizontalLayout(panel, $"Save Layout {number}", save, load, erase);
        (slot.Load, slot.Erase) = (load.Get<Button>(), erase.Get<Button>());
    }

    void CreateDangerZone(SceneObject menu)
    {
        // Keeps these buttons in a row of their own.
        for (var i = 0; i < 2 + _mainPanelButtonCount % 2; i++) CreateSpacing(menu, 1);
        MakeDebugButton(menu, "Reset\nGame", ResetGame, isMainPanel: true);
        MakeDebugButton(menu, "Destroy\nDebug", Object.Destroy, isMainPanel: true);
    }

    void ResetGame()
    {
        PlayerPrefs.DeleteAll();
        GameState.StoreDate(null);
        LoadDebugSave(PlayerPrefs.Export());
    }

    void UpdateSaveSlots(Action? callback) => KorvaneClient.GetUserData(new() { KorvaneId = KorvaneClient.KorvaneId, Keys = [.. slots.Select(static s => s.Key)] }, reply =>
    {
        foreach (var slot in slots)
            if (reply.Succeeded && reply.Data?.GetValueOrDefault(slot.Key) is { Length: > 0 } save) slot.Save = save;
        UpdateSaveButtons();
        callback?.Invoke();
    });

    void UpdateSaveButtons()
    {
        foreach (var slot in slots)
            if (slot is { Load: { Exists: true } load, Erase: { } erase }) load.Interactable = erase.Interactable = slot.Save.Length > 0;
    }

    void BackupSave(SaveSlot slot, string save)
    {
        KorvaneClient.SetUserData(new() { Data = new() { [slot.Key] = save } }, null);
        slot.Save = save;
        UpdateSaveButtons();
    }

    void EraseSave(SaveSlot slot) => KorvaneClient.SetUserData(new() { KeysToRemove = [slot.Key] }, reply =>
    {
        if (!reply.Succeeded) return;
        slot.Save = "";
        UpdateSaveButtons();
    });

    /// <summary>Takes the place of everything that is saved here, and starts the game again with it.</summary>
    public void LoadDebugSave(string save)
    {
        var values = PlayerPrefs.Import(save);
        if (values.Count == 0)
        {
            // A slot that was erased or damaged meanwhile must not cost the tester his game.
            ShowTemporaryPopup("Error", "There is no save in it.", 5);
            return;
        }
        GameState.Initialized = false;
        GameState.UniverseReady.Value = false;
        PlayerResources.Diamonds = values.GetValueOrDefault("GameStateDiamonds") is int diamonds ? diamonds : 0;
        if (KorvaneIntegration.IsTestDevice)
            foreach (var key in Answered) values.TryAdd(key, 1);
        PlayerPrefs.Import(values, loadScene0: true);
    }
}
