using Swoonly.Local;

namespace Swoonly.Game.Tests;

using static KorvaneResponseError;

/// <summary>The backend alone: requests and replies, on lists of its own.</summary>
public sealed class LocalBackendTests : IDisposable
{
    const string Season = "pes4";
    const string DeviceId = "0123456789abcdef0123456789abcdef";
    const string Maker = "ca.quenlow.swoonly.";

    readonly string folder = Directory.CreateTempSubdirectory("swoonly-backend-").FullName;
    readonly TestHost host;
    LocalBackend backend;

    public LocalBackendTests()
    {
        Write("backend/calendar.json", """
            {
              "Votes": { "First": "2027-02-26T12:00:00Z", "EveryDays": 20, "ResultsAfterDays": 10, "ShownDays": 5 },
              "Seasons": [{ "First": "2027-02-01T00:00:00Z", "LastsDays": 30, "PauseDays": 10, "Data": { "Id": 4, "AssetBundle": "universe/pes/spring" } }],
              "Bought": [{ "Id": 27, "AssetBundle": "universe/pes/spring", "GoalsVersion": "Short" }]
            }
            """);
        Write("sheets/universe/pes/spring/Goals.csv", """
            Id`Name`Requirement`Quantity`Type`Amount`Text`Icon
            1``Skill`5`TimeSkip`4`Four Hours`clock
            2``Skill`9`Ticket`25`25 Tickets`ticket
            3``Job`1`Girl`Sofia`Sofia`sofia
            4``Job`2`DeluxeWedding`Dadive`A Dress`dress
            5``Job`3`BunnyOutfit`Elle`Two Ears`ears
            6``Money`9`Girl`RerodiVevore`The End`heart
            """);
        Write("sheets/universe/pes/spring/Short.csv", "Id`\n1``Job`1`Unique`Quill`A Scarf`scarf");
        Write("backend/leaderboard.json", """[{ "Identifier": "a", "Username": 257, "Score": 3700 }, { "Identifier": "b", "Username": 258, "Score": 90 }]""");
        Write("backend/catalog.json", """
            [
              { "ItemID": "ca.quenlow.swoonly.android.diamond55", "Price": 499, "Quantity": 1, "Consumable": true, "CurrencyType": 1 },
              { "ItemID": "ca.quenlow.swoonly.android.pescurrency10", "Price": 99, "Quantity": 10, "Consumable": true, "CurrencyType": 1 },
              { "ItemID": "ca.quenlow.swoonly.android.ticket10", "Price": 99, "Quantity": 1, "Consumable": true, "CurrencyType": 1 },
              { "ItemID": "ca.quenlow.swoonly.android.kaiju", "Price": 999, "Quantity": 1, "CurrencyType": 1 },
              { "ItemID": "ca.quenlow.swoonly.android.catchup", "Price": 999, "Quantity": 1, "Consumable": true, "CurrencyType": 1,
                "Metadata": { "AdditionalItems": ["ca.quenlow.swoonly.android.diamond20", "ca.quenlow.swoonly.pes.ticket5"] } }
            ]
            """);
        Write("backend/coupons.json", $$"""[{ "Code": "spring", "Items": [{ "ItemId": "{{Maker}}generic.diamond10" }], "Until": "2027-03-02" }]""");
        Write("backend/polls.json", """[{ "Id": 18, "Questions": ["Dakota", "Isabelle"], "Responses": [5, 3] }]""");
        host = new TestHost(new HostOptions { Saves = Path.Combine(folder, "saves"), Components = [typeof(Run).Assembly] });
        backend = Open();
    }

    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Every_goal_of_a_season_pays_once()
    {
        var player = LogIn();
        player.Ask<KorvaneResponse>("swoonly/PurchaseSofia");
        Assert.Equal(["ticket25"], Claim(0b110));
        // She is owned already and becomes tickets; the last girl never does.
        Assert.Equal(["ticket100", "dadivedeluxe"], Claim(0b11110));
        Assert.Equal(["ellebunny", "rerodivevore"], Claim(0b1111110));
        Assert.Empty(Claim(0b1111110));
        Assert.Equal("126", player.UserData("qz_pes4").Single().Value);
        Assert.All(player.Inventory().Where(static i => i.ItemId!.Contains("ticket")), static i => Assert.Contains("pes", i.ItemId!));

        // A season that players start themselves, with a goals sheet of another name.
        Assert.Equal(["quillunique"], Claim(0b10, "pes27"));
        Assert.Empty(Claim(0b10, "pes27"));
        // A bought season can be played again. The others come again with a number of their own.
        Assert.Empty(Claim(0, "pes27"));
        Assert.Equal(["quillunique"], Claim(0b10, "pes27"));
        Assert.Equal(KorvaneError.InvalidItemId, player.Fail("events/v1/UpdateEventBitmap", new UpdateEventBitmapRequest { EventId = "pes5", Bitmap = 2 }));

        string[] Claim(int goals, string season = Season) =>
            [.. player.Ask<UpdateEventBitmapResponse>("events/v1/UpdateEventBitmap", new UpdateEventBitmapRequest { EventId = season, Bitmap = goals }).Items!.Select(static i => i.ItemId!.Split('.')[^1])];
    }

