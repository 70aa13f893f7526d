namespace Swoonly.Game;

using static KorvaneResponseError;

/// <summary>
/// One method for each thing that the backend does. Questions without a callback are not asked; without a login the answer is
/// <see cref="KorvaneError.NotAuthenticated"/>.
/// </summary>
public static partial class KorvaneClient
{
    // Time and title data

    public static void GetTime(Action<GetTimeResponse>? callback) => AskFor("client/GetTime", new GetTimeRequest(), callback);
    public static void GetTitleData(Action<GetTitleDataResponse>? callback) => GetTitleData(new GetTitleDataRequest(), callback);
    public static void GetTitleData(GetTitleDataRequest request, Action<GetTitleDataResponse>? callback) => AskFor("client/GetTitleData", request, callback);

    /// <summary>Counts a use of a feature. Needs no login.</summary>
    public static void AddApiCount(string apiName) =>
        Post<KorvaneResponse>("client/ApiCount", new AddApiCountRequest { KorvaneId = KorvaneId, ApiCounterName = apiName }, null);

    // Inventory

    public static void GetUserInventory(Action<GetUserInventoryResponse>? callback) => AskFor("client/GetUserInventory", new GetUserInventoryRequest(), callback);
    public static void ConsumeUserItem(ConsumeUserItemRequest request, Action<ConsumeUserItemResponse>? callback) => AskFor("client/ConsumeUserItem", request, callback);
    public static void MorphUserItem(MorphUserItemRequest request, Action<MorphUserItemResponse>? callback) => AskFor("client/MorphUserItem", request, callback);

    public static void ConsumeUserVirtualCurrency(ConsumeUserVirtualCurrencyRequest request, Action<ConsumeUserVirtualCurrencyResponse>? callback)
    {
        if (callback == null) return;
        AskFor<UserVirtualCurrencyInternalResponse>("client/ConsumeUserVirtualCurrency", request, reply => callback(reply.ToResponse()));
    }

    public static void AwardPurchasedItem(string purchaseType, Action<KorvaneResponse>? callback) =>
        AskFor("swoonly/Purchase" + purchaseType, new AuthenticatedKorvaneRequest(), callback);

    public static void AwardPurchasedItem(Store2.PurchaseType purchaseType, Action<KorvaneResponse>? callback)
    {
        var path = purchaseType switch
        {
            Store2.PurchaseType.RudiUnique => "AwardRudiUnique",
            Store2.PurchaseType.OutfitsBikini => "PurchaseBikinis",
            Store2.PurchaseType.OutfitsSchool => "PurchaseSchool",
            Store2.PurchaseType.OutfitsWedding => "PurchaseWedding",
            Store2.PurchaseType.OutfitsChristmas => "PurchaseChristmas",
            _ => "Purchase" + purchaseType,
        };
        AskFor("swoonly/" + path, new AuthenticatedKorvaneRequest(), callback);
    }

    public static void AwardKorvaneItem(KorvaneInventory.KorvaneItem item, Action<KorvaneResponse>? callback)
    {
        if (callback == null || !IsLoggedIn(callback)) return;
        if (item is KorvaneInventory.KorvaneItem.Winter2018 or KorvaneInventory.KorvaneItem.Velvora2019 or KorvaneInventory.KorvaneItem.Anniversary2021 or KorvaneInventory.KorvaneItem.Anniversary2022)
            AskFor("swoonly/Award" + item, new AuthenticatedKorvaneRequest(), callback);
    }

    // Catalogs and tickets

    /// <summary>Needs no login.</summary>
    public static void GetFilteredCatalog(GetFilteredCatalogRequest request, Action<GetCatalogResponse>? callback)
    {
        if (callback != null) Post("purchase/GetFilteredCatalog", request, callback);
    }

