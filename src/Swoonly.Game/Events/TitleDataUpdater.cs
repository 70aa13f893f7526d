namespace Swoonly.Game;

/// <summary>
/// Asks for news in games that are never closed: twice a day, after the computer has slept, and when something begins or ends. A game
/// that lost its login looks for a new one.
/// </summary>
public sealed class TitleDataUpdater : Component
{
    static readonly TimeSpan Interval = TimeSpan.FromHours(12);
    static readonly TimeSpan AfterFailure = TimeSpan.FromMinutes(5);

    /// <summary>Longer than any pause of a program that runs.</summary>
    static readonly TimeSpan Sleep = TimeSpan.FromMinutes(2);

    /// <summary>The server's clock is known as well as its answer was quick. Whoever asks a moment too early hears the old news, and no more for half a day.</summary>
    static readonly TimeSpan Margin = TimeSpan.FromSeconds(0.5);

    DateTime looked = Time.UtcNow;
    DateTime due = Time.UtcNow + AfterFailure;

    protected override void OnStart()
    {
        KorvaneIntegration.OnEventDataReady.Follow(Plan);
        Every(1, 1, Look);
    }

    public void PingKorvane()
    {
        due = Time.UtcNow + AfterFailure;
        // Refused calls wait for a new token, even if the old one is good again. The login brings the news, too.
        if (KorvaneClient.HoldsCalls) KorvaneClient.LogInAgain();
        else KorvaneClient.GetTitleData(new() { Keys = KorvaneIntegration.NewsKeys }, OnGetTitleData);
    }

    public void OnGetTitleData(GetTitleDataResponse response)
    {
        if (response.Succeeded) KorvaneIntegration.TakeNews(response);
        else if (!KorvaneClient.LoggedIn && !KorvaneClient.IsLoggingIn) KorvaneClient.LogInAgain();
    }

    // By the date: the computer may have slept.
    void Look()
    {
        var now = Time.UtcNow;
        var hasSlept = (now - looked).Duration() > Sleep;
        looked = now;
        if (KorvaneClient.HoldsCalls && due > now + AfterFailure) due = now + AfterFailure;
        if (hasSlept || now >= due) PingKorvane();
    }

    void Plan(BundleEventData? news)
    {
        if (news == null) return;
        due = Time.UtcNow + Interval;
        if (news.NextChange == 0) return;
        // The last date there is means never, and an old text may speak of what has happened since.
        var left = SavedDate.FromBinary(news.NextChange) - Utilities.ServerTimeWithOffset + Margin;
        if (left > TimeSpan.Zero && left < Interval) due = Time.UtcNow + left;
    }
}
