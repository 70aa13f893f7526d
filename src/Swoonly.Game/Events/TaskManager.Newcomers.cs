namespace Swoonly.Game;

/// <summary>
/// Who starts in the middle of an event could never finish it. He gets a short one of his own until it ends, and the next ones of
/// the calendar follow in an order that makes sense to him.
/// </summary>
public sealed partial class TaskManager
{
    const string NEWCOMER_LTE_START_DATETIME = "NewcomerLteStartDatetime";
    const string EVENT_NEWCOMER_ID = "NewcomerEventID";

    /// <summary>It has no days in the calendar, or he would meet again what he has won.</summary>
    const short NewcomerEvent = 10;

    public static short GetNewcomerEventId() => NewcomerEvent;

    public static void DeleteNewcomerKeys()
    {
        PlayerPrefs.DeleteKey(NEWCOMER_LTE_START_DATETIME, isLong: true);
        PlayerPrefs.DeleteKey(EVENT_NEWCOMER_ID);
        State?.QueueQuickSave();
    }

    public void SetNewcomerEvents(DateTime currentDate)
    {
        var begins = !PlayerPrefs.HasKey(NEWCOMER_LTE_START_DATETIME);
        if (begins && !BeginSeries(currentDate)) return;
        if (!Universe.Events.TryGetValue((short)PlayerPrefs.GetInt(EVENT_NEWCOMER_ID, -1), out var joined)) return;
        var start = SavedDate.FromBinary(PlayerPrefs.GetLong(NEWCOMER_LTE_START_DATETIME));
        var days = (int)MathF.Ceiling((float)(joined.EndTimeUTC - start).TotalDays);
        if (SeriesFor(joined, days) is not [{ } first, ..] series) return;
        // Whoever starts over would meet again what he has won, and miss what follows it.
        if (begins && series.Exists(static e => IsCompletedEventSet(e.EventID) || HasEquivalent(e.EventID)))
        {
            DeleteNewcomerKeys();
            return;
        }

        var second = series.ElementAtOrDefault(1);
        var cost = PriceOf(first, days);
        var next = second?.EventID ?? CurrentEvent!.NextEventID;
        first.ModifyEvent(start, joined.EndTimeUTC, days, cost, -1, next);
        var dates = joined;
        for (var i = 1; i < series.Count && Universe.Events.TryGetValue(dates.NextEventID, out dates); i++) TakeDates(dates, series, i);
        if (series.Find(e => IsOn(e, currentDate)) is not { } now)
        {
            DeleteNewcomerKeys();
            return;
        }
        if (first.EventID == NewcomerEvent && CurrentEvent!.EventID != NewcomerEvent)
        {
            // He can still buy it afterwards, at the price that it had for him.
            var content = Universe.Events[NewcomerEvent];
            content.ModifyEvent(content.StartTimeUTC, content.EndTimeUTC, content.TokenRequirement, cost, -1, next);
        }
        CurrentEvent = now;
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
        var next = Universe.Events.GetValueOrDefault(joined.NextEventID);
        short[] ids = days == joined.TokenRequirement
            ? Gives(joined, EventRewardType.AllOutfits) ? [joined.PreviousEventID, joined.NextEventID] : [joined.EventID]
            : Gives(joined, EventRewardType.NewGirl) && next != null && Gives(next, EventRewardType.AllOutfits)
                ? [NewcomerEvent, joined.EventID, next.NextEventID]
                : [NewcomerEvent, joined.NextEventID];
        return Universe.Events.ContainsKey(ids[0]) ? [.. ids.Select(static id => Universe.Events.GetValueOrDefault(id)?.Clone()).OfType<EventData>()] : [];
    }

    static void TakeDates(EventData dates, List<EventData> series, int place)
    {
        var following = place + 1 < series.Count ? series[place + 1].EventID : place == 1 ? dates.NextEventID : (short)-1;
        series[place].ModifyEvent(dates.StartTimeUTC, dates.EndTimeUTC, dates.TokenRequirement, PriceOf(series[place], dates.TokenRequirement), series[place - 1].EventID, following);
    }

    /// <summary>On longer days than its own it has more tokens: at the old price the last one would cost nothing, and could not be bought.</summary>
    static int PriceOf(EventData e, int tokens) => Math.Max(e.EventID == NewcomerEvent ? 0 : e.FinishCost, tokens * e.CostPerToken);

    static bool Gives(EventData e, EventRewardType reward) => e.RewardType.Contains(reward);
}
