using Swoonly.Local;

namespace Swoonly.Game.Tests;

using static KorvaneInventory;
using static KorvaneResponseError;

/// <summary>Saves and records that live at the Backend.</summary>
public sealed class CloudSaveTests : LoggedIn
{
    [Fact]
    public void A_new_installation_leaves_the_older_save_alone_until_the_player_decided()
    {
        var id = LogIn();
        Backend.PlayElsewhere(id, "the older save");
        CloudSession.Begin(isFirstRun: true);
        KorvaneIntegration.KorvaneLoaded.Value = true;
        Host.Until(() => KorvaneClient.SessionId != 0);
        CloudSession.Upload(notify: false);
        Host.Frame(10);
        Assert.Equal("the older save", Session());

        Backend.Fault = BackendFault.Maintenance;
        CloudSession.Decline();
        Host.Frame(10);
        Assert.True(CloudSession.IsUndecided);

        Backend.Fault = BackendFault.None;
        CloudSession.Decline();
        Host.Until(() => !CloudSession.IsUndecided);
        Assert.Equal("the older save", Ask<GetUserDataResponse>(done => KorvaneClient.GetUserData(new() { Keys = ["qz_backup", "none"] }, done)).Data!.Single().Value);
        CloudSession.Upload(notify: false);
        Host.Until(() => Session() == PlayerPrefs.Export());
    }

    [Fact]
    public void A_session_that_could_not_be_had_is_asked_for_again()
    {
        LogIn();
        Backend.Fault = BackendFault.Maintenance;
        CloudSession.Upload(notify: false);
        Host.Frame(10);
        Assert.Equal(0ul, KorvaneClient.SessionId);
        Backend.Fault = BackendFault.None;
        PlayerPrefs.SetInt("Skill3", 4);
        CloudSession.Upload(notify: false);
        Host.Until(() => Session() == PlayerPrefs.Export());
    }

    [Fact]
    public void Another_device_takes_the_session_over()
    {
        var id = LogIn();
        Session();
        Backend.PlayElsewhere(id);
        var reply = Ask<UpdateUserSessionResponse>(done => KorvaneClient.UpdateDynamoUserSession(new() { SessionID = KorvaneClient.SessionId, Session = "stale" }, done));
        Assert.Equal(KorvaneError.InvalidSessionId, reply.Error!.ErrorType);
    }

    [Fact]
    public void A_damaged_save_from_support_changes_nothing()
    {
        LogIn();
        PlayerPrefs.SetInt("Skill3", 9);
        Host.Expect("SendAnalyticException Exception PlayerPrefs.Import: the text is damaged");
        Ask<SetUserDataResponse>(done => KorvaneClient.SetUserData(new() { Data = new() { ["qz_save"] = "lzfcAAAA" } }, done));
        KorvaneIntegration.CheckLTE();
        Host.Until(() => KorvaneIntegration.HasSupportSave);
        KorvaneIntegration.LoadSaveFromUserData();
        Host.Frame(10);
        Assert.Equal(9, PlayerPrefs.GetInt("Skill3"));
        Assert.Single(Ask<GetUserDataResponse>(done => KorvaneClient.GetUserData(new() { Keys = ["qz_save"] }, done)).Data!);
    }

    [Fact]
    public void Events_played_while_nobody_listened_are_not_forgotten()
    {
        LogIn();
        Ask<SetUserDataResponse>(done => KorvaneClient.SetUserData(new() { Data = new() { ["qz_events"] = new AutoResizeBitArray(0) { [2] = true }.ToBase64() } }, done));
        Participation = new AutoResizeBitArray(0) { [5] = true };
        Backend.Fault = BackendFault.Maintenance;
        KorvaneIntegration.SendParticipation();
        // A read that failed is tried again at the next start of the main scene.
        KorvaneIntegration.CheckLTE();
        Host.Frame(10);

        Backend.Fault = BackendFault.None;
        KorvaneIntegration.CheckLTE();
        Host.Until(() => Participation is { } known && known[2]);
        Assert.True(Participation![5]);
        Host.Frame(10);
        Assert.Equal(Participation!.ToBase64(), Ask<GetUserDataResponse>(done => KorvaneClient.GetUserData(new() { Keys = ["qz_events"] }, done)).Data!["qz_events"]);
    }

    [Fact]
    public void Completed_events_only_ever_add_up()
    {
        LogIn();
        var there = new AutoResizeBitArray(0) { [0] = true, [9] = true }.ToBase64();
        Ask<SetUserDataResponse>(done => KorvaneClient.SetUserData(new() { Data = new() { ["qz_lte"] = there } }, done));
        // The record was never read in this run.
        KorvaneIntegration.MarkLTEComplete([8]);
        Host.Until(() => KorvaneIntegration.CompletedEventsKorvane is { } known && known != there);
        Assert.Equal([9, 2], Convert.FromBase64String(KorvaneIntegration.CompletedEventsKorvane!));
    }

    string? Session() => Ask<GetDynamoUserSessionResponse>(done => KorvaneClient.GetDynamoUserSession(new(), done)).Session;
}
