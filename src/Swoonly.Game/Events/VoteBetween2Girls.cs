namespace Swoonly.Game;

/// <summary>A duel of two girls on a pair of scales: Dakota on the left, Isabelle on the right.</summary>
public sealed partial class VoteBetween2Girls : Component
{
    public const uint POLL_ID = 18;
    const uint Left = 1;
    const uint Right = 2;

    readonly Poll poll = new(POLL_ID);
    DateTime end;
    bool takesVotes;

    internal bool HasFreeVote => poll.LastResponse is { VoteStatus: 0 };

    static string Dakota => Translations.GetTranslation("girl_name_dakota", "Dakota");
    static string Isabelle => Translations.GetTranslation("girl_name_isabelle", "Isabelle");

    /// <summary>How often this player has voted, once it is known.</summary>
    public void GetPollResponse(Action<GetPollResponse> callback) => poll.Get(callback);

    /// <param name="endDateAndTime">Takes votes until then, and shows the result afterwards.</param>
    public void Init(DateTime endDateAndTime)
    {
        (end, takesVotes) = (endDateAndTime, false);
        Object.Active = true;
        RememberPans();
        Write("BottomTextLeft", Dakota);
        Write("BottomTextRight", Isabelle);
        Utilities.CheckCachedServerTime(valid =>
        {
            if (!valid) GiveUp(Poll.Unreachable);
            else if (IsOver) ShowFinalResults();
            else poll.Get(reply =>
            {
                if (reply.Succeeded) UpdateButtonsAndVoteCounter(reply.VoteStatus);
                else GiveUp(Poll.Unreachable);
            });
        }, this);
    }

    protected override void OnFrame()
    {
        if (takesVotes && IsOver)
        {
            takesVotes = false;
            ShowFinalResults();
        }
        MoveScales();
    }

    protected override void OnDisabled() => ResetScales();

    bool IsOver => Utilities.ServerTimeWithOffset > end;

    void UpdateButtonsAndVoteCounter(int status)
    {
        if (!Object.IsAlive()) return;
        takesVotes = true;
        Show("NormalBodyText", true);
        Show("WinText", false);
        var hasVoted = status >= Poll.MostVotes;
        foreach (var part in new[] { "VoteLeft", "VoteRight", "BottomTextLeft", "BottomTextRight" }) Show(part, !hasVoted);
        Show("BottomTextCenter", hasVoted);
        Bind("VoteLeft", Left, status);
        Bind("VoteRight", Right, status);
        Write("NormalBodyText/VoteCount", Translations.Format("vote_counter", "You have voted {0}/10 times.", Math.Min(status, Poll.MostVotes)));
    }

    void Bind(string name, uint question, int status)
    {
        if (Part(name)?.Get<Button>() is not { } button) return;
        button.Clicked.Clear();
        if (status >= Poll.MostVotes) return;
        var price = status > 0 ? $"<sprite index=4> {Poll.VotePrice}" : Translations.GetTranslation("scene_free", "Free");
        Write($"{name}/ButtonTex", $"{Translations.Format("the_rest_votebetweentwo_10", "Vote {0}", question == Left ? Dakota : Isabelle)}\n{price}");
        button.Clicked.Add(() => Choose(question));
    }

    void Choose(uint question)
    {
        var face = Sprite.Person(question == Left ? "Dakota" : "Isabelle", "happy", "own", PersonFrame.Icon);
        poll.VoteOrBuy(Poll.VoteFor(question == Left ? Dakota : Isabelle, face) with { IsSettled = () => IsOver }, $"pollid_{POLL_ID}_girl{question}", purchased => VoteForGirl(question, purchased));
    }

    void VoteForGirl(uint id, bool purchased)
    {
        SetButtons(usable: false);
        poll.Vote(id, purchased, counted =>
        {
            if (!Object.IsAlive()) return;
            if (counted) UpdateButtonsAndVoteCounter(poll.Votes);
            else OnVoteError();
            SetButtons(usable: true);
        });
    }

    void OnVoteError() => GiveUp(Translations.GetTranslation("the_rest_votebetweentwo_6", "There was an error counting your vote. Please try again."));

    void GiveUp(string reason)
    {
        if (!Object.IsAlive()) return;
        FeedbackPopup.Tell(Translations.GetTranslation("luna_pf_55_2", "Whoops!"), reason);
        Object.Active = false;
    }

    void ShowFinalResults() => poll.Get(reply =>
    {
        if (!reply.Succeeded) GiveUp(Poll.Unreachable);
        if (!Object.IsAlive() || reply.Responses is not [var left, var right, ..]) return;
        foreach (var part in new[] { "NormalBodyText", "VoteLeft", "VoteRight", "BottomTextCenter" }) Show(part, false);
        foreach (var part in new[] { "WinText", "BottomTextLeft", "BottomTextRight" }) Show(part, true);
        Write("BottomTextLeft", Votes(left, Dakota));
        Write("BottomTextRight", Votes(right, Isabelle));
        var leftWins = left > right;
        PutAhead(leftWins);
        Show((leftWins ? "LeftSide" : "RightSide") + "/WinBurst", true);
        Write("WinText/NameTitle", Translations.Exclaim(leftWins ? Dakota : Isabelle));
        Write("WinText/BodyBottom", reply.VoteStatus > 0
            ? Translations.GetTranslation("the_rest_votebetweentwo_5", "Thank you for voting. We'll announce the Wild West Event soon, so keep an eye out!")
            : Translations.GetTranslation("vote_over", "We'll announce the Wild West Event soon, so keep an eye out!"));
    });

    static string Votes(ulong count, string girl) => Translations.Count(count, "vote_count_one", "{0} vote for {1}", "the_rest_votebetweentwo_11", "{0} votes for {1}", girl);

    void SetButtons(bool usable)
    {
        foreach (var name in new[] { "VoteLeft", "VoteRight" })
            Part(name)?.Get<Button>()?.Interactable = usable;
    }

    SceneObject? Part(string path) => Object.Find("Dialog/" + path);
    void Write(string path, string text) => Object.Write("Dialog/" + path, text);

    void Show(string path, bool shown) => Part(path)?.Active = shown;
}
