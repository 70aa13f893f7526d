using System.Text.Json;

namespace Swoonly.Game;

/// <summary>Achievements of the games service. Without one, or while nobody is signed in, nothing is tested.</summary>
public sealed class MobileAchievements : PlatformAchievements
{
    /// <summary>One entry as the service lists it.</summary>
    public sealed class JsonAchievement
    {
        public string id { get; set; } = "";
        public double percentCompleted { get; set; }
        public bool completed { get; set; }
        public bool hidden { get; set; }
        public DateTime lastReportedDate { get; set; }
    }

    bool initialized;
    bool _initializing;

    public static bool IsSignedIn => Service is { IsSignedIn: true };

    static IGamesService? Service => GooglePlayWrapper.Platform;

    public override void Init()
    {
        base.Init();
        SyncWithServerAchievements();
    }

    /// <summary>Whether it is known what the service has. If not, it is asked.</summary>
    public override bool Initialized()
    {
        if (!initialized && !_initializing) SyncWithServerAchievements();
        return initialized;
    }

    public void SyncWithServerAchievements()
    {
        if (!initialized) SignedIn(Read, null);
    }

    public override void OnAchievementsLoaded(string achievementsJson)
    {
        try
        {
            Remember(JsonSerializer.Deserialize<JsonAchievement?[]>(achievementsJson) ?? []);
        }
        catch (JsonException)
        {
            Log.Error($"Failed to parse achievements {achievementsJson}");
        }
    }

    public override void SetAchievement(string id)
    {
        if (id.Length == 0) return;
        SignedIn(() => Service?.Report(id, 100, success =>
        {
            if (!success) Log.Error($"Failed to report achievement: {id}");
        }), () => Log.Error($"Failed to login and report achievement: {id}"));
    }

    public override string GetID(PlatformAchievement achievement) =>
        Enum.IsDefined(achievement) && achievement != PlatformAchievement.ACH_LOVER_VELVORA ? $"swoonly_ach_{(int)achievement:0000}" : "";

    public override void ShowAchievements() => SignedIn(() =>
    {
        CheckAchievements();
        Service?.ShowAchievements();
    }, () => GameState.currentState?.CheckUpdateMobileButtons());

    void Read()
    {
        if (_initializing || Service is not { } service) return;
        _initializing = true;
        service.LoadAchievements(list =>
        {
            if (list != null) Remember(list);
            // The next check asks again.
            else _initializing = false;
        });
    }

    void Remember(IEnumerable<JsonAchievement?> list)
    {
        foreach (var entry in list)
            if (entry is { completed: true }) GetAchievementByID(entry.id)?.Achieved = true;
        initialized = true;
        _initializing = false;
        CheckAchievements();
    }

    static void SignedIn(Action success, Action? failure)
    {
        if (IsSignedIn) success();
        else if (Service != null) KorvaneClient.AuthenticateWithGooglePlay(success, failure, canPromptAlways: false);
        else failure?.Invoke();
    }
}
