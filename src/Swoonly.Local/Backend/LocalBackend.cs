using System.Text.Json;

namespace Swoonly.Local;

using static KorvaneResponseError;

/// <summary>
/// The game's backend, inside the program: it takes the requests that would go over the network and answers them truly, from the
/// accounts in the player's folder and the lists in content/backend. One file per subject.
/// </summary>
public sealed partial class LocalBackend
{
    /// <summary>The ending can't exist on any network: without the local backend nothing is ever sent.</summary>
    public const string Address = "https://korvane.invalid/";

    /// <summary>Title data names this document.</summary>
    const string EventBundle = "events/bundle.json";

    const string Items = "ca.quenlow.swoonly.";

    readonly Lock gate = new();
    readonly TimeProvider clock;
    readonly Lazy<BackendContent> lists;
    readonly Dictionary<string, Func<Call, KorvaneResponse>> operations;
    AccountBook? accounts;

    public LocalBackend(string contentFolder, TimeProvider clock)
    {
        this.clock = clock;
        lists = new(() => new BackendContent(contentFolder));
        operations = new()
        {
            ["client/GetTime"] = _ => new GetTimeResponse { Time = Now },
            ["client/GetTitleData"] = GetTitleData,
            ["client/GetUserInfo"] = GetUserInfo,
            ["client/SetUsername"] = SetUsername,
            ["client/LinkGooglePlayAccount"] = LinkGamesPlayer,
            ["client/UnlinkGooglePlayAccount"] = UnlinkGamesPlayer,
            ["client/LinkAndroidDevice"] = LinkDevice,
            ["client/RequestAccountDeletion"] = RequestDeletion,
            ["client/CancelAccountDeletion"] = CancelDeletion,
            ["client/RequestGDPRData"] = WriteAccountFile,
            ["client/LinkSupportAccount"] = LinkSupportAccount,
            ["client/SubmitSupportTicket"] = SubmitSupportTicket,
            ["client/GetUserInventory"] = call => new GetUserInventoryResponse { Items = Inventory(call.Account) },
            ["client/ConsumeUserItem"] = Consume,
            ["client/ConsumeUserVirtualCurrency"] = _ => new KorvaneClient.UserVirtualCurrencyInternalResponse { ConsumedCurrency = [] },
            ["client/MorphUserItem"] = _ => Refuse(KorvaneError.InvalidItemMorph),
            ["client/GetUserData"] = GetUserData,
            ["client/SetUserData"] = SetUserData,
            ["client/GetCombinedUserData"] = GetCombinedUserData,
            ["client/GetDynamoUserSession"] = call => new GetDynamoUserSessionResponse { Session = call.Account.Session, SessionID = call.Account.SessionId },
            ["client/UpdateDynamoUserSession"] = UpdateSession,
            ["client/GetUserSession"] = call => new GetUserSessionResponse { Session = call.Account.Session },
            ["client/UpdateUserSessionFast"] = UpdateSession,
            ["client/GetNewestSessionId"] = call => new GetNewestSessionIdResponse { SessionID = call.Account.SessionId },
            ["client/RedeemCoupon"] = RedeemCoupon,
            ["purchase/GetCatalog"] = _ => new GetCatalogResponse { Catalog = content.Catalog },
            ["purchase/PurchaseWithTickets"] = BuyWithTickets,
            ["events/v1/UpdateEventBitmap"] = ClaimGoals,
            // Rewards of events without goals are the game's own business.
            ["events/v1/ClaimReward"] = _ => Refuse(KorvaneError.InvalidItemId),
            ["events/v1/GetEventRewardMapping"] = _ => new GetEventRewardMappingResponse(),
            ["poll/GetPoll"] = GetPoll,
            ["poll/VoteForPoll"] = Vote,
            ["leaderboard/v1/GetRank"] = GetRank,
            ["leaderboard/v1/GetTopRanking"] = GetTopRanking,
            ["leaderboard/v1/GetNeighbours"] = GetNeighbours,
        };
    }

