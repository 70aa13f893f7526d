namespace Swoonly.Local;

/// <summary>What goes on at which time. Everything comes again, so the calendar never ends.</summary>
sealed class Calendar
{
    /// <summary>A season that comes again has a new number, and with it a new save, new goals and new prizes.</summary>
    const int NextRound = 100;

    public Sale? Sales { get; set; }
    public Ballot? Votes { get; set; }

    /// <summary>Offers that are shown at their own time.</summary>
    public RequirementData[] Popups { get; set; } = [];

    /// <summary>Played one after the other.</summary>
    public List<Season> Seasons { get; set; } = [];

    /// <summary>Seasons that players buy and start themselves, whenever they like.</summary>
    public List<PESData> Bought { get; set; } = [];

    /// <param name="id">Such as "pes27".</param>
    public PESData? Find(string? id) => id?.StartsWith("pes", StringComparison.Ordinal) == true && int.TryParse(id[3..], CultureInfo.InvariantCulture, out var number)
        ? Seasons.Select(static s => s.Data).Concat(Bought).FirstOrDefault(s => s.Id == number % NextRound)
        : null;

    public BundleEventData At(DateTime now)
    {
        var bundle = new BundleEventData { Popups = Popups, EventData = [.. SeasonsAt(now)] };
        if (Sales != null && Round(Sales.First, Sales.EveryDays, now) is var sale && now < sale.AddDays(Sales.LastsDays))
        {
            bundle.SaleData = new() { CatalogId = Sales.Catalog, EndOfSale = sale.AddDays(Sales.LastsDays).ToBinary() };
            if (Sales.Popup != null) bundle.Popups = [.. Popups, Sales.Popup];
        }
        if (Votes != null && Round(Votes.First, Votes.EveryDays, now) is var vote && now < vote.AddDays(Votes.ResultsAfterDays + Votes.ShownDays))
            bundle.DatesData = new() { StartDate = vote.ToBinary(), EndDate = vote.AddDays(Votes.ResultsAfterDays).ToBinary(), ResultsDate = vote.AddDays(Votes.ResultsAfterDays + Votes.ShownDays).ToBinary() };
        return bundle;
    }

    /// <summary>The season of today.</summary>
    public IEnumerable<PESData> SeasonsAt(DateTime now)
    {
        var all = Seasons.Sum(static s => s.LastsDays + s.PauseDays);
        if (all <= 0) yield break;
        var start = Round(Seasons[0].First, all, now);
        var number = Math.Max(0, (int)Math.Round((start - Seasons[0].First).TotalDays / all)) * NextRound;
        foreach (var season in Seasons)
        {
            var end = start.AddDays(season.LastsDays);
            if (now >= start && now < end) yield return season.From(start, end, number);
            start = end.AddDays(season.PauseDays);
        }
    }

    /// <summary>When the present round began.</summary>
    static DateTime Round(DateTime first, double everyDays, DateTime now) => first.AddDays(Math.Floor((now - first).TotalDays / everyDays) * everyDays);

    /// <param name="Catalog">The part of the sale's item ids that follows the maker's name.</param>
    /// <param name="First">When the first one began.</param>
    /// <param name="EveryDays">From one beginning to the next.</param>
    /// <param name="LastsDays">How long it goes on.</param>
    /// <param name="Popup">Tells about it.</param>
    public sealed record Sale(string Catalog, DateTime First, double EveryDays, double LastsDays, RequirementData? Popup = null);

    /// <param name="First">When the first one began.</param>
    /// <param name="EveryDays">From one beginning to the next.</param>
    /// <param name="ResultsAfterDays">How long votes are taken.</param>
    /// <param name="ShownDays">How long the result can be seen.</param>
    public sealed record Ballot(DateTime First, double EveryDays, double ResultsAfterDays, double ShownDays);

    /// <param name="First">When the first round of all seasons began; only the first season's counts.</param>
    /// <param name="LastsDays">How long it goes on.</param>
    /// <param name="PauseDays">The quiet time after it.</param>
    /// <param name="Data">All but its dates.</param>
    public sealed record Season(DateTime First, double LastsDays, double PauseDays, PESData Data)
    {
        const double StarterDays = 3;

        public PESData From(DateTime start, DateTime end, int round) => new()
        {
            Id = Data.Id + round,
            AssetBundle = Data.AssetBundle,
            GoalsVersion = Data.GoalsVersion,
            DisableBundles = Data.DisableBundles,
            DisableTicketBooth = Data.DisableTicketBooth,
            IsTicketShopActive = Data.IsTicketShopActive,
            MinClientVersion = Data.MinClientVersion,
            PostPesTicketBoothHours = Data.PostPesTicketBoothHours,
            StarterpackItemId = $"pes{Data.Id}_starterpack",
            FinishpackItemId = $"pes{Data.Id}_finishpack",
            StartOfPES = start.ToBinary(),
            EndOfPES = end.ToBinary(),
            EndOfStarter = start.AddDays(StarterDays).ToBinary(),
        };
    }
}
