using Swoonly.Local;

namespace Swoonly.Game.Tests;

using static KorvaneInventory;
using static KorvaneResponseError;

/// <summary>The game's client against the backend that it really plays with.</summary>
public sealed class ClientTests : LoggedIn
{
    [Fact]
    public void The_device_finds_its_account_again()
    {
        var id = LogIn();
        Assert.True(KorvaneClient.AllowGameLoad.Value);
        Assert.True(KorvaneClient.OnKorvaneLogin.Value!.Created);

        StartAgain();
        Assert.Equal(id, LogIn());
        Assert.False(KorvaneClient.OnKorvaneLogin.Value!.Created);
    }

    /// <summary>Nothing in the client knows that its backend is usually part of the program.</summary>
    [Fact]
    public void The_backend_may_stand_behind_a_real_connection()
    {
        using var server = new BackendServer(Backend);
        Web.Handler = new SocketsHttpHandler();
        KorvaneClient.BaseUrl = server.Address;
        KorvaneClient.SetupKorvane(true);
        BackendServer.Until(Host, static () => KorvaneClient.LoggedIn);
        GetUserInventoryResponse? inventory = null;
        KorvaneClient.GetUserInventory(reply => inventory = reply);
        BackendServer.Until(Host, () => inventory != null);
        Assert.Single(inventory!.Items!);
    }

    [Fact]
    public void Damaged_accounts_are_read_from_their_spare()
    {
        var id = LogIn();
        StartAgain();
        LogIn();
        Files.Write("Backend.json", [(byte)'{']);
        StartAgain();
        Assert.Equal(id, LogIn());
    }

    [Fact]
    public void Without_a_backend_everything_answers_at_once_and_nothing_is_logged()
    {
        Run.Start();
        KorvaneClient.OnKorvaneLogin.Follow(KorvaneIntegration.OnKorvaneLogin);
        KorvaneClient.SetupKorvane(true);
        Assert.Equal(KorvaneError.ServiceUnavailable, KorvaneClient.OnKorvaneLogin.Value!.Error!.ErrorType);

        KorvaneError? answer = null;
        KorvaneClient.GetTime(reply => answer = reply.Error!.ErrorType);
        Assert.Equal(KorvaneError.NotAuthenticated, answer);
        KorvaneClient.AddApiCount("start");
        KorvaneIntegration.ConsumeCachedKorvaneInventory(false);
        Host.Frame(10);
    }

    [Theory]
    [InlineData(BackendFault.Offline, "HTTP 0", KorvaneError.UnknownError)]
    [InlineData(BackendFault.Broken, "HTTP 500", KorvaneError.UnknownError)]
    [InlineData(BackendFault.Maintenance, "", KorvaneError.InMaintenance)]
    public void Failures_reach_the_caller(BackendFault fault, string lastError, KorvaneError error)
    {
        LogIn();
        Backend.Fault = fault;
        // Nothing of what was sent may stand in the log.
        Host.Expect("[Korvane] Error while sending Korvane data: [client/GetTime, HTTP *, * bytes sent]");
        Assert.Equal(error, Ask<GetTimeResponse>(KorvaneClient.GetTime).Error!.ErrorType);
        Assert.Equal(lastError, KorvaneIntegration.LastError);
        Assert.Equal(fault == BackendFault.Maintenance, KorvaneClient.InMaintenance.Value);

        Backend.Fault = BackendFault.None;
        Assert.True(Ask<GetTimeResponse>(KorvaneClient.GetTime).Succeeded);
        Assert.False(KorvaneClient.InMaintenance.Value);
    }

    [Fact]
    public void A_login_that_fails_is_tried_again_at_once()
    {
        Backend.Fault = BackendFault.Offline;
        Host.Expect("[Korvane] Error while sending*");
        KorvaneClient.SetupKorvane(true);
        Host.Until(() => KorvaneClient.OnKorvaneLogin.Value != null);
        Assert.False(KorvaneClient.LoggedIn);

        Backend.Fault = BackendFault.None;
        KorvaneClient.SetupKorvane(true);
        Host.Until(() => KorvaneClient.LoggedIn);
    }

