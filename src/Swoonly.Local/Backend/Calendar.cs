namespace Swoonly.Local;

/// <summary>What goes on at which time. Everything comes again, so the calendar never ends.</summary>
sealed class Calendar
{
    /// <summary>Behind so many rounds the numbers begin again; by then nobody remembers.</summary>
    const int Rounds = 100;

    /// <summary>How long before its start a season is listed.</summary>
    const double AnnouncedDays = 7;

    /// <summary>What begins at night is told in the morning: for so long the next one waits with its announcement.</summary>
    const double NightHours = 12;

    /// <summary>How long after its end its prizes can be fetched.</summary>
    const double PrizeDays = 2;

    public Sale? Sales { get; set; }
    public Ballot? Votes { get; set; }

    /// <summary>Offers that are shown at their own time.</summary>
    public RequirementData[] Popups { get; set; } = [];

    /// <summary>Played one after the other.</summary>
    public List<Season> Seasons { get; set; } = [];

    /// <summary>Seasons that players buy and start themselves, whenever they like.</summary>
    public List<PESData> Bought { get; set; } = [];

    /// <param name="id">Such as "pes27".</param>
    public PESData? Find(string? id) => NumberOf(id) is { } number ? Seasons.Select(static s => s.Data).Concat(Bought).FirstOrDefault(s => s.Id == number) : null;

    /// <summary>What is on and what is coming.</summary>
    public BundleEventData At(DateTime now)
    {
        var bundle = new BundleEventData
        {
            Popups = Popups,
            EventData = [.. SeasonsAround(now).Where(s => s.IsListed(now)).Select(static s => s.ToEntry())],
            Notifications = [.. Announcements(now)],
            NextChange = Changes(now).Where(change => change > now).Order().FirstOrDefault().ToBinary(),
        };
        if (Sales != null && Sales.LastBefore(now) is var sale && now < sale.AddDays(Sales.LastsDays))
        {
            bundle.SaleData = new() { CatalogId = Sales.Catalog, EndOfSale = sale.AddDays(Sales.LastsDays).ToBinary() };
            if (Sales.Popup != null) bundle.Popups = [.. Popups, Sales.Popup];
        }
        if (Votes != null && Votes.LastBefore(now) is var vote && now < vote.AddDays(Votes.ResultsAfterDays + Votes.ShownDays))
            bundle.DatesData = new() { StartDate = vote.ToBinary(), EndDate = vote.AddDays(Votes.ResultsAfterDays).ToBinary(), ResultsDate = vote.AddDays(Votes.ResultsAfterDays + Votes.ShownDays).ToBinary() };
        return bundle;
    }

    /// <summary>The season that began last.</summary>
    public PESData? LatestSeason(DateTime now) => SeasonsAround(now).LastOrDefault(s => s.Start <= now)?.ToEntry();

    /// <summary>When each season begins the next time.</summary>
    public IEnumerable<(PESData Season, DateTime Start)> NextSeasons(DateTime now) =>
        SeasonsAround(now).Where(s => s.Start > now).DistinctBy(static s => s.Data).Select(static s => (s.Data, s.Start));

    /// <summary>The same for all rounds of a season.</summary>
    public static int? NumberOf(string? id) =>
        id?.StartsWith("pes", StringComparison.Ordinal) == true && int.TryParse(id[3..], CultureInfo.InvariantCulture, out var number) ? number % PesManager.NextRound : null;

    /// <summary>A season's packs are good for the round in which they are bought.</summary>
    /// <param name="name">Such as "pes28_starterpack".</param>
    /// <param name="now">When it is bought.</param>
    /// <returns>Null for everything else.</returns>
    public DateTime? EndOfPack(string name, DateTime now) =>
        name.Split('_') is [var season, "starterpack" or "finishpack"] && SeasonsAround(now).LastOrDefault(s => s.Start <= now && s.Data.Id == NumberOf(season)) is { } running ? running.Unlisted : null;

    /// <summary>Those of the round before, of this one and of the next.</summary>
    IEnumerable<Date> SeasonsAround(DateTime now)
    {
        var days = Seasons.Sum(static s => s.LastsDays + s.PauseDays);
        if (days <= 0) yield break;
        var present = (int)Math.Floor((now - Seasons[0].First).TotalDays / days);
        for (var round = present - 1; round <= present + 1; round++)
        {
            var start = Seasons[0].First.AddDays(round * days);
            foreach (var season in Seasons)
            {
                var end = start.AddDays(season.LastsDays);
                yield return new(season.Data, start, end, (round % Rounds + Rounds) % Rounds);
                start = end.AddDays(season.PauseDays);
            }
        }
    }