    /// <summary>The one that this run of the program uses.</summary>
    public static LocalBackend? Current { get; private set; }

    // Read with the first request, beside the game thread.
    BackendContent content => lists.Value;

    /// <summary>A file that somebody held for a moment is looked at again with the next request.</summary>
    AccountBook book => accounts is { IsLocked: false } open ? open : accounts = new AccountBook();

    /// <summary>The commercials of this town.</summary>
    internal IReadOnlyList<Advert> Adverts => content.Adverts;
    internal IEnumerable<Advert> ShuffledAdverts => content.Adverts.OrderBy(static _ => Chance.Range(0, int.MaxValue));

    TokenPress tokens => new(book.Key, clock);

    DateTime Now => clock.GetUtcNow().UtcDateTime;

    /// <summary>Puts a backend where the game looks for one. Belongs after the start of a run.</summary>
    public static LocalBackend Start()
    {
        var backend = new LocalBackend(Host.Current.Options.Content, Time.Provider);
        Web.Handler = new BackendRoute(backend, Web.Handler);
        Files.WhenLost(backend.WriteAgain);
        KorvaneClient.BaseUrl = Address;
        return Current = backend;
    }

    /// <param name="path">Without a "/" at its start.</param>
    /// <param name="token">What the request's "X-Authorization" says.</param>
    /// <param name="body">JSON.</param>
    public BackendReply Answer(string path, string? token, byte[] body)
    {
        if (Fault == BackendFault.Broken) return new(500);
        if (Fault == BackendFault.Maintenance) return new(200, Refuse(KorvaneError.InMaintenance));
        lock (gate)
            try
            {
                return AnswerLocked(path, token, body);
            }
            catch (JsonException)
            {
                return new(200, Refuse(KorvaneError.BadRequestResult));
            }
            catch (IOException)
            {
                return new(200, Refuse(KorvaneError.DatabaseError));
            }
    }

    BackendReply AnswerLocked(string path, string? token, byte[] body)
    {
        if (path.StartsWith("login/", StringComparison.Ordinal)) return new(200, LogIn(path, body));
        if (path == "client/ApiCount")
        {
            if (tokens.Read(token) is { } counted && Living(book.Find(counted)) is { } player) BeginSeason(new(player, body));
            return new(200, new KorvaneResponse());
        }
        if (path == EventBundle) return new(200, KorvaneJson.Write(content.News(Now)));
        if (path == "purchase/GetFilteredCatalog") return new(200, FilteredCatalog(body));
        if (Fault == BackendFault.Unauthorized || tokens.Read(token) is not { } id || Living(book.Find(id)) is not { } account) return new(401);
        // Nobody evaluates reports here: they are thanked for and forgotten.
        if (path == "tracking/v1/TrackEvent") return new(200);

        var call = new Call(account, body);
        if (call.Read<AuthenticatedKorvaneRequest>().KorvaneId is var named && named != 0 && named != account.Id) return new(200, Refuse(KorvaneError.InvalidUser));
        if (path.StartsWith("swoonly/", StringComparison.Ordinal)) return new(200, Award(call, path["swoonly/".Length..]));
        return operations.TryGetValue(path, out var operation) ? new(200, operation(call)) : new(200, Refuse(KorvaneError.NotYetImplemented));
    }

    void WriteAgain()
    {
        lock (gate)
            try
            {
                if (accounts != null) book.Save();
            }
            catch (IOException e)
            {
                Log.Exception(e, "[Backend] the accounts are not written anew");
            }
    }

    static KorvaneResponse Refuse(KorvaneError error) => new() { Error = new(error) };

    KorvaneResponse Done()
    {
        book.Save();
        return new KorvaneResponse();
    }

    /// <summary>A request of a known player.</summary>
    sealed record Call(Account Account, byte[] Body)
    {
        public T Read<T>() where T : new() => Body.Length == 0 ? new T() : KorvaneJson.Read<T>(Body);
    }
}
