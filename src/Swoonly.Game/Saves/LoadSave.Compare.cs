namespace Swoonly.Game;

public sealed partial class LoadSave
{
    const string Comparison = "View Saved Game";

    /// <summary>Shows what is in a slot before it replaces the running game.</summary>
    public void CompareSavedGame(string slotName, Dictionary<string, object> compare) => Compare(
        slotName.StartsWith("Save Slot ", StringComparison.Ordinal) ? Translations.Format("everything_else_50_3", "Slot {0}", slotName[^1..]) : slotName,
        compare, () => Load(compare));

    /// <summary>Shows what a save holds, and loads it when the player wants it.</summary>
    internal static void Compare(string title, Dictionary<string, object> compare, Action load)
    {
        if (GameState.FindChild($"Popups/{Comparison}/Dialog Box") is not { } box) return;
        box.Write("Text", title);
        box.Write("Money/Text", NumberFormatter.ToNamedNumber(SavedGame.Money(compare)));
        box.Write("Diamonds/Text", SavedGame.DiamondText(compare));
        Count("Achievements", SavedGame.Achievements(compare), "everything_else_100_3", "Achievements Completed");
        Count("Girls", SavedGame.Girls(compare), "everything_else_100_2", "Girls Unlocked");
        Count("Hobbies", SavedGame.Hobbies(compare), "everything_else_100_1", "Hobbies Unlocked");
        Count("TimeBlocks", SavedGame.TimeBlocks(compare), "everything_else_100_4", "Timeblocks Unlocked");
        Count("Jobs", SavedGame.Jobs(compare), "everything_else_25_3", "Jobs Unlocked");
        var button = box.Find<Button>("Load Button");
        button?.Interactable = true;
        button.Rebind(() =>
        {
            // The answer may take a while. A second load would keep the loaded game in place of the one before.
            button!.Interactable = false;
            load();
        });
        box.Parent!.Active = box.Active = true;

        void Count(string row, int count, string key, string english) => box.Write($"{row}/Text", Translations.Labelled(key, english, count));
    }

    /// <summary>The save could not be loaded.</summary>
    internal static void CloseComparison() => Popup.Show(Comparison, false);

    /// <summary>The completed events go with the save, or the backend would give those of the present game back.</summary>
    static void Load(Dictionary<string, object> save)
    {
        var events = SavedGame.CompletedEvents(save);
        KorvaneClient.SetUserData(new() { Data = new() { [KorvaneIntegration.LteKey] = events } }, reply =>
        {
            if (!reply.Succeeded)
            {
                Notifications.Answer("the_rest_toasttext_4", "There was an error loading your game.  Please contact try again later, or contact support.");
                CloseComparison();
                return;
            }
            KorvaneIntegration.CompletedEventsKorvane = events;
            KorvaneIntegration.TakeOver(save);
        });
    }
}