    [Fact]
    public void Calls_refused_for_their_token_are_answered_in_order_after_the_next_login()
    {
        LogIn();
        Host.Skip(TimeSpan.FromDays(4));
        Host.Expect("[Korvane] Error while sending Korvane data: [client/Get*, HTTP 401*");
        var answers = new List<string>();
        KorvaneClient.GetTime(reply => answers.Add(reply.Succeeded ? "time" : "?"));
        KorvaneClient.GetUserInventory(reply => answers.Add(reply.Succeeded ? "inventory" : "?"));
        Host.Until(() => answers.Count == 2);
        Host.Frame(30);
        Assert.Equal(["time", "inventory"], answers);
    }

    /// <summary>Logins are rare, and a server may refuse a good token once.</summary>
    [Fact]
    public void A_call_refused_soon_after_the_login_is_answered_too()
    {
        KorvaneIntegration.FollowLogin();
        LogIn();
        Backend.Fault = BackendFault.Unauthorized;
        GetTimeResponse? answer = null;
        KorvaneClient.GetTime(reply => answer = reply);
        Host.Frame(10);
        Backend.Fault = BackendFault.None;
        Host.Skip(TimeSpan.FromMinutes(6));
        Host.Until(() => answer != null);
        Assert.True(answer!.Succeeded);
    }

    [Fact]
    public void A_report_that_is_refused_brings_a_new_login()
    {
        LogIn();
        var sent = new Requests();
        (sent.InnerHandler, Web.Handler) = (Web.Handler, sent);
        KorvaneClient.OnAuthTokenChanged += AnalyticsManager.SetAuthToken;
        AnalyticsManager.Initialize(KorvaneClient.AuthToken);
        Host.Skip(TimeSpan.FromDays(4));
        AnalyticsManager.OnAchievementUnlocked(7);
        // An error in the log would fail the test.
        Host.Advance(TimeSpan.FromSeconds(20));
        Assert.Equal((1, 1), (sent.Count("tracking/v1/TrackEvent"), sent.Count("login/LoginWithAndroid")));
    }

    [Fact]
    public void What_was_meant_for_one_account_never_reaches_another()
    {
        var first = LogIn();
        Ask<GetDynamoUserSessionResponse>(done => KorvaneClient.GetDynamoUserSession(new(), done));
        Assert.NotEqual(0ul, KorvaneClient.SessionId);
        Host.Skip(TimeSpan.FromMinutes(6));
        Backend.Fault = BackendFault.Unauthorized;
        GooglePlayWrapper.Platform = new LocalGamesService(Backend, "somebody else");
        PlayerPrefs.SetString(KorvaneClient.DEFAULT_AUTH_METHOD, KorvaneClient.AUTH_METHOD_GOOGLE);
        Host.Expect("[Korvane] Error while sending*");

        var reply = Ask<SetUserDataResponse>(done => KorvaneClient.SetUserData(new() { Data = new() { ["save1"] = "mine" } }, done));
        GooglePlayWrapper.Platform = null;
        Assert.NotEqual(first, KorvaneClient.KorvaneId);
        Assert.Equal(KorvaneError.NotAuthenticated, reply.Error!.ErrorType);
        Assert.Equal(0ul, KorvaneClient.SessionId);
    }

    [Fact]
    public void An_account_that_began_with_the_games_service_can_leave_it()
    {
        GooglePlayWrapper.Platform = new LocalGamesService(Backend, "Robin");
        var account = LogIn();
        bool? left = null;
        KorvaneClient.UnlinkGooglePlay(success => left = success);
        Host.Until(() => left != null);
        Assert.True(left);
        StartAgain();
        Assert.Equal(account, LogIn());
    }

    [Fact]
    public void Names_in_the_body_give_no_right()
    {
        LogIn();
        var token = KorvaneClient.AuthToken;
        Assert.Equal(KorvaneError.InvalidUser, KorvaneJson.Read<KorvaneResponse>(Backend.Answer("client/GetUserData", token, KorvaneJson.Write(new GetUserDataRequest { KorvaneId = 1 })).Text).Error!.ErrorType);
        Assert.Equal(200, Backend.Answer("client/GetTime", token, []).Status);
        Assert.All(new[] { null, "", "a.b.c", token[..^4] + "AAA=", "x" + token }, forged => Assert.Equal(401, Backend.Answer("client/GetTime", forged, []).Status));
    }

