namespace Swoonly.Game;

/// <summary>Votes for the girl of the open phone chat, and the ranking of all girls.</summary>
public sealed class Voting : Component
{
    public const uint POLL_ID = 15;
    const string Results = "Cellphone/Phone UI/Messenger/Vote Results";
    static readonly (string Key, string English)[] Places = [("vote_place_1", "1st: {0}"), ("vote_place_2", "2nd: {0}"), ("vote_place_3", "3rd: {0}")];

    readonly Poll poll = new(POLL_ID);
    PhoneModel? _girl;

    /// <summary>A line of the ranking; the one with most votes comes first.</summary>
    public sealed record SortableResult(string Name, ulong Count) : IComparable<SortableResult>
    {
        public int CompareTo(SortableResult? other) => (other?.Count ?? 0).CompareTo(Count);
        public override string ToString() => Name;
    }

    protected override void OnStart() => VoteButton?.Clicked.Add(OnVoteButtonClicked);

    /// <summary>Whether one can vote for the girl of this chat.</summary>
    public void IsInPoll(PhoneModel girl, Action<bool>? callback)
    {
        if (callback == null) return;
        poll.Get(reply =>
        {
            if (reply.Questions != null) callback(QuestionOf(reply, girl) != 0);
        });
    }

    public void Init(PhoneModel girl)
    {
        _girl = girl;
        VoteButton?.Interactable = false;
        poll.Get(OnVoteResponse);
        Object.Active = true;
    }

    public void ShowResults()
    {
        if (GameState.FindChild(Results) is not { } panel) return;
        panel.Active = true;
        poll.Get(reply =>
        {
            if (panel.IsAlive()) panel.Write("Dialog/Results", reply.Succeeded ? RankingOf(reply) : Poll.Unreachable);
        });
    }

    internal static string RankingOf(GetPollResponse reply)
    {
        var results = (reply.Questions ?? []).Zip(reply.Responses ?? [], static (name, count) => new SortableResult(NameOf(name), count));
        return string.Join('\n', results.Order().Select(static (result, place) => place < Places.Length ? Translations.Format(Places[place].Key, Places[place].English, result) : result.Name));
    }

    /// <summary>The poll knows them by their bundles.</summary>
    static string NameOf(string bundle) =>
        Universe.CellphoneGirls.Values.FirstOrDefault(g => g.AssetBundle.Equals(bundle, StringComparison.OrdinalIgnoreCase)) is { } girl ? Translations.GetCellphoneName(girl) : Translations.TranslateGirlName(bundle);

    Button? VoteButton => Object.Find<Button>("Dialog/Buy Button");

    void OnVoteResponse(GetPollResponse reply)
    {
        if (!Object.IsAlive() || VoteButton is not { } button) return;
        if (!reply.Succeeded)
        {
            Say(Poll.Unreachable);
            return;
        }
        Say(Translations.Format("vote_counter", "You have voted {0}/10 times.", Math.Min((int)reply.VoteStatus, Poll.MostVotes)));
        button.Interactable = reply.VoteStatus < Poll.MostVotes;
        button.Object.Show("Free", reply.VoteStatus == 0);
        button.Object.Show("Cost", reply.VoteStatus != 0);
    }

    void OnVoteButtonClicked()
    {
        if (_girl is { } girl) poll.VoteOrBuy(Poll.VoteFor(Translations.GetCellphoneName(girl), GameState.GetCellphone()?.GetContactIcon(girl)), $"cellphone_girl_{girl.Id}", purchased => VoteForGirl(girl, purchased));
    }

    void VoteForGirl(PhoneModel girl, bool purchased)
    {
        VoteButton?.Interactable = false;
        var question = poll.LastResponse is { } known ? QuestionOf(known, girl) : 0;
        if (question == 0) OnVoteError();
        else poll.Vote(question, purchased, counted =>
        {
            if (counted) OnVoteResponse(poll.LastResponse!);
            else OnVoteError();
        });
    }

    void OnVoteError()
    {
        Say(Translations.GetTranslation("vote_error", "There was an error voting."));
        VoteButton?.Interactable = true;
    }

    void Say(string text) => Object.Write("Dialog/Counter", text);

    /// <returns>0 for a girl who is not in the poll.</returns>
    static uint QuestionOf(GetPollResponse reply, PhoneModel girl)
    {
        var place = Array.FindIndex(reply.Questions ?? [], q => q.Equals(girl.AssetBundle, StringComparison.InvariantCultureIgnoreCase));
        return place < 0 ? 0 : reply.QuestionIds?.ElementAtOrDefault(place) ?? 0;
    }
}
