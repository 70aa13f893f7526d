namespace Swoonly.Game;

/// <summary>What stands below the last message.</summary>
public sealed partial class Cellphone
{
    /// <summary>Who can also be met, in an event or through the store.</summary>
    static readonly Dictionary<short, (int Event, KorvaneInventory.KorvaneItem Item)> EventGirls = new()
    {
        [2] = (4, KorvaneInventory.KorvaneItem.Dorov), [3] = (11, KorvaneInventory.KorvaneItem.Generica), [5] = (174, KorvaneInventory.KorvaneItem.Sofia), [6] = (183, KorvaneInventory.KorvaneItem.Caitlin),
        [7] = (8, KorvaneInventory.KorvaneItem.Ruri), [8] = (108, KorvaneInventory.KorvaneItem.MissDesiree), [9] = (135, KorvaneInventory.KorvaneItem.Honey), [10] = (29, KorvaneInventory.KorvaneItem.Sawyer),
        [11] = (68, KorvaneInventory.KorvaneItem.Lake), [12] = (153, KorvaneInventory.KorvaneItem.Willow), [13] = (87, KorvaneInventory.KorvaneItem.Nova), [15] = (96, KorvaneInventory.KorvaneItem.Babybelle),
        [16] = (50, KorvaneInventory.KorvaneItem.Renee), [19] = (99, KorvaneInventory.KorvaneItem.Amelia),
    };

    public SceneObject? ResetBlock { get; set; }
    public SceneObject? EventBlock { get; set; }
    public SceneObject? VoteBlock { get; set; }

    void AddResetBlock()
    {
        var girl = CurrentGirl!;
        if (EventGirls.TryGetValue(girl.Id, out var offer)) AddLTEBlock(offer.Event, offer.Item);
        else if (girl.Id is PhoneModel.Vedova or PhoneModel.Riraz or PhoneModel.Brie) WelcomeGirl();
        else if (ResetBlock?.CopyTo(Bubbles) is { } block)
        {
            block.Write("Reset Button/Text", Translations.GetTranslation("task_reward_2", "Reset"));
            block.Find<Button>("Reset Button")?.Clicked.Add(AskForReset);
        }
    }

    /// <summary>Who was read to the end may move into the list of girls.</summary>
    static void WelcomeGirl()
    {
        GameState.GetGirlScreen()?.UnlockGirls();
        GameState.GetAchievements()?.Rebuild();
    }

    void AskForReset()
    {
        const string dialog = Messenger + "/Reset Fling/Dialog";
        Object.Write(dialog + "/Text", Translations.Format("text_confirm_reset_pf", "Would you like to reset {0} so that you can play through the phone fling from the beginning?", Translations.GetCellphoneName(CurrentGirl!)));
        Object.Write(dialog + "/Buttons/No Button/Text", Translations.GetTranslation("everything_else_30_2", "No"));
        Object.Write(dialog + "/Buttons/Confirm Button/Text", Translations.GetTranslation("the_rest_yes_1", "Yes"));
        Object.Show(Messenger + "/Reset Fling", true);
    }

    void AddLTEBlock(int eventId, KorvaneInventory.KorvaneItem item)
    {
        if (KorvaneInventory.HasItem(item) || TaskManager.IsCompletedEventSet(eventId))
        {
            WelcomeGirl();
            return;
        }
        if (EventBlock?.CopyTo(Bubbles) is not { } block || block.Find<Button>("Button") is not { } button) return;
        block.Write("Text", Translations.GetTranslation("the_rest_lte_cellphone_block",
            "You can unlock this girl as a full character if you complete her Limited Time Event.\n\nIf you miss the event then you will be able to purchase her from the Store page:"));
        var panels = PanelScript.Current;
        if (TaskManager.GetGlobalEventID() is not 0 and var running && running < eventId)
        {
            button.Object.Write("Text", Translations.GetTranslation("text_coming_soon", "Coming Soon"));
            button.Interactable = false;
        }
        else if (GameState.GetTaskSystem()?.CurrentEvent?.EventID is { } current && (current == eventId || current == eventId + 1))
        {
            button.Object.Write("Text", Translations.GetTranslation("text_open_lte", "Open Event"));
            button.Clicked.Add(() => panels?.ClickLTE());
        }
        else
        {
            button.Object.Write("Text", Translations.GetTranslation("text_open_store", "Open Store"));
            button.Clicked.Add(() => panels?.ClickPhoneBundles());
        }
    }

    void AddVoteBlock()
    {
        if (!KorvaneClient.LoggedIn || !KorvaneInventory.IsPromoted("flingvote8") || Object.Find<Voting>(Messenger + "/Vote") is not { } voting) return;
        var girl = CurrentGirl!;
        voting.IsInPoll(girl, known =>
        {
            // The answer may come when another chat is open.
            if (!known || !this.IsAlive() || girl != CurrentGirl || VoteBlock?.CopyTo(Bubbles) is not { } block) return;
            block.Write("Vote Button/Text", Translations.Format("phone_vote_for", "Vote for {0}", Translations.GetCellphoneName(girl)));
            block.Find<Button>("Vote Button")?.Clicked.Add(() => voting.Init(girl));
            block.Find<Button>("Results Button")?.Clicked.Add(voting.ShowResults);
        });
    }
}