    [Fact]
    public void One_vote_is_free_and_ten_are_all()
    {
        LogIn();
        var before = Poll();
        Assert.True(Vote(bought: false).Succeeded);
        Assert.Equal(KorvaneError.UserAlreadyVoted, Vote(bought: false).Error!.ErrorType);
        for (var i = 2; i <= 10; i++) Assert.True(Vote(bought: true).Succeeded);
        Assert.Equal(KorvaneError.UserAlreadyVoted, Vote(bought: true).Error!.ErrorType);
        var after = Poll();
        Assert.Equal(10, after.VoteStatus);
        Assert.Equal(before.Responses![1] + 10, after.Responses![1]);
        Assert.Equal([1u, 2u], after.QuestionIds!);

        GetPollResponse Poll() => Ask<GetPollResponse>(done => KorvaneClient.GetPoll(new() { Id = VoteBetween2Girls.POLL_ID }, done));
        KorvaneResponse Vote(bool bought) => Ask<KorvaneResponse>(done => KorvaneClient.VoteForPoll(new() { Id = VoteBetween2Girls.POLL_ID, QuestionId = 2, UseDiamonds = bought }, done));
    }

    [Fact]
    public void The_servers_clock_is_asked_once_in_a_while_and_outlives_failures()
    {
        LogIn();
        var asker = SceneObject.New("Asker").Add<Audio>();
        var answers = new List<bool>();
        Assert.Equal(TimeSpan.Zero, Utilities.TimeOffset);
        Utilities.CheckCachedServerTime(answers.Add, asker);
        Utilities.CheckCachedServerTime(answers.Add, asker);
        Host.Until(() => answers.Count == 2);
        Assert.True(Utilities.TimeOffset.Duration() < TimeSpan.FromSeconds(1));

        Host.Skip(TimeSpan.FromMinutes(14));
        Utilities.CheckCachedServerTime(answers.Add, asker);
        Assert.Equal([true, true, true], answers);

        Host.Skip(TimeSpan.FromMinutes(2));
        Backend.Fault = BackendFault.Maintenance;
        Utilities.CheckCachedServerTime(answers.Add, asker);
        Assert.Equal(3, answers.Count);
        Assert.True(Utilities.TimeOffset.Duration() < TimeSpan.FromSeconds(1), "the clock jumps while it is asked for");
        Host.Until(() => answers.Count == 4);
        Assert.False(answers[3]);
        Assert.True(Utilities.TimeOffset.Duration() < TimeSpan.FromSeconds(1));
    }

    [Fact]
    public void Every_operation_is_answered()
    {
        LogIn();
        var operations = typeof(KorvaneClient).GetMethods().Where(static m => m.IsStatic && m.ReturnType == typeof(void) && !m.Name.StartsWith("Login", StringComparison.Ordinal)
            && m.GetParameters() is [.., { ParameterType: { IsGenericType: true } last }] && last.GetGenericTypeDefinition() == typeof(Action<>) && last.GenericTypeArguments[0].IsAssignableTo(typeof(KorvaneResponse))).ToArray();
        Assert.True(operations.Length > 30);
        foreach (var operation in operations)
        {
            var parameters = operation.GetParameters();
            object? reply = null;
            var arguments = parameters.Select(p => p.ParameterType == typeof(string) ? "Zovir" : p.ParameterType.IsValueType ? Activator.CreateInstance(p.ParameterType) : Request(p.ParameterType)).ToArray();
            var hear = GetType().GetMethod(nameof(Hear), System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Static)!.MakeGenericMethod(parameters[^1].ParameterType.GenericTypeArguments[0]);
            arguments[^1] = hear.Invoke(null, [(Action<object>)(r => reply = r)]);
            // An item without a path of its own sends nothing.
            if (operation.Name == nameof(KorvaneClient.AwardKorvaneItem)) arguments[0] = KorvaneItem.Winter2018;
            if (operation.Name == nameof(KorvaneClient.UpdateDynamoUserSession)) Host.Expect("UpdateDynamoUserSession was called before*");
            operation.Invoke(null, arguments);
            Host.Until(() => reply != null, what: operation.Name);
            Assert.NotEqual(KorvaneError.UnknownError, ((KorvaneResponse)reply!).Error?.ErrorType);
        }

        static object? Request(Type type) => type.IsAssignableTo(typeof(AuthenticatedKorvaneRequest)) ? type.GetConstructor([]) is { } plain ? plain.Invoke([]) : Activator.CreateInstance(type, "", false) : null;
    }

    static Action<T> Hear<T>(Action<object> hear) where T : class => reply => hear(reply);
}
