namespace Swoonly.Game;

/// <summary>Whom only a season brings home: her row in the list leads to its page, or says when it begins.</summary>
public sealed partial class Girl
{
    /// <summary>The open page of the event center on which she can be won.</summary>
    string? SeasonPage => GirlName == Balance.GirlName.RerodiVevore && GameState.IsBoughtSeasonOffered ? GameState.BoughtSeasonId
        : PesManager.LoadedPES.Find(s => s.PrizeGirls.Contains(Data.Name) && Utilities.ServerTimeWithOffset < s.EndTime)?.Id;

    DateTime? NextSeason => KorvaneIntegration.OnEventDataReady.Value?.SeasonGirls?.TryGetValue(Data.Name, out var start) == true ? SavedDate.FromBinary(start) : null;

    bool IsSeasonPrize => SeasonPage != null || NextSeason != null;

    void SendToSeason()
    {
        Object.Find<Button>("Season Button").Rebind(ShowSeason);
        Object.Show("Season Button", true);
    }

    void ShowSeason()
    {
        if (SeasonPage is { } page) PesEventCenterManager.ShowPage(page);
        else if (NextSeason is { } start) Notifications.Answer("season_begins_on", "Her season begins on {0}.", Translations.DayOf(Time.OnPlayersClock(start)));
    }
}
