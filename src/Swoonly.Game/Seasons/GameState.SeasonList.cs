namespace Swoonly.Game;

/// <summary>Which seasons there are: the backend's, and the one that players buy and begin when they like.</summary>
public sealed partial class GameState
{
    internal const int BoughtSeason = 27;
    internal static readonly string BoughtSeasonId = $"pes{BoughtSeason}";
    internal const string BoughtSeasonBundle = "universe/pes/fuzzy_rerodivevore";
    const string StartKey = "Pes27Start";

    static readonly TimeSpan StarterEndsBefore = TimeSpan.FromHours(24);

    static TimeSpan LengthOfBoughtSeason =>
        KorvaneIntegration.IsTestDevice && PlayerPrefs.GetFloat("testFuzzyPesDurationMinutes", ignorePes: true) is > 0 and var minutes
            ? TimeSpan.FromMinutes(minutes)
            : TimeSpan.FromDays(14);

    Routine? seasonsLoading;

    void ListSeasons(BundleEventData data)
    {
        MaybeAddFuzzyPES(data);
        if (Universe.PES) return;
        LatePrizes.ReadNews();
        Utilities.CheckCachedServerTime(_ =>
        {
            seasonsLoading?.Stop();
            seasonsLoading = Run(PesManager.LoadPes(data.EventData));
        }, this);
    }

    /// <summary>A bought season is listed from its start to its end, and not before.</summary>
    public static void MaybeAddFuzzyPES(BundleEventData? data)
    {
        if (data == null) return;
        data.EventData ??= [];
        var start = PlayerPrefs.GetLong(StartKey, ignorePes: true);
        if (start == 0)
        {
            if (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.pes27_storebundle))
                data.EventData = [.. data.EventData.Where(static s => !string.IsNullOrEmpty(s.AssetBundle) && !s.AssetBundle.Contains("fuzzy", StringComparison.Ordinal))];
            return;
        }
        var end = SavedDate.FromBinary(start) + LengthOfBoughtSeason;
        if (end <= Utilities.ServerTimeWithOffset) return;
        data.EventData =
        [
            .. data.EventData.Where(static s => s.Id != BoughtSeason),
            new PESData
            {
                Id = BoughtSeason, AssetBundle = BoughtSeasonBundle, StartOfPES = start, EndOfPES = end.ToBinary(), EndOfStarter = (end - StarterEndsBefore).ToBinary(),
                StarterpackItemId = $"pes{BoughtSeason}_starterpack", FinishpackItemId = $"pes{BoughtSeason}_finishpack",
            },
        ];
    }
}
