namespace Swoonly.Game.Tests;

public sealed class PlatformAchievementTests : IDisposable
{
    readonly TestHost host = Worlds.Load();
    readonly Service service = new();

    /// <summary>Remembers what it was told.</summary>
    sealed class Service : IGamesService
    {
        public List<string> Reported { get; } = [];
        public List<string> Had { get; } = [];
        public bool IsSignedIn { get; set; } = true;
        public void SignIn(Action<string?> done) => done(null);
        public void LoadAchievements(Action<IReadOnlyList<MobileAchievements.JsonAchievement>?> done) => done([.. Had.Select(static id => new MobileAchievements.JsonAchievement { id = id, completed = true })]);
        public void Report(string achievement, double percentCompleted, Action<bool> done)
        {
            Reported.Add(achievement);
            done(true);
        }

        public void ShowAchievements() { }
    }

    MobileAchievements Start()
    {
        GooglePlayWrapper.Platform = service;
        var table = Scenes.Lasting<MobileAchievements>("Mobile Achievements");
        table.Init();
        return table;
    }

    public void Dispose()
    {
        GooglePlayWrapper.Platform = null;
        host.Dispose();
    }

    [Fact]
    public void Totals_count_when_they_are_passed_and_are_reported_once()
    {
        (PlayerResources.Cash, PlayerResources.DateCount) = (1_000_000, 100);
        var table = Start();
        Assert.Empty(service.Reported);
        (PlayerResources.Cash, PlayerResources.DateCount) = (1_000_001, 101);
        table.CheckAchievements();
        table.CheckAchievements();
        Assert.Equal([table.GetID(PlatformAchievements.PlatformAchievement.ACH_BANK), table.GetID(PlatformAchievements.PlatformAchievement.ACH_DATES)], service.Reported);
    }

    [Fact]
    public void What_the_service_has_is_not_reported_again()
    {
        PlayerResources.Cash = 2_000_000;
        service.Had.Add("swoonly_ach_0011");
        var table = Start();
        Assert.Empty(service.Reported);
        Assert.True(table.GetAchievementByID("swoonly_ach_0011")!.Achieved);
        host.Expect("Failed to parse achievements *");
        table.OnAchievementsLoaded("[{");
    }

    [Fact]
    public void Nobody_is_asked_while_the_player_is_signed_out()
    {
        PlayerResources.Cash = 2_000_000;
        service.IsSignedIn = false;
        Assert.False(Start().Initialized());
        Assert.Empty(service.Reported);
    }
}