    /// <summary>Answers a success only.</summary>
    public static void GetCatalog(GetCatalogRequest request, Action<GetCatalogResponse>? callback)
    {
        if (callback == null) return;
        if (!IsReachable)
        {
            callback(Failed<GetCatalogResponse>(KorvaneError.ServiceUnavailable));
            return;
        }
        WebRequest.Get(BaseUrl + "purchase/GetCatalog").Header("X-Authorization", AuthToken).Send(reply =>
        {
            if (reply.Error != null) Log.Error($"[Korvane] Error while sending Korvane data: [{reply.Error}]");
            else if (reply.Bytes.Length > 0) callback(KorvaneJson.Read<GetCatalogResponse>(reply.Bytes));
        });
    }

    public static void PurchaseWithTickets(StartPurchaseRequest request, Action<MorphUserItemResponse>? callback)
    {
        if (callback == null) return;
        AskAsGiven<MorphUserItemResponse>("purchase/PurchaseWithTickets", request, reply => callback(reply.Succeeded ? reply : new() { Error = reply.Error }));
    }

    // User data and cloud saves

    public static void SetUserData(SetUserDataRequest request, Action<SetUserDataResponse>? callback) => Ask("client/SetUserData", request, callback);
    public static void GetUserData(GetUserDataRequest request, Action<GetUserDataResponse>? callback) => Ask("client/GetUserData", request, callback);
    public static void GetCombinedUserData(GetCombinedUserDataRequest request, Action<GetCombinedUserDataResponse>? callback) =>
        Ask("client/GetCombinedUserData", request, callback);

    public static void UpdateUserSession(UpdateUserSessionRequest request, Action<UpdateUserSessionFastResponse>? callback) =>
        AskAsGiven("client/UpdateUserSessionFast", request, callback);
    public static void GetUserSession(GetUserSessionRequest request, Action<GetUserSessionResponse>? callback) => AskAsGiven("client/GetUserSession", request, callback);
    public static void GetNewestSessionId(AuthenticatedKorvaneRequest request, Action<GetNewestSessionIdResponse>? callback) =>
        AskFor("client/GetNewestSessionId", request, callback);

    public static void UpdateDynamoUserSession(UpdateUserSessionRequest request, Action<UpdateUserSessionResponse>? callback)
    {
        if (callback == null || !IsLoggedIn(callback)) return;
        if (SessionId == 0) Log.Error("UpdateDynamoUserSession was called before GetDynamoUserSession");
        else if (SessionId != request.SessionID) Log.Error("Session Ids did not match");
        AskFor("client/UpdateDynamoUserSession", request, callback);
    }

    public static void GetDynamoUserSession(GetUserSessionRequest request, Action<GetDynamoUserSessionResponse>? callback)
    {
        if (callback == null) return;
        AskFor<GetDynamoUserSessionResponse>("client/GetDynamoUserSession", request, reply =>
        {
            if (reply.Succeeded) SessionId = reply.SessionID;
            callback(reply);
        });
    }

    // Events, polls and coupons

    public static void ClaimReward(ClaimEventRewardRequest request, Action<KorvaneResponse>? callback) => AskAsGiven("events/v1/ClaimReward", request, callback);
    public static void UpdateEventBitmap(UpdateEventBitmapRequest request, Action<UpdateEventBitmapResponse>? callback) =>
        AskAsGiven("events/v1/UpdateEventBitmap", request, callback);
    public static void GetEventRewardMapping(GetEventRewardMappingRequest request, Action<GetEventRewardMappingResponse>? callback) =>
        AskAsGiven("events/v1/GetEventRewardMapping", request, callback);
    public static void RedeemCoupon(RedeemCouponRequest request, Action<KorvaneResponse>? callback) => AskFor("client/RedeemCoupon", request, callback);
    public static void GetPoll(GetPollRequest request, Action<GetPollResponse>? callback) => AskFor("poll/GetPoll", request, callback);
    public static void VoteForPoll(VoteForPollRequest request, Action<KorvaneResponse>? callback) => AskFor("poll/VoteForPoll", request, callback);

    // Leaderboards

