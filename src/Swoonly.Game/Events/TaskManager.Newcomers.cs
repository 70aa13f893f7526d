namespace Swoonly.Game;

/// <summary>
/// Who starts in the middle of an event could never finish it. He gets a short one of his own until it ends, and the next ones of
/// the calendar follow in an order that makes sense to him.
/// </summary>
public sealed partial class TaskManager
{
    const string NEWCOMER_LTE_START_DATETIME = "NewcomerLteStartDatetime";
    const string EVENT_NEWCOMER_ID = "NewcomerEventID";
    const short NewcomerEvent = 10;

    /// <summary>What the calendar says of the newcomer's event. While a series runs, it stands there as he had it: he can still buy it afterwards.</summary>
    static (int Cost, short Next)? calendars;

    public static short GetNewcomerEventId() => NewcomerEvent;

    public static void DeleteNewcomerKeys()
    {
        PlayerPrefs.DeleteKey(NEWCOMER_LTE_START_DATETIME, isLong: true);
        PlayerPrefs.DeleteKey(EVENT_NEWCOMER_ID);
        State?.QueueQuickSave();
    }

    public void SetNewcomerEvents(DateTime currentDate)
    {
        // What follows is read from the calendar.
        if (calendars is var (itsCost, itsNext)) ChangeCalendar(itsCost, itsNext);
        if (!PlayerPrefs.HasKey(NEWCOMER_LTE_START_DATETIME) && !BeginSeries(currentDate)) return;
        if (!Universe.Events.TryGetValue((short)PlayerPrefs.GetInt(EVENT_NEWCOMER_ID, -1), out var joined)) return;
        var start = SavedDate.FromBinary(PlayerPrefs.GetLong(NEWCOMER_LTE_START_DATETIME));
        var days = (int)MathF.Ceiling((float)(joined.EndTimeUTC - start).TotalDays);
        if (SeriesFor(joined, days) is not [{ } first, ..] series) return;

        var second = series.ElementAtOrDefault(1);
        var cost = first.EventID == NewcomerEvent ? days * first.CostPerToken : first.FinishCost;
        var next = second?.EventID ?? CurrentEvent!.NextEventID;
        first.ModifyEvent(start, joined.EndTimeUTC, days, cost, -1, next);
        for (var i = 1; i < series.Count; i++) TakeDatesOf(joined.EventID + i, series, i);
        if (series.Find(e => IsOn(e, currentDate)) is not { } now)
        {
            DeleteNewcomerKeys();
            return;
        }
        if (first.EventID == NewcomerEvent && CurrentEvent!.EventID != NewcomerEvent)
        {
            calendars ??= (Universe.Events[NewcomerEvent].FinishCost, Universe.Events[NewcomerEvent].NextEventID);
            ChangeCalendar(cost, next);
        }
        CurrentEvent = now;
    }

    static void ChangeCalendar(int cost, short next)
    {
        var content = Universe.Events[NewcomerEvent];
        content.ModifyEvent(content.StartTimeUTC, content.EndTimeUTC, content.TokenRequirement, cost, -1, next);
    }

    /// <returns>Whether this is somebody's very first visit.</returns>
    bool BeginSeries(DateTime now)
    {
        if (Girl.GetLove(Balance.GirlName.Dadive) > 1 || (int)IntroScreen.TutorialState > 1) return false;
        if (PlayerPrefs.GetInt("GirlDadiveLove") > 1 || PlayerPrefs.GetInt(SavedEvent) != 0) return false;
        PlayerPrefs.SetLong(NEWCOMER_LTE_START_DATETIME, DateTime.SpecifyKind(now.Date, DateTimeKind.Utc).ToBinary());
        PlayerPrefs.SetInt(EVENT_NEWCOMER_ID, CurrentEvent!.EventID);
        return true;
    }

    /// <summary>Copies: the calendar stays as it is. Nobody can use all outfits of a girl whom he could not win.</summary>
    static List<EventData> SeriesFor(EventData joined, int days)
    {
        short[] ids = days == joined.TokenRequirement
            ? Gives(joined, EventRewardType.AllOutfits) ? [Of(-1), Of(1)] : [joined.EventID]
            : Gives(joined, EventRewardType.NewGirl) && Universe.Events.TryGetValue(Of(1), out var following) && Gives(following, EventRewardType.AllOutfits)
                ? [NewcomerEvent, joined.EventID, Of(2)]
                : [NewcomerEvent, Of(1)];
        return Universe.Events.ContainsKey(ids[0]) ? [.. ids.Select(static id => Universe.Events.GetValueOrDefault(id)?.Clone()).OfType<EventData>()] : [];

        short Of(int further) => (short)(joined.EventID + further);
    }

    static void TakeDatesOf(int id, List<EventData> series, int place)
    {
        if (!Universe.Events.TryGetValue((short)id, out var dates)) return;
        var following = place + 1 < series.Count ? series[place + 1].EventID : place == 1 ? dates.NextEventID : (short)-1;
        series[place].ModifyEvent(dates.StartTimeUTC, dates.EndTimeUTC, dates.TokenRequirement, series[place].FinishCost, series[place - 1].EventID, following);
    }

    static bool Gives(EventData e, EventRewardType reward) => e.RewardType.Contains(reward);
}