    [Fact]
    public void Who_reached_all_goals_stands_on_the_board()
    {
        var player = LogIn();
        player.Ask<KorvaneResponse>("client/SetUsername", new SetUsernameRequest { Username = 0x0203 });
        PlayerPrefs.SetString(Season + "GameStateMoney", "4500000000000", ignorePes: true);
        player.Ask<KorvaneResponse>("client/UpdateDynamoUserSession", new UpdateUserSessionRequest { SessionID = player.Ask<GetDynamoUserSessionResponse>("client/GetDynamoUserSession").SessionID, Session = PlayerPrefs.Export() });
        // The first goals bring nothing home: the game only counts them.
        player.Ask<KorvaneResponse>("client/ApiCount", new AddApiCountRequest { ApiCounterName = "pes1" });
        host.Clock.Advance(TimeSpan.FromMinutes(20));
        Claim(0b10);
        Assert.Equal(KorvaneError.NoLeaderboardScore, player.Fail("leaderboard/v1/GetRank", new LeaderboardGetRankRequest { Event = "PESN" }));
        host.Clock.Advance(TimeSpan.FromMinutes(40));
        Claim(0b1111110);

        var own = player.Ask<LeaderboardGetRankResponse>("leaderboard/v1/GetRank", new LeaderboardGetRankRequest { Event = "PESN" });
        Assert.Equal((2, 3600), (own.Rank, own.Score));
        var board = player.Ask<LeaderboardGetRankingsResponse>("leaderboard/v1/GetTopRanking", new LeaderboardGetRankingsRequest { Event = "PESN", Count = 10 }).Users!;
        Assert.Equal([(1, 258, 0), (2, 0x0203, 4500000000000), (3, 257, 0)], board.Select(static u => (u.Ranking, (int)u.Username, u.Money)));
        Assert.Equal(2, player.Ask<LeaderboardGetRankingsResponse>("leaderboard/v1/GetNeighbours", new LeaderboardGetRankingsRequest { Event = "PESN", Count = 2 }).Users!.Length);
        Assert.Equal(KorvaneError.InvalidLeaderboardEvent, player.Fail("leaderboard/v1/GetRank", new LeaderboardGetRankRequest { Event = Season }));

        // The next season has gone on for two minutes: nobody has needed an hour yet.
        host.Clock.Advance(new DateTimeOffset(2027, 3, 13, 0, 2, 0, TimeSpan.Zero) - host.Clock.GetUtcNow());
        var next = Assert.Single(LogIn().Ask<LeaderboardGetRankingsResponse>("leaderboard/v1/GetTopRanking", new LeaderboardGetRankingsRequest { Event = "PESN", Count = 10 }).Users!);
        Assert.Equal(258, next.Username);

        void Claim(int goals) => player.Ask<UpdateEventBitmapResponse>("events/v1/UpdateEventBitmap", new UpdateEventBitmapRequest { EventId = Season, Bitmap = goals });
    }

    [Fact]
    public void A_login_says_who_it_is()
    {
        backend.IsTestDevice = true;
        var first = LogIn();
        first.Ask<KorvaneResponse>("client/SetUsername", new SetUsernameRequest { Username = 515 });
        backend.IsTestDevice = false;
        var second = LogIn();
        Assert.NotEqual(first.Login.AuthToken, second.Login.AuthToken);
        Assert.Equal((true, false), (first.Login.Created, second.Login.Created));
        Assert.Equal((UserFlags)0xC00, first.Login.GetAuthTokenData().flags);
        var claims = second.Login.GetAuthTokenData();
        Assert.Equal((UserFlags)(515u << 16), claims.flags);
        Assert.Equal(second.Login.KorvaneId.ToString("X"), claims.ID);
        Assert.True(second.Login.AuthExpiration > host.Clock.GetUtcNow().AddHours(24));
        Assert.Single(second.Login.EventData!.EventData!);
        Assert.NotNull(second.Login.AdsConfig);

        var nobody = Post("login/LoginWithAndroid", null, new LoginWithAndroidRequest { DeviceId = new string('b', 32) });
        Assert.Equal((0ul, null), (KorvaneJson.Read<LoginResponse>(nobody.Text).KorvaneId, KorvaneJson.Read<LoginResponse>(nobody.Text).Error));
    }