    public static void LeaderboardGetRank(LeaderboardGetRankRequest request, Action<LeaderboardGetRankResponse>? callback) =>
        AskAsGiven("leaderboard/v1/GetRank", request, callback);
    public static void LeaderboardGetNeighbours(LeaderboardGetRankingsRequest request, Action<LeaderboardGetRankingsResponse>? callback) =>
        AskAsGiven("leaderboard/v1/GetNeighbours", request, callback);
    public static void LeaderboardGetTopRanking(LeaderboardGetRankingsRequest request, Action<LeaderboardGetRankingsResponse>? callback) =>
        AskAsGiven("leaderboard/v1/GetTopRanking", request, callback);
    public static void SetUsername(SetUsernameRequest request, Action<KorvaneResponse>? callback) => AskAsGiven("client/SetUsername", request, callback);

    // The account

    public static void GetUserInfo(Action<GetUserInfoResponse>? callback) => AskFor("client/GetUserInfo", new GetUserInfoRequest(), callback);
    public static void RequestAccountDeletion(RequestAccountDeletionRequest request, Action<KorvaneResponse>? callback) =>
        AskAsGiven("client/RequestAccountDeletion", request, callback);
    public static void LinkSupportAccount(LinkSupportAccountRequest request, Action<KorvaneResponse>? callback) =>
        AskAsGiven("client/LinkSupportAccount", request, callback);
    public static void SubmitSupportTicket(SubmitSupportTicketRequest request, Action<KorvaneResponse>? callback) =>
        AskAsGiven("client/SubmitSupportTicket", request, callback);
    public static void RequestGDPRData(RequestGDPRDataRequest request, Action<KorvaneDataResponse>? callback) => AskAsGiven("client/RequestGDPRData", request, callback);

    public static void CancelAccountDeletion(AuthenticatedKorvaneRequest request, Action<KorvaneResponse>? callback)
    {
        if (callback == null) return;
        AskAsGiven<KorvaneResponse>("client/CancelAccountDeletion", request, reply =>
        {
            if (reply.Succeeded) OnKorvaneLogin.Value?.PendingDeletion = false;
            callback(reply);
        });
    }

    /// <summary>Names the account in the request and sends it.</summary>
    static void Ask<T>(string path, AuthenticatedKorvaneRequest request, Action<T>? callback) where T : KorvaneResponse, new()
    {
        if (!IsLoggedIn(callback)) return;
        request.KorvaneId = KorvaneId;
        Post(path, request, callback);
    }

    static void AskFor<T>(string path, AuthenticatedKorvaneRequest request, Action<T>? callback) where T : KorvaneResponse, new()
    {
        if (callback != null) Ask(path, request, callback);
    }

    /// <summary>Leaves it to the caller to name the account.</summary>
    static void AskAsGiven<T>(string path, AuthenticatedKorvaneRequest request, Action<T>? callback) where T : KorvaneResponse, new()
    {
        if (callback != null && IsLoggedIn(callback)) Post(path, request, callback);
    }

    static bool IsLoggedIn<T>(Action<T>? callback) where T : KorvaneResponse, new()
    {
        if (!LoggedIn) callback?.Invoke(Failed<T>(KorvaneError.NotAuthenticated));
        return LoggedIn;
    }

    /// <summary>The reply names currencies by letters.</summary>
    public sealed class UserVirtualCurrencyInternalResponse : KorvaneResponse
    {
        static readonly Dictionary<string, CurrencyType> Names = new()
        {
            ["CurrencyA"] = CurrencyType.DiamondRefunds,
            ["CurrencyB"] = CurrencyType.EventTokenRefunds,
            ["CurrencyC"] = CurrencyType.CurrencyC,
            ["CurrencyD"] = CurrencyType.CurrencyD,
        };

        public Dictionary<string, int>? ConsumedCurrency { get; set; }

        internal ConsumeUserVirtualCurrencyResponse ToResponse()
        {
            if (!Succeeded) return new() { Error = Error };
            var known = (ConsumedCurrency ?? []).Where(static c => Names.ContainsKey(c.Key));
            return new() { ConsumedCurrency = known.ToDictionary(static c => Names[c.Key], static c => c.Value) };
        }
    }
}
