using Swoonly.Local;

namespace Swoonly.Game.Tests;

using static KorvaneInventory;
using static KorvaneResponseError;

/// <summary>The game's client against the backend that it really plays with.</summary>
public sealed class BackendTests : IDisposable
{
    const string Diamonds = "ca.quenlow.swoonly.generic.diamond20";

    readonly TestHost host = new(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });
    LocalBackend backend;

    public BackendTests()
    {
        Run.Start();
        backend = LocalBackend.Start();
    }

    public void Dispose() => host.Dispose();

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

    [Fact]
    public void Damaged_accounts_are_read_from_their_spare()
    {
        var id = LogIn();
        StartAgain();
        LogIn();
        Files.Write("backend.json", [(byte)'{']);
        StartAgain();
        Assert.Equal(id, LogIn());
    }

    [Fact]
    public void Without_a_backend_everything_answers_at_once_and_nothing_is_logged()
    {
        Run.Start();
        _ = KorvaneClient.OnKorvaneLogin + KorvaneIntegration.OnKorvaneLogin;
        KorvaneClient.SetupKorvane(true);
        Assert.Equal(KorvaneError.ServiceUnavailable, KorvaneClient.OnKorvaneLogin.Value!.Error!.ErrorType);

        KorvaneError? answer = null;
        KorvaneClient.GetTime(reply => answer = reply.Error!.ErrorType);
        Assert.Equal(KorvaneError.NotAuthenticated, answer);
        KorvaneClient.AddApiCount("start");
        KorvaneIntegration.ConsumeCachedKorvaneInventory(false);
        host.Frame(10);
    }

    [Theory]
    [InlineData(BackendFault.Offline, "HTTP 0", KorvaneError.UnknownError)]
    [InlineData(BackendFault.Broken, "HTTP 500", KorvaneError.UnknownError)]
    [InlineData(BackendFault.Maintenance, "", KorvaneError.InMaintenance)]
    public void Failures_reach_the_caller(BackendFault fault, string lastError, KorvaneError error)
    {
        LogIn();
        backend.Fault = fault;
        // Nothing of what was sent may stand in the log.
        host.Expect("[Korvane] Error while sending Korvane data: [client/GetTime, HTTP *, * bytes sent]");
        Assert.Equal(error, Ask<GetTimeResponse>(KorvaneClient.GetTime).Error!.ErrorType);
        Assert.Equal(lastError, KorvaneIntegration.LastError);
        Assert.Equal(fault == BackendFault.Maintenance, KorvaneClient.InMaintenance.Value);

        backend.Fault = BackendFault.None;
        Assert.True(Ask<GetTimeResponse>(KorvaneClient.GetTime).Succeeded);
        Assert.False(KorvaneClient.InMaintenance.Value);
    }

    [Fact]
    public void A_login_that_fails_is_tried_again_at_once()
    {
        backend.Fault = BackendFault.Offline;
        host.Expect("[Korvane] Error while sending*");
        KorvaneClient.SetupKorvane(true);
        host.Until(() => KorvaneClient.OnKorvaneLogin.Value != null);
        Assert.False(KorvaneClient.LoggedIn);

        backend.Fault = BackendFault.None;
        KorvaneClient.SetupKorvane(true);
        host.Until(() => KorvaneClient.LoggedIn);
    }

    [Fact]
    public void A_call_refused_for_its_token_is_answered_after_the_next_login()
    {
        LogIn();
        host.Skip(TimeSpan.FromDays(4));
        host.Expect("[Korvane] Error while sending Korvane data: [client/GetTime, HTTP 401*");
        Assert.True(Ask<GetTimeResponse>(KorvaneClient.GetTime).Succeeded);
    }

    [Fact]
    public void What_was_meant_for_one_account_never_reaches_another()
    {
        var first = LogIn();
        host.Skip(TimeSpan.FromMinutes(6));
        backend.Fault = BackendFault.Unauthorized;
        GooglePlayWrapper.Platform = new LocalGamesService(backend, "somebody else");
        PlayerPrefs.SetString(KorvaneClient.DEFAULT_AUTH_METHOD, KorvaneClient.AUTH_METHOD_GOOGLE);
        host.Expect("[Korvane] Error while sending*");

        var reply = Ask<SetUserDataResponse>(done => KorvaneClient.SetUserData(new() { Data = new() { ["save1"] = "mine" } }, done));
        GooglePlayWrapper.Platform = null;
        Assert.NotEqual(first, KorvaneClient.KorvaneId);
        Assert.Equal(KorvaneError.NotAuthenticated, reply.Error!.ErrorType);
    }

    [Fact]
    public void Names_in_the_body_give_no_right()
    {
        LogIn();
        var token = KorvaneClient.AuthToken;
        Assert.Equal(KorvaneError.InvalidUser, KorvaneJson.Read<KorvaneResponse>(backend.Answer("client/GetUserData", token, KorvaneJson.Write(new GetUserDataRequest { KorvaneId = 1 })).Text).Error!.ErrorType);
        Assert.Equal(200, backend.Answer("client/GetTime", token, []).Status);
        Assert.All(new[] { null, "", "a.b.c", token[..^4] + "AAA=", "x" + token }, forged => Assert.Equal(401, backend.Answer("client/GetTime", forged, []).Status));
    }

    [Fact]
    public void The_login_fills_the_store()
    {
        Follow();
        host.Until(() => Store2.DiamondItems != null && Store2.IsTicketBoothReady);
        Assert.Equal(6, Store2.DiamondItems!.Length);
        Assert.Contains(".sofia.", KorvaneInventory.Promotion);
        Assert.Equal(30, Store2.SkipResetCost);
        Assert.Equal(PurchaseType.RealMoney, Store2.GetKorvaneItemByIdSuffix(".cstarterpack")!.CurrencyType);
        Assert.NotNull(KorvaneIntegration.OnEventDataReady.Value);
        // Every word on show must be known to the game, and every prize must be one that the game can give.
        Assert.All(Store2.TicketBoothItems!, static i => Assert.Contains(i.Id.Split('.')[4], new[] { "girl", "outfit" }));
    }

    [Fact]
    public void Diamonds_and_tickets_are_paid_once_and_durable_items_stay()
    {
        LogIn();
        backend.Book(Diamonds.Replace("diamond20", "ticket25", StringComparison.Ordinal));
        backend.Book("ca.quenlow.swoonly.android.vaviduvev");
        backend.Book("ca.quenlow.swoonly.android.removeadsbundle1");
        Redeem("firstdate", KorvaneError.NoError);
        KorvaneIntegration.ConsumeKorvaneInventory();
        KorvaneIntegration.ConsumeKorvaneInventory();
        host.Until(() => PlayerResources.Tickets == 25);
        host.Frame(30);

        Assert.Equal((20, 25), (PlayerResources.Diamonds, PlayerResources.Tickets));
        Assert.Equal([KorvaneItem.Vaviduvev, KorvaneItem.RemoveAdsBundle1], GetAwardedItems());
        Assert.Equal(KorvaneError.InvalidInventoryQuantity, Ask<ConsumeUserItemResponse>(done => KorvaneClient.ConsumeUserItem(new() { ItemId = Diamonds, Quantity = 1 }, done)).Error!.ErrorType);
    }

    [Fact]
    public void A_girl_whose_purchase_could_not_be_reported_stays()
    {
        LogIn();
        backend.Fault = BackendFault.Broken;
        host.Expect("[Korvane] Error while sending*");
        AwardItem(KorvaneItem.Sofia);
        Ask<KorvaneResponse>(done => PendingAwards.Report(Store2.PurchaseType.Sofia, done));

        backend.Fault = BackendFault.None;
        KorvaneIntegration.ConsumeKorvaneInventory();
        host.Until(() => KorvaneIntegration.KorvaneLoaded.Value);
        Assert.True(HasItem(KorvaneItem.Sofia));
        host.Until(() => PendingAwards.Names.Length == 0);
        Assert.Contains(Ask<GetUserInventoryResponse>(KorvaneClient.GetUserInventory).Items!, static i => i.ItemId!.EndsWith(".sofia", StringComparison.Ordinal));
    }

    [Fact]
    public void An_inventory_that_fails_takes_nothing_away()
    {
        LogIn();
        AwardItem(KorvaneItem.Nova);
        backend.Fault = BackendFault.Maintenance;
        KorvaneIntegration.ConsumeKorvaneInventory();
        host.Frame(10);
        Assert.True(HasItem(KorvaneItem.Nova));
        Assert.False(KorvaneIntegration.KorvaneLoaded.Value);
    }

    [Fact]
    public void Without_a_login_a_season_pack_stays()
    {
        AwardItem(KorvaneItem.PESStarterPack);
        KorvaneIntegration.ConsumeCachedKorvaneInventory(false);
        host.Frame(10);
        Assert.True(HasItem(KorvaneItem.PESStarterPack));
    }

    [Fact]
    public void Tickets_that_are_refused_do_not_ask_for_ever()
    {
        LogIn();
        KorvaneIntegration.ConsumeKorvaneItem(new() { ItemId = "ca.quenlow.swoonly.android.ticket25", Quantity = 1 });
        host.Frame(30);
        Assert.False(KorvaneIntegration.KorvaneLoaded.Value);
    }

    [Fact]
    public void What_completed_events_gave_stays()
    {
        LogIn();
        host.Expect("* did not load correctly.");
        Universe.Events[7] = new([], [], []) { EventID = 7, AssociatedItems = [KorvaneItem.Easter2017] };
        PlayerPrefs.SetString("CompletedEvents", new AutoResizeBitArray(0) { [7] = true }.ToBase64(), ignorePes: true);
        KorvaneIntegration.ConsumeKorvaneInventory();
        host.Until(() => KorvaneIntegration.KorvaneLoaded.Value);
        Assert.True(HasItem(KorvaneItem.Easter2017));
    }

    [Fact]
    public void A_damaged_save_from_support_changes_nothing()
    {
        LogIn();
        PlayerPrefs.SetInt("Skill3", 9);
        host.Expect("SendAnalyticException Exception PlayerPrefs.Import: the text is damaged");
        Ask<SetUserDataResponse>(done => KorvaneClient.SetUserData(new() { Data = new() { ["qz_save"] = "lzfcAAAA" } }, done));
        KorvaneIntegration.CheckLTE();
        host.Until(() => KorvaneIntegration.HasSupportSave);
        KorvaneIntegration.LoadSaveFromUserData();
        host.Frame(10);
        Assert.Equal(9, PlayerPrefs.GetInt("Skill3"));
        Assert.Single(Ask<GetUserDataResponse>(done => KorvaneClient.GetUserData(new() { Keys = ["qz_save"] }, done)).Data!);
    }

    [Fact]
    public void Events_played_while_nobody_listened_are_not_forgotten()
    {
        LogIn();
        Ask<SetUserDataResponse>(done => KorvaneClient.SetUserData(new() { Data = new() { ["qz_events"] = new AutoResizeBitArray(0) { [2] = true }.ToBase64() } }, done));
        Participation = new AutoResizeBitArray(0) { [5] = true };
        backend.Fault = BackendFault.Maintenance;
        KorvaneIntegration.SendParticipation();
        // A read that failed is tried again at the next start of the main scene.
        KorvaneIntegration.CheckLTE();
        host.Frame(10);

        backend.Fault = BackendFault.None;
        KorvaneIntegration.CheckLTE();
        host.Until(() => Participation is { } known && known[2]);
        Assert.True(Participation![5]);
        host.Frame(10);
        Assert.Equal(Participation!.ToBase64(), Ask<GetUserDataResponse>(done => KorvaneClient.GetUserData(new() { Keys = ["qz_events"] }, done)).Data!["qz_events"]);
    }

    [Fact]
    public void A_torn_event_bundle_is_not_kept()
    {
        const string url = "https://example.invalid/events.json";
        Get("{\"MinUpdateVersion\":3,", 200);
        Get("", 304);
        Assert.Null(KorvaneIntegration.OnEventDataReady.Value);
        Get("{\"MinUpdateVersion\":3}", 200);
        var first = KorvaneIntegration.OnEventDataReady.Value;
        Get("", 304);
        Assert.Equal(3, KorvaneIntegration.OnEventDataReady.Value!.MinUpdateVersion);
        Assert.NotSame(first, KorvaneIntegration.OnEventDataReady.Value);

        void Get(string text, int status)
        {
            host.Web.Answer(url, text, status);
            KorvaneIntegration.DownloadBundleEventDataCached(url);
            host.Frame(20);
        }
    }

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
        host.Frame(5);
        Assert.Empty(heard.Reports);

        LogIn();
        host.Frame(5);
        Assert.Equal(["reset1 0 ", "abc123 0 ", "somebody 0.25 USD", "adpaid 0.25 USD", "bought 5 EUR", "ul0000 0 "], heard.Reports);
        PrivacySettings.AnalyticsDisabled = true;
        events.QueueEvent("login");
        host.Frame(5);
        Assert.Equal(6, heard.Reports.Count);
    }

    [Fact]
    public void Tickets_buy_a_prize_once()
    {
        const string prize = "ca.quenlow.swoonly.pes.outfit.dadivebunny";
        LogIn();
        Assert.Equal(KorvaneError.InsufficientVirtualCurrency, Buy(prize).Error!.ErrorType);
        for (var i = 0; i < 2; i++) backend.Book("ca.quenlow.swoonly.android.ticket150");
        KorvaneIntegration.ConsumeKorvaneInventory();
        host.Until(() => PlayerResources.Tickets == 300);

        Assert.Equal(prize, Buy(prize).ItemId);
        Assert.Equal(KorvaneError.DurableItemAlreadyAwarded, Buy(prize).Error!.ErrorType);
        Assert.Equal(KorvaneError.InvalidItemId, Buy("ca.quenlow.swoonly.android.sofia").Error!.ErrorType);
        KorvaneIntegration.ConsumeKorvaneInventory();
        host.Until(() => PlayerResources.Tickets == 180);

        MorphUserItemResponse Buy(string id) => Ask<MorphUserItemResponse>(done => KorvaneClient.PurchaseWithTickets(new() { ItemID = id }, done));
    }

    [Fact]
    public void Coupons_work_once()
    {
        LogIn();
        Redeem(" RoundTrip ", KorvaneError.NoError);
        Redeem("roundtrip", KorvaneError.CouponAlreadyUsed);
        Redeem("nonsense", KorvaneError.InvalidCoupon);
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
    public void A_new_installation_leaves_the_older_save_alone_until_the_player_decided()
    {
        var id = LogIn();
        backend.PlayElsewhere(id, "the older save");
        CloudSession.Begin(isFirstRun: true);
        KorvaneIntegration.KorvaneLoaded.Value = true;
        host.Until(() => KorvaneClient.SessionId != 0);
        CloudSession.Upload(notify: false);
        host.Frame(10);
        Assert.Equal("the older save", Session());

        backend.Fault = BackendFault.Maintenance;
        CloudSession.Decline();
        host.Frame(10);
        Assert.True(CloudSession.IsUndecided);

        backend.Fault = BackendFault.None;
        CloudSession.Decline();
        host.Until(() => !CloudSession.IsUndecided);
        Assert.Equal("the older save", Ask<GetUserDataResponse>(done => KorvaneClient.GetUserData(new() { Keys = ["qz_backup", "none"] }, done)).Data!.Single().Value);
        CloudSession.Upload(notify: false);
        host.Until(() => Session() == PlayerPrefs.Export());
    }

    [Fact]
    public void Another_device_takes_the_session_over()
    {
        var id = LogIn();
        Session();
        backend.PlayElsewhere(id);
        var reply = Ask<UpdateUserSessionResponse>(done => KorvaneClient.UpdateDynamoUserSession(new() { SessionID = KorvaneClient.SessionId, Session = "stale" }, done));
        Assert.Equal(KorvaneError.InvalidSessionId, reply.Error!.ErrorType);
    }

    [Fact]
    public void Completed_events_only_ever_add_up()
    {
        LogIn();
        var there = new AutoResizeBitArray(0) { [0] = true, [9] = true }.ToBase64();
        Ask<SetUserDataResponse>(done => KorvaneClient.SetUserData(new() { Data = new() { ["qz_lte"] = there } }, done));
        // The record was never read in this run.
        KorvaneIntegration.MarkLTEComplete([8]);
        host.Until(() => KorvaneIntegration.CompletedEventsKorvane is { } known && known != there);
        Assert.Equal([9, 2], Convert.FromBase64String(KorvaneIntegration.CompletedEventsKorvane!));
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
        host.Until(() => answers.Count == 2);
        Assert.True(Utilities.TimeOffset.Duration() < TimeSpan.FromSeconds(1));

        host.Skip(TimeSpan.FromMinutes(14));
        Utilities.CheckCachedServerTime(answers.Add, asker);
        Assert.Equal([true, true, true], answers);

        host.Skip(TimeSpan.FromMinutes(2));
        backend.Fault = BackendFault.Maintenance;
        Utilities.CheckCachedServerTime(answers.Add, asker);
        Assert.Equal(3, answers.Count);
        Assert.True(Utilities.TimeOffset.Duration() < TimeSpan.FromSeconds(1), "the clock jumps while it is asked for");
        host.Until(() => answers.Count == 4);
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
            if (operation.Name == nameof(KorvaneClient.UpdateDynamoUserSession)) host.Expect("UpdateDynamoUserSession was called before*");
            operation.Invoke(null, arguments);
            host.Until(() => reply != null, what: operation.Name);
            Assert.NotEqual(KorvaneError.UnknownError, ((KorvaneResponse)reply!).Error?.ErrorType);
        }

        static object? Request(Type type) => type.IsAssignableTo(typeof(AuthenticatedKorvaneRequest)) ? type.GetConstructor([]) is { } plain ? plain.Invoke([]) : Activator.CreateInstance(type, "", false) : null;
    }

    [Theory]
    [InlineData("sofia,dadive,,lake", ".sofia.lake.")]
    [InlineData(" sofia,lake", ".lake.")]
    [InlineData("pesStoreBundle,kaiju", ".pesStoreBundlekaiju.")]
    [InlineData("sofia,pesStoreBundle", ".sofia.pesStoreBundle")]
    [InlineData("", ".")]
    public void Promotion_words_stand_between_dots(string words, string expected) => Assert.Equal(expected, KorvaneIntegration.KnownPromotions(words));

    [Fact]
    public void A_sale_stands_in_front_of_the_regular_shelf()
    {
        const string maker = "ca.quenlow.swoonly.";
        CatalogItem[] items =
        [
            new() { ItemID = maker + "android.bundle7", Price = 500 }, new() { ItemID = maker + "sale1.bundle7", Price = 300 }, new() { ItemID = maker + "generic.jobgild", Price = 12 },
            new() { ItemID = maker + "android.diamond50", Price = 9 }, new() { ItemID = maker + "android.diamond20", Price = 5 }, new() { ItemID = maker + "sale1.diamond20", Price = 4 },
            new() { ItemID = maker + "android.bundle7", Price = 1 },
        ];
        Store2.FillMainCatalog(new() { Catalog = items }, "android", "sale1");
        Assert.Equal([("sale1.bundle7", 500u), ("generic.jobgild", 0u)], Store2.BundleItems!.Select(static i => (i.Id[maker.Length..], i.OriginalPrice)));
        Assert.Equal([5u, 9u], Store2.DiamondItems!.Select(static i => i.Price));
        Assert.Equal(12, Store2.JobGildCost);

        Store2.FillMainCatalog(new() { Error = new(KorvaneError.InMaintenance) }, "android", "");
        Assert.Equal(2, Store2.BundleItems!.Length);
    }

    [Theory]
    [InlineData("android.kaiju", "liz|mortha|sephia")]
    [InlineData("android.cstarterpack", "starterpack|vaviduvev")]
    [InlineData("pes.pinup.picnic.pinup_12", "pinup_12")]
    [InlineData("pes.girl.Vaviduvev", "vaviduvev")]
    [InlineData("android.outfits_xmas", "")]
    [InlineData("android.something", "")]
    public void Items_stand_for_what_is_owned(string id, string owned)
    {
        KorvaneIntegration.ConsumeKorvaneItem(new() { ItemId = "ca.quenlow.swoonly." + id, Quantity = 1 });
        var saved = Convert.FromBase64String(PlayerPrefs.GetString("KorvaneAwardedItems", ignorePes: true));
        Assert.Equal(owned, System.Text.Encoding.UTF8.GetString(saved));
    }

    [Fact]
    public void An_outfit_waits_for_a_girl_who_was_not_met()
    {
        KorvaneIntegration.ConsumeKorvaneItem(new() { ItemId = "ca.quenlow.swoonly.pes.outfit.dadiveanimated", Quantity = 1 });
        Assert.Equal((int)Requirement.OutfitType.Animated, PlayerPrefs.GetInt("GirlDadiveLifeOutfits", ignorePes: true));
    }

    [Theory]
    [InlineData(1, 2.5f, "02")]
    [InlineData(62, 1, "52")]
    [InlineData(63, 1, "53")]
    [InlineData(400, 1, "120")]
    public void Prices_have_steps(uint price, float scaling, string step) => Assert.Equal(step, new CatalogItem { Price = price }.GetTierName(scaling));

    sealed class Attribution : IAttribution
    {
        public List<string> Reports { get; } = [];

        public void Start(string account, bool isSandbox, Action<bool> isEnabled) => App.Post(() => isEnabled(true));
        public void Report(string token, double? revenue, string currency) => Reports.Add(FormattableString.Invariant($"{token} {revenue ?? 0} {currency}"));
        public void ReportAdRevenue(string network, double revenue, string currency) => Report(network, revenue, currency);
        public void SetPushToken(string token) { }
        public void Pause(bool paused) { }
    }

    static Action<T> Hear<T>(Action<object> hear) where T : class => reply => hear(reply);

    void StartAgain()
    {
        Run.Start();
        backend = LocalBackend.Start();
    }

    void Follow()
    {
        _ = KorvaneClient.OnKorvaneLogin + KorvaneIntegration.OnKorvaneLogin;
        LogIn();
    }

    ulong LogIn()
    {
        KorvaneClient.SetupKorvane(true);
        Assert.Null(KorvaneClient.OnKorvaneLogin.Value);
        host.Until(() => KorvaneClient.OnKorvaneLogin.Value != null);
        Assert.NotEqual(0ul, KorvaneClient.KorvaneId);
        return KorvaneClient.KorvaneId;
    }

    void Redeem(string code, KorvaneError expected) =>
        Assert.Equal(expected, Ask<KorvaneResponse>(done => KorvaneClient.RedeemCoupon(new() { CouponCode = code }, done)).Error?.ErrorType ?? KorvaneError.NoError);

    string? Session() => Ask<GetDynamoUserSessionResponse>(done => KorvaneClient.GetDynamoUserSession(new(), done)).Session;

    /// <summary>Asks and waits for the answer, which takes two frames at least.</summary>
    T Ask<T>(Action<Action<T>> question) where T : class
    {
        T? answer = null;
        question(a => answer = a);
        host.Frame();
        Assert.Null(answer);
        host.Until(() => answer != null);
        return answer!;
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
}
