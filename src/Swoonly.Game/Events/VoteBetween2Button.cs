namespace Swoonly.Game;

/// <summary>Leads to the duel while votes are taken, and to its result for a while afterwards.</summary>
public sealed class VoteBetween2Button : Component
{
    const string Popup = "Popups/Vote Between Two Girls Popup";

    DatesData _dateInfo = new();
    Routine? invitation;

    /// <summary>The duel opens by itself once, and so does its result.</summary>
    string News => $"vote {_dateInfo.EndDate}{(ShowsResults ? " result" : "")}";

    static VoteBetween2Girls? Duel => GameState.FindChild<VoteBetween2Girls>(Popup);

    public void Init(DatesData dateInfo)
    {
        _dateInfo = dateInfo;
        UpdateButtonState();
        Object.Get<Button>().Rebind(Open);
        Utilities.CheckCachedServerTime(valid =>
        {
            if (!valid) return;
            if (ShowsResults) Invite();
            else if (TakesVotes) Duel?.GetPollResponse(reply =>
            {
                if (reply is { Succeeded: true, VoteStatus: 0 } && this.IsAlive()) Invite();
            });
        }, this);
    }

    protected override void OnFrame() => Object.Show("VoteNowText", TakesVotes && Duel is { HasFreeVote: true });

    /// <summary>The button may be hidden with the girls meanwhile.</summary>
    void Invite()
    {
        if (!EventDataResolver.IsNews(News)) return;
        invitation?.Stop();
        invitation = GameState.currentState?.Run(OpenInTurn());

        IEnumerator OpenInTurn()
        {
            yield return Turn.Of(Speaker.Vote);
            if (TakesVotes || ShowsResults) Open();
        }
    }

    void Open()
    {
        invitation?.Stop();
        EventDataResolver.CountPopupAndSave(News);
        Duel?.Init(_dateInfo.EndDateTime);
    }

    bool TakesVotes => Utilities.ServerTimeWithOffset is var now && now > _dateInfo.StartDateTime && now < _dateInfo.EndDateTime;
    bool ShowsResults => Utilities.ServerTimeWithOffset is var now && now > _dateInfo.EndDateTime && now < _dateInfo.ResultsDateTime;

    void UpdateButtonState() => Utilities.CheckCachedServerTime(valid =>
    {
        if (!valid) return;
        Object.Active = TakesVotes || ShowsResults;
        Object.Parent?.Active = Object.Active;
        if (!Object.Active) return;
        Object.Show("Countdown", TakesVotes);
        Object.Show("ViewResultsText", ShowsResults);
        if (Object.Find<CountdownBehaviour>("Countdown") is not { } countdown) return;
        countdown.EndDate = _dateInfo.EndDateTime;
        countdown.OnCompleted = UpdateButtonState;
    }, this);
}
