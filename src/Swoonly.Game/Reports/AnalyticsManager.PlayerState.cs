namespace Swoonly.Game;

/// <summary>Now and then the whole picture: how far this game has come.</summary>
public sealed partial class AnalyticsManager
{
    static bool saidNoEvent;

    public static void TrackPlayerState()
    {
        if (IsInitialized)
            try
            {
                TrackEvent("player_state", TakeSnapshot());
            }
            catch (Exception e)
            {
                // Half a picture would be worse than none.
                Log.Exception(e, $"[AnalyticsManager] TrackPlayerState threw an exception: {e.Message}");
            }
        s_lastPlayerStateUpdate = Time.RealSinceStart;
    }

    static PlayerStateEventPayload TakeSnapshot()
    {
        var girls = Girl.ActiveGirls;
        var adBoost = GameState.PurchasedAdMultiplier;
        var (tokens, dailies) = EventProgress();
        return new()
        {
            coin_balance = PlayerResources.Cash,
            diamonds_balance = PlayerResources.Diamonds,
            time_blocks_date = FreeTime.DateTime,
            time_blocks_lte = FreeTime.EventTime,
            time_blocks_work = FreeTime.JobTime,
            time_blocks_hobby = FreeTime.HobbyTime,
            time_blocks_free = FreeTime.Free,
            girls_level = [.. girls.Select(static g => g == null ? 0 : IsMet(g) ? g.Love : -1)],
            texts_level = ById(Universe.CellphoneGirls.Keys, Universe.CellphoneGirls.Select(static chat => (chat.Key, chat.Value.PathPref.GetString("").Count('`')))),
            jobs_level = ById(Universe.Jobs.Keys, Job2.ActiveJobs.Select(static job => (job.Data.Id, job.Level))),
            hobbies_level = [.. Skills.SkillLevel],
            lte_tokens = tokens,
            lte_dailies = dailies,
            reset_boost = GameState.TimeMultiplier.Value,
            reset_unclaimed_bonus = GameState.PendingPrestige.Value,
            speed_boost = (int)MathF.Round(GameState.TimeMultiplier.Value * adBoost, MidpointRounding.ToEven),
            ad_boost = adBoost,
            universe_id = Universe.CurrentUniverseId,
            unlocked_dlcs = [],
            music_volume = Settings.MusicVolume,
            sfx_volume = Settings.EffectsVolume,
            voice_volume = Settings.VoiceVolume,
            achievement_count = Achievements.AchievementCount,
            girls_unlocked = [.. girls.Select(static g => Girls.WasGirlUnlockedAllTime(g) ? 1 : 0)],
            girl_outfits = [.. girls.Select(static g => g != null && IsMet(g) ? (int)g.LifetimeOutfits : 0)],
            pinups = [.. Enumerable.Range(0, Album.MaximumPinupCount).Select(static i => Album.IsPinupUnlocked(i) ? 1 : 0)],
        };
    }

    static bool IsMet(Girl girl) => Girls.IsUnlocked(girl.Data.Id);

    /// <summary>Ids begin with 1, and some are missing.</summary>
    static int[] ById(IEnumerable<short> ids, IEnumerable<(short Id, int Level)> known)
    {
        var levels = new int[ids.DefaultIfEmpty().Max()];
        foreach (var (id, level) in known)
            if (id > 0 && id <= levels.Length) levels[id - 1] = level;
        return levels;
    }

    static (int[]? Tokens, int[]? Dailies) EventProgress()
    {
        if (GameState.GetTaskSystem() is { CurrentEvent: { } current } events)
            return ([current.EventID, events.GetClaimedEventTokens()], [current.EventID, events.IsDailyTaskCompleted ? 1 : 0]);
        // Several reports are made before the first event is known.
        if (!saidNoEvent) Log.Info("[AnalyticsManager] CurrentEvent is still null. Leaving LTE data blank...");
        saidNoEvent = true;
        return (null, null);
    }
}
