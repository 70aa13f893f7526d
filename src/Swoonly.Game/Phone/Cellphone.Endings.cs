namespace Swoonly.Game;

/// <summary>What stands below the last message.</summary>
public sealed partial class Cellphone
{
    /// <summary>The events of those whom one can also meet, once their chat has ended and they were won there or bought.</summary>
    static readonly Dictionary<short, int> EventOf = new()
    {
        [2] = 4, [3] = 11, [5] = 174, [6] = 183, [7] = 8, [8] = 108, [9] = 135, [10] = 29, [11] = 68, [12] = 153, [13] = 87, [15] = 96, [16] = 50, [19] = 99,
    };

    public SceneObject? ResetBlock { get; set; }
    public SceneObject? EventBlock { get; set; }
    public SceneObject? VoteBlock { get; set; }

    /// <summary>Whether somebody of the phone waits for nothing but the end of her chat.</summary>
    public static bool IsWonOrBought(Balance.GirlName girl) =>
        EventOf.Any(e => PhoneModel.GirlOf(e.Key) == girl && (KorvaneInventory.HasItem(girl.ToString()) || TaskManager.IsCompletedEventSet(e.Value)));

    void AddResetBlock()
    {
        var girl = CurrentGirl!;
        if (EventOf.TryGetValue(girl.Id, out var eventId)) AddLTEBlock(eventId, PhoneModel.GirlOf(girl.Id));
        else if (girl.Id is PhoneModel.Vedova or PhoneModel.Riraz or PhoneModel.Brie) Girls.Welcome();
        else ResetBlock?.CopyTo(Bubbles).Find<Button>("Reset Button")?.Clicked.Add(AskForReset);
    }

    void AskForReset()
    {
        Object.Write(Messenger + "/Reset Fling/Dialog/Text", Translations.Format("text_confirm_reset_pf", "Would you like to reset {0} so that you can play through the phone fling from the beginning?", Translations.GetCellphoneName(CurrentGirl!)));
        Object.Show(Messenger + "/Reset Fling", true);
    }

    void AddLTEBlock(int eventId, Balance.GirlName girl)
    {
        if (IsWonOrBought(girl))
        {
            Girls.Welcome();
            return;
        }
        if (EventBlock?.CopyTo(Bubbles) is not { } block || block.Find<Button>("Button") is not { } button) return;
        block.Write("Text", Translations.GetTranslation("the_rest_lte_cellphone_block",
            "You can unlock this girl as a full character if you complete her Limited Time Event.\n\nIf you miss the event then you will be able to purchase her from the Store page:"));
        var isToCome = TaskManager.GetGlobalEventID() is not 0 and var running && running < eventId;
        var isOn = GameState.GetTaskSystem()?.CurrentEvent?.EventID is { } current && (current == eventId || current == eventId + 1);
        button.Object.Write("Text", isToCome ? Translations.GetTranslation("text_coming_soon", "Coming Soon")
            : isOn ? Translations.GetTranslation("text_open_lte", "Open Event") : Translations.GetTranslation("text_open_store", "Open Store"));
        button.Interactable = !isToCome;
        button.Clicked.Add(isOn ? static () => PanelScript.Current?.ClickLTE() : () => Girl.FindGirl(girl)?.OpenStore());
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
