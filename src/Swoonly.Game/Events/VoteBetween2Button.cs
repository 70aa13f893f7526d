namespace Swoonly.Game;

/// <summary>Leads to the duel while votes are taken, and to its result for a while afterwards.</summary>
public sealed class VoteBetween2Button : Component
{
    const string Popup = "Popups/Vote Between Two Girls Popup";

    DatesData _dateInfo = new();

    /// <summary>What has opened by itself: the duel, or later its result.</summary>
    (long Vote, bool IsOver) shown;

    public void Init(DatesData dateInfo)
    {
        _dateInfo = dateInfo;
        UpdateButtonState();
        if (GameState.FindChild<VoteBetween2Girls>(Popup) is not { } duel) return;
        Utilities.Rebind(Object.Get<Button>(), () => duel.Init(_dateInfo.EndDateTime));
        Utilities.CheckCachedServerTime(valid =>
        {
            var now = (_dateInfo.EndDate, ShowsResults);
            if (!valid || now == shown) return;
            shown = now;
            if (ShowsResults) duel.Init(_dateInfo.EndDateTime);
            else if (TakesVotes) duel.GetPollResponse(reply =>
            {
                if (reply is { Succeeded: true, VoteStatus: 0 } && duel.IsAlive()) duel.Init(_dateInfo.EndDateTime);
            });
        }, this);
    }

    bool TakesVotes => Utilities.ServerTimeWithOffset is var now && now > _dateInfo.StartDateTime && now < _dateInfo.EndDateTime;
    bool ShowsResults => Utilities.ServerTimeWithOffset is var now && now > _dateInfo.EndDateTime && now < _dateInfo.ResultsDateTime;

    void UpdateButtonState() => Utilities.CheckCachedServerTime(valid =>
    {
        if (!valid) return;
        Object.Active = TakesVotes || ShowsResults;
        if (Object.Parent is { } parent) parent.Active = Object.Active;
        if (!Object.Active) return;
        Utilities.Show(Object, "VoteNowText", TakesVotes);
        Utilities.Show(Object, "Countdown", TakesVotes);
        Utilities.Show(Object, "ViewResultsText", ShowsResults);
        if (Object.Find<CountdownBehaviour>("Countdown") is not { } countdown) return;
        countdown.EndDate = _dateInfo.EndDateTime;
        countdown.OnCompleted = UpdateButtonState;
    }, this);
}
