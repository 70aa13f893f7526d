using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>What the game tells about itself, and to whom.</summary>
public sealed class ReportTests : LoggedIn
{
    [Fact]
    public void Events_wait_for_the_login_and_go_out_under_their_tokens()
    {
        var heard = new Attribution();
        AdjustEventManager.Platform = heard;
        var events = AdjustEventManager.Instance;
        events.QueueEvent("GameStatePrestiged");
        events.QueueEvent("adjust.abc123");
        events.QueueEvent("ad_revenue", null, new() { ["revenue"] = "0.25", ["adNetwork"] = "somebody" });
        events.QueuePurchase(5, "EUR", "diamond20");
        events.QueueGirlUnlock(Balance.GirlName.Dadive);
        Host.Frame(5);
        Assert.Empty(heard.Reports);

        LogIn();
        Host.Frame(5);
        Assert.Equal(["reset1 0 ", "abc123 0 ", "somebody 0.25 USD", "adpaid 0.25 USD", "bought 5 EUR", "ul0000 0 "], heard.Reports);
        PrivacySettings.AnalyticsDisabled = true;
        events.QueueEvent("login");
        Host.Frame(5);
        Assert.Equal(6, heard.Reports.Count);
    }

    [Fact]
    public void Either_refusal_ends_the_games_own_reports()
    {
        using var game = GameHost.Start();
        game.Until(static () => AnalyticsManager.IsInitialized);
        PrivacySettings.AnalyticsQuenlowDisabled = true;
        Assert.False(AnalyticsManager.IsInitialized);
        PrivacySettings.AnalyticsDisabled = true;
        PrivacySettings.AnalyticsQuenlowDisabled = false;
        Assert.False(AnalyticsManager.IsInitialized);
        PrivacySettings.AnalyticsDisabled = false;
        Assert.True(AnalyticsManager.IsInitialized);
    }

    [Fact]
    public void The_devices_address_stays_out_of_the_log()
    {
        FirebaseClient.Platform = new LocalPushMessages();
        Backend.IsTestDevice = true;
        KorvaneClient.OnKorvaneLogin.Follow(KorvaneIntegration.OnKorvaneLogin);
        FirebaseClient.Instance.EnableMessaging();
        Host.Until(() => FirebaseClient.FirebaseToken.Length > 0);
        LogIn();
        Host.Frame(10);
        Assert.Contains(Log.Recent, static line => line.Text == $"[Firebase] Token: …{FirebaseClient.FirebaseToken[^4..]}");
        Assert.DoesNotContain(Log.Recent, static line => line.Text.Contains(FirebaseClient.FirebaseToken));
    }

    sealed class Attribution : IAttribution
    {
        public List<string> Reports { get; } = [];

        public void Start(string account, bool isSandbox, Action<bool> isEnabled) => App.Post(() => isEnabled(true));
        public void Report(string token, double? revenue, string currency) => Reports.Add(FormattableString.Invariant($"{token} {revenue ?? 0} {currency}"));
        public void ReportAdRevenue(string network, double revenue, string currency) => Report(network, revenue, currency);
        public void SetPushToken(string token) { }
        public void Pause(bool paused) { }
    }
}