    /// <summary>Virus scanners and backups hold a file for a moment.</summary>
    [Fact]
    public void Accounts_that_can_not_be_read_now_are_not_written_over()
    {
        var player = LogIn().Login.KorvaneId;
        using (new FileStream(Path.Combine(folder, "saves", "files", "backend.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            host.Expect("*backend.json can't be read*");
            backend = Open();
            var refused = Post("login/LoginWithAndroid", null, new LoginWithAndroidRequest { CreateAccount = true, DeviceId = DeviceId });
            Assert.Equal(KorvaneError.DatabaseError, KorvaneJson.Read<LoginResponse>(refused.Text).Error!.ErrorType);
        }
        backend = Open();
        Assert.Equal(player, LogIn().Login.KorvaneId);
    }

    [Fact]
    public void Accounts_outlive_the_program_and_not_their_deletion()
    {
        var player = LogIn();
        var save = new string('x', 200_000);
        player.Ask<SetUserDataResponse>("client/SetUserData", new SetUserDataRequest { Data = new() { ["save1"] = save, ["data"] = "old" } });
        player.Ask<SetUserDataResponse>("client/SetUserData", new SetUserDataRequest { Data = new() { ["data2"] = "new" }, KeysToRemove = ["data"] });
        backend = Open();
        Assert.Equal(new() { ["save1"] = save, ["data2"] = "new" }, player.UserData("save1", "data", "data2"));
        player.Ask<KorvaneResponse>("client/RequestGDPRData", new RequestGDPRDataRequest { Email = "me@example.invalid" });
        var file = System.Text.Encoding.UTF8.GetString(Files.Read("my-account.json")!);
        Assert.Contains("\"data2\": \"new\"", file);
        Assert.DoesNotContain(DeviceId, file);

        Assert.Equal(KorvaneError.NoPendingDeletion, player.Fail("client/CancelAccountDeletion"));
        player.Ask<KorvaneResponse>("client/RequestAccountDeletion");
        Assert.Equal(KorvaneError.AlreadyRequestedDeletion, player.Fail("client/RequestAccountDeletion"));
        Assert.True(LogIn().Login.PendingDeletion);
        player.Ask<KorvaneResponse>("client/CancelAccountDeletion");
        Assert.False(LogIn().Login.PendingDeletion);

        player.Ask<KorvaneResponse>("client/RequestAccountDeletion");
        host.Clock.Advance(TimeSpan.FromDays(6.9));
        player = LogIn();
        Assert.Equal(2, player.UserData("save1", "data2").Count);
        host.Clock.Advance(TimeSpan.FromDays(0.2));
        Assert.Equal(401, Post("client/GetTime", player.Login.AuthToken).Status);
        Assert.True(LogIn().Login.Created);
        Assert.Empty(LogIn().UserData("save1", "data2"));
    }

    [Fact]
    public void Purchases_are_booked_unless_the_game_pays_them()
    {
        var player = LogIn();
        foreach (var item in new[] { "diamond55", "pescurrency10", "ticket10", "ticket10", "kaiju", "kaiju", "catchup" }) backend.Book($"{Maker}android.{item}");
        // Tickets count at once, wherever they are bought.
        Assert.Equal([("android.kaiju", 1), ("android.diamond20", 1), ("generic.refundd", 25)], Owned());

        Assert.Equal(KorvaneError.InvalidInventoryQuantity, Consume("android.diamond20", 2));
        Assert.Equal(KorvaneError.NoError, Consume("android.diamond20", 1));
        Assert.Equal(KorvaneError.InvalidInventoryQuantity, Consume("android.diamond20", 1));
        Assert.Equal(KorvaneError.InvalidInventoryQuantity, Consume("android.kaiju", 1));

        (string, int)[] Owned() => [.. player.Inventory().Select(static i => (i.ItemId![Maker.Length..], i.Quantity))];
        KorvaneError Consume(string item, int count) => player.Fail("client/ConsumeUserItem", new ConsumeUserItemRequest { ItemId = Maker + item, Quantity = count });
    }

    /// <summary>Two people play on a computer whose clock is set back in between.</summary>
    [Fact]
    public void A_purchase_belongs_to_whoever_plays()
    {
        LogIn();
        new LocalGamesService(backend, "Ann").SignIn(code => Post("login/LoginWithGooglePlay", null, new LoginWithGooglePlayRequest { CreateAccount = true, Token = code }));
        host.Frame();
        host.Clock.Shift = TimeSpan.FromDays(-365);
        var player = LogIn();
        backend = Open();
        backend.Book($"{Maker}android.kaiju");
        Assert.Equal($"{Maker}android.kaiju", player.Inventory()[0].ItemId);
    }

    [Theory]
    [InlineData(1, KorvaneError.NoError)]
    [InlineData(2, KorvaneError.InvalidCoupon)]
    public void A_coupon_is_good_until_the_end_of_its_last_day(int daysLater, KorvaneError expected)
    {
        host.Clock.Advance(TimeSpan.FromDays(daysLater));
        var player = LogIn();
        Assert.Equal(expected, player.Fail("client/RedeemCoupon", new RedeemCouponRequest { CouponCode = " Spring\n" }));
        Assert.Equal(expected == KorvaneError.NoError ? 2 : 1, player.Inventory().Count);
    }

    [Theory]
    [InlineData("PurchaseFullVoices", "fullvoices")]
    [InlineData("PurchaseBikinis", "outfits_bikini")]
    [InlineData("PurchaseSchool", "outfits_school")]
    [InlineData("PurchaseWedding", "outfits_wedding")]
    [InlineData("PurchaseChristmas", "outfits_xmas")]
    [InlineData("AwardRudiUnique", "rudiunique")]
    [InlineData("AwardWinter2018", "winter2018")]
    [InlineData("PurchaseMissDesiree", "missdesiree")]
    public void Awards_have_their_item(string path, string item)
    {
        var player = LogIn();
        player.Ask<KorvaneResponse>("swoonly/" + path);
        Assert.EndsWith("." + item, player.Inventory()[0].ItemId);
        Assert.Equal(KorvaneError.DurableItemAlreadyAwarded, player.Fail("swoonly/" + path));
    }

    [Fact]
    public void A_vote_that_comes_again_asks_everybody_again()
    {
        for (var round = 0; round < 2; round++)
        {
            var player = LogIn();
            Assert.Equal((0, 5ul), Count());
            Assert.Equal(KorvaneError.NoError, Vote());
            Assert.Equal(KorvaneError.UserAlreadyVoted, Vote());
            Assert.Equal((1, 6ul), Count());
            host.Clock.Advance(TimeSpan.FromDays(20));

            KorvaneError Vote() => player.Fail("poll/VoteForPoll", new VoteForPollRequest { Id = 18, QuestionId = 1 });
            (int, ulong) Count() => player.Ask<GetPollResponse>("poll/GetPoll", new GetPollRequest { Id = 18 }) is var poll ? (poll.VoteStatus, poll.Responses![0]) : default;
        }
    }

    [Fact]
    public void What_can_not_be_kept_is_not_promised()
    {
        var player = LogIn();
        Directory.Delete(Path.Combine(folder, "saves", "files"), recursive: true);
        File.WriteAllText(Path.Combine(folder, "saves", "files"), "in the way");
        host.Expect("[Files] backend*.json could not be written*");
        Assert.Equal(KorvaneError.DatabaseError, player.Fail("client/SetUserData", new SetUserDataRequest { Data = new() { ["save1"] = "mine" } }));
    }

    LocalBackend Open() => new(folder, host.Clock);

    Player LogIn()
    {
        var reply = Post("login/LoginWithAndroid", null, new LoginWithAndroidRequest { CreateAccount = true, DeviceId = DeviceId });
        return new Player(this, KorvaneJson.Read<LoginResponse>(reply.Text));
    }

    BackendReply Post(string path, string? token, object? request = null)
    {
        var reply = backend.Answer(path, token, request == null ? [] : KorvaneJson.Write(request));
        Assert.Equal(reply.Status == 200, reply.Text.Length > 0);
        return reply;
    }

    void Write(string file, string text)
    {
        var path = Path.Combine(folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    sealed record Player(LocalBackendTests Tests, LoginResponse Login)
    {
        public T Ask<T>(string path, object? request = null) where T : KorvaneResponse
        {
            var text = Tests.Post(path, Login.AuthToken, request).Text;
            // The game takes a missing error for a success.
            Assert.DoesNotContain("\"Error\"", System.Text.Encoding.UTF8.GetString(text));
            return KorvaneJson.Read<T>(text);
        }

        public KorvaneError Fail(string path, object? request = null) =>
            KorvaneJson.Read<KorvaneResponse>(Tests.Post(path, Login.AuthToken, request).Text).Error?.ErrorType ?? KorvaneError.NoError;

        public Dictionary<string, string> UserData(params string[] keys) => Ask<GetUserDataResponse>("client/GetUserData", new GetUserDataRequest { Keys = [.. keys] }).Data!;
        public List<InventoryItem> Inventory() => Ask<GetUserInventoryResponse>("client/GetUserInventory").Items!;
    }
}
