namespace Swoonly.Game;

/// <summary>Beginning a season anew.</summary>
public sealed partial class GameState
{
    static readonly string[] SeasonKeys =
    [
        .. from boost in new[] { ".speedboost", ".timeblocks", ".timeskip" } from size in new[] { ".large", ".medium", ".small" } from field in new[] { ".pri", ".qty" } select boost + size + field,
        "AvailableJobs", "CurrentGirl", "GameStateDate", "GameStateDateCount", "GameStateDateUTC", "GameStateDiamonds", "GameStateGiftCount", "GameStateHeartCount", "GameStateHobbies", "GameStateLoginDate",
        "GameStateMoney", "GameStatePendingMultiplier", "GameStatePurchasedMultiplier", "GameStateSeconds", "GameStateTotalIncome", "GameStateTotalTime", "GirlsUnlocked", "GirlsPreviouslyUnlocked", "Goals",
        "PurchasedTime", "TimeMultiplier", "RewardMapping", "Review", "GameStateTimeSkip2EndTime", "GameStatePokeCount", "GameStatePhoneFlingAdCooldownTime", "GameStateIncreaseIncome2EndTime",
        "GameStateBoost2EndTime", "GameStateTimeCrystalCount", "GameStateTimeline", "GameStateTimelineComplete", "DebugWidgetIndex", "ACH19", "ACH67", "ACH50", "PlayfabInventory", "PendingTimelord", "StrongFinish",
        .. Enumerable.Range(0, Skills.Count).Select(static i => $"Skill{i}"),
    ];

    static readonly string[] SeasonHobbyFields = ["Active", "Time", "TimeL", "MultiplierCount"];
    static readonly string[] SeasonJobFields = ["Active", "Experience", "Level", "Locked", "Time", "Gilded"];
    static readonly string[] SeasonGirlFields =
        ["Hearts", "LifeDates", "LifeGifts", "Love", "Clothing", "DateCount1", "DateCount2", "DateCount3", "DateCount4", "Dates", "GiftCount1", "GiftCount2", "GiftCount3", "GiftCount4", "LifeOutfits"];

    /// <summary>The season being played, from its first day on.</summary>
    public void ResetActivePES()
    {
        if (!Universe.PES || PesManager.ActivePES is not { IdNumber: not 0 } season) return;
        LeaveSeason();
        PlayerPrefs.DeletePesKeys(season.IdNumber);
        Run(SwitchToPes(season));
    }

    /// <summary>What a season keeps of a player, girls aside.</summary>
    public static string[] GetPrefKeysByPesId(int pesId)
    {
        var hobbies = Universe.MainUniverse?.Hobbies.Values.Select(static h => h.Resource.Singular?.English ?? h.Resource.Name) ?? [];
        var jobs = Enum.GetValues<Requirement.JobType>().Where(static j => j != Requirement.JobType.None).Select(static j => j.ToSaveName());
        return
        [
            .. SeasonKeys
                .Concat(hobbies.SelectMany(static _ => SeasonHobbyFields, static (hobby, field) => $"Hobby{hobby}{field}"))
                .Concat(jobs.SelectMany(static _ => SeasonJobFields, static (job, field) => $"Job{job}{field}"))
                .Select(key => $"pes{pesId}{key}"),
        ];
    }

    public static void ResetPesById(int pesId)
    {
        Log.Info($"Resetting Pes Id: {pesId}");
        // Large numbers lie in two halves, and none may survive.
        foreach (var key in GetPrefKeysByPesId(pesId)) PlayerPrefs.DeleteKey(key, isLong: true, ignorePes: true);
        ResetPesGirls(pesId);
        PlayerPrefs.Save();
    }

    public static void ResetPesGirls(int pesId)
    {
        foreach (var girl in Universe.Girls.Values)
            foreach (var field in SeasonGirlFields)
                if ($"pes{pesId}Girl{girl.Name}{field}" is var key && PlayerPrefs.HasKey(key, ignorePes: true))
                    PlayerPrefs.DeleteKey(key, field == "Hearts", ignorePes: true);
    }
}