    IEnumerable<DateTime> Changes(DateTime now)
    {
        foreach (var season in SeasonsAround(now))
            foreach (var change in new[] { season.Listed, season.Start, season.End, season.Unlisted }) yield return change;
        if (Sales != null)
            foreach (var days in new[] { Sales.LastsDays, Sales.EveryDays }) yield return Sales.LastBefore(now).AddDays(days);
        if (Votes != null)
            foreach (var days in new[] { Votes.ResultsAfterDays, Votes.ResultsAfterDays + Votes.ShownDays, Votes.EveryDays }) yield return Votes.LastBefore(now).AddDays(days);
    }

    /// <summary>Told outside of the window when the time has come.</summary>
    IEnumerable<ScheduledNotification> Announcements(DateTime now)
    {
        var evening = now.AddHours(-NightHours);
        if (Sales != null)
            yield return Announce(MobileNotificationType.Sale, Sales.LastBefore(evening).AddDays(Sales.EveryDays),
                Translations.GetTranslation("notification_sale_title", "The weekend sale is on!"), Translations.GetTranslation("notification_sale_text", "Diamonds cost less for three days."));
        if (SeasonsAround(now).FirstOrDefault(s => s.Start > evening) is { } season)
            yield return Announce(MobileNotificationType.NewGirl, season.Start,
                Translations.GetTranslation("notification_season_title", "A new season begins!"), Translations.GetTranslation("notification_season_text", "Somebody there can't wait to meet you."));

        // These dates are read as the player's own clock.
        static ScheduledNotification Announce(MobileNotificationType type, DateTime at, string title, string text) =>
            new() { NotificationType = type, Title = title, Message = text, TargetDateTime = Time.OnPlayersClock(at).Ticks };
    }

    /// <param name="First">When the first one began.</param>
    /// <param name="EveryDays">From one beginning to the next.</param>
    public abstract record Repeated(DateTime First, double EveryDays)
    {
        public DateTime LastBefore(DateTime now) => First.AddDays(Math.Floor((now - First).TotalDays / EveryDays) * EveryDays);
    }

    /// <param name="Catalog">The part of the sale's item ids that follows the maker's name.</param>
    /// <param name="LastsDays">How long it goes on.</param>
    /// <param name="Popup">Tells about it.</param>
    public sealed record Sale(string Catalog, DateTime First, double EveryDays, double LastsDays, RequirementData? Popup = null) : Repeated(First, EveryDays);

    /// <param name="ResultsAfterDays">How long votes are taken.</param>
    /// <param name="ShownDays">How long the result can be seen.</param>
    public sealed record Ballot(DateTime First, double EveryDays, double ResultsAfterDays, double ShownDays) : Repeated(First, EveryDays);

    /// <param name="First">When the first round of all seasons began; only the first season's counts.</param>
    /// <param name="LastsDays">How long it goes on.</param>
    /// <param name="PauseDays">The quiet time after it.</param>
    /// <param name="Data">All but its dates.</param>
    public sealed record Season(DateTime First, double LastsDays, double PauseDays, PESData Data);

    /// <summary>A season at one of its times.</summary>
    sealed record Date(PESData Data, DateTime Start, DateTime End, int Round)
    {
        const double StarterDays = 3;

        public DateTime Listed => Start.AddDays(-AnnouncedDays);
        public DateTime Unlisted => End.AddDays(PrizeDays);

        public bool IsListed(DateTime now) => Listed <= now && now < Unlisted;

        public PESData ToEntry() => new()
        {
            Id = Data.Id + Round * PesManager.NextRound,
            AssetBundle = Data.AssetBundle,
            GoalsVersion = Data.GoalsVersion,
            DisableBundles = Data.DisableBundles,
            DisableTicketBooth = Data.DisableTicketBooth,
            IsTicketShopActive = Data.IsTicketShopActive,
            MinClientVersion = Data.MinClientVersion,
            PostPesTicketBoothHours = Data.PostPesTicketBoothHours,
            StarterpackItemId = $"pes{Data.Id}_starterpack",
            FinishpackItemId = $"pes{Data.Id}_finishpack",
            StartOfPES = Start.ToBinary(),
            EndOfPES = End.ToBinary(),
            EndOfStarter = Start.AddDays(StarterDays).ToBinary(),
        };
    }
}
