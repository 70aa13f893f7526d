namespace Swoonly.Game;

/// <summary>The dialog of the two save slots in the cloud, opened to load from one or to write to one.</summary>
public sealed partial class LoadSave : Component
{
    const double CacheSeconds = 30;

    /// <summary>Each slot with its older name.</summary>
    static readonly (string Key, string OldKey, string Button, string Name)[] Slots =
        [("save1", "data", "Dialog/Save Slot 1", "Save Slot 1"), ("save2", "data2", "Dialog/Save Slot 2", "Save Slot 2")];

    static Dictionary<string, string>? userDataCache;
    static DateTime lastCache;

    public static void Export() => Open(static (dialog, data) => dialog.InitSave(data));
    public static void Import() => Open(static (dialog, data) => dialog.InitLoad(data));

    internal static void StartRun()
    {
        userDataCache = null;
        lastCache = default;
    }

    public void InitSave(Dictionary<string, string> data)
    {
        Title("everything_else_50_0", "Save Game");
        foreach (var (key, oldKey, path, _) in Slots)
        {
            if (Object.Find<Button>(path) is not { } button) continue;
            var name = data.ContainsKey(key) ? key : oldKey;
            if (data.TryGetValue(name, out var text)) InitSaveSlot(button, PlayerPrefs.Import(text), name, enable: true);
            else InitEmptySaveSlot(button, name);
        }
        Object.Active = true;
    }

    public void InitLoad(Dictionary<string, string> data)
    {
        Title("everything_else_42_4", "Load Game");
        foreach (var (key, oldKey, path, name) in Slots)
        {
            if (Object.Find<Button>(path) is not { } button) continue;
            if (data.GetValueOrDefault(key, data.GetValueOrDefault(oldKey, "")) is { Length: > 0 } text) UpdateSlot(name, button, PlayerPrefs.Import(text));
            else Describe(button, Translations.GetTranslation("text_slot_empty", "Empty"), "0", usable: false);
        }
        Object.Active = true;
    }

    public void InitEmptySaveSlot(Button slot, string slotName)
    {
        Describe(slot, Translations.GetTranslation("text_slot_available", "Available"), "0", usable: true);
        slot.Rebind(() => Choose(slotName));
    }

    public void InitSaveSlot(Button slot, Dictionary<string, object> save, string slotName, bool enable)
    {
        UpdateSlot(slotName, slot, save);
        slot.Rebind(() => AskToReplace(slotName, save));
        slot.Interactable = enable;
    }

    /// <summary>A save without a date is damaged. Its button must lose what it did at the last opening, which may have been to overwrite it.</summary>
    public void UpdateSlot(string slotName, Button slot, Dictionary<string, object> save)
    {
        if (!SavedGame.IsWhole(save))
        {
            slot.Clicked.Clear();
            Describe(slot, Translations.GetTranslation("save_slot_damaged", "Damaged"), "0", usable: false);
            return;
        }
        Describe(slot, SavedGame.DateText(save), Translations.Number(SavedGame.Diamonds(save)), usable: true);
        slot.Rebind(() => CompareSavedGame(slotName, save));
    }

    /// <summary>Writes the running game into a slot.</summary>
    public static void KorvaneExportToSlot(string slotName, bool notify)
    {
        GameState.currentState?.StoreState(force: true);
        var key = slotName is "data" or "save1" ? "save1" : "save2";
        var text = PlayerPrefs.Export();
        KorvaneClient.SetUserData(new() { Data = new() { [key] = text } }, reply =>
        {
            if (!reply.Succeeded)
            {
                Notifications.Answer("the_rest_toasttext_5", "There was an error saving your game.  Error: {0}", reply.Error!.ErrorType.ToString());
                return;
            }
            if (notify) Notifications.Answer("achievements_413_0", "Game saved successfully!");
            if (userDataCache != null) userDataCache[key] = text;
        });
    }

    static void Open(Action<LoadSave, Dictionary<string, string>> fill)
    {
        if (GameState.FindChild<LoadSave>("Popups/More/Select Save Slot") is not { } dialog) return;
        if (userDataCache != null && (Time.Now - lastCache).TotalSeconds is >= 0 and < CacheSeconds)
        {
            Log.Info("Loaded user saves from cache");
            fill(dialog, userDataCache);
            return;
        }
        KorvaneClient.GetUserData(new() { Keys = [.. Slots.Select(static s => s.Key)] }, reply =>
        {
            if (!reply.Succeeded)
            {
                Log.Info($"Failed to load user data: {reply.Error!.ErrorType}");
                Notifications.Answer("save_no_cloud", "We can't reach the cloud right now.");
                return;
            }
            Log.Info("Loaded user save from korvane");
            (userDataCache, lastCache) = (reply.Data, Time.Now);
            if (dialog.IsAlive()) fill(dialog, reply.Data ?? []);
        });
    }

    void AskToReplace(string slotName, Dictionary<string, object> save) => GameState.currentState?.Object.Get<FeedbackPopup>()?.Show(
        new FeedbackPopupData { YesButtonAction = () => Choose(slotName) }.Center(true).SetText(
            Translations.GetTranslation("everything_else_50_0", "Save Game"),
            Translations.Format("save_slot_replace", "Replace this game?\n{0}", SavedGame.Summary(save))));

    void Choose(string slotName)
    {
        if (KorvaneClient.UsingKorvane) KorvaneExportToSlot(slotName, notify: true);
        Object.Active = false;
    }

    void Title(string key, string english) => Object.Write("Dialog/Title", Translations.GetTranslation(key, english));

    static void Describe(Button slot, string time, string diamonds, bool usable)
    {
        slot.Object.Write("Time Text", time);
        slot.Object.Write("Diamond Text", diamonds);
        slot.Interactable = usable;
    }
}
