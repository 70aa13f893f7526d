namespace Swoonly.Game;

public sealed class KorvaneResponseError
{
    public KorvaneResponseError() { }

    public KorvaneResponseError(KorvaneError errorType) => ErrorType = errorType;

    public KorvaneError ErrorType { get; set; } = KorvaneError.UnknownError;

    /// <summary>The numbers travel.</summary>
    public enum KorvaneError
    {
        NoError = -2, UnknownError = -1,
        MissingAuthToken = 0, InvalidAuthToken = 1, ExpiredSession = 2, NotAuthenticated = 3, Timeout = 4, ExceededCallLimit = 5, SteamInvalidToken = 6, SteamApiOffline = 7,
        InvalidCustomID = 8, InvalidTitleID = 9, UnknownUser = 11, InvalidVirtualCurrency = 12, InvalidInventoryItem = 13, InvalidInventoryQuantity = 14, InvalidItemId = 15,
        ObsoleteApiCall = 18, InvalidSequenceId = 19, InvalidSupportEmail = 20, InvalidCoupon = 21, ServiceUnavailable = 22, InMaintenance = 23, CouponAlreadyUsed = 24,
        CustomIdAlreadyInUse = 25, InvalidLink = 26, CannotUnlinkPrimaryAccount = 27, LinkedAccountAlreadyClaimed = 28, EmailAlreadyInUse = 29, InvalidPurchase = 30,
        DurableItemAlreadyAwarded = 32, UserAlreadyVoted = 33, FacebookInvalidSignature = 34, InvalidSessionId = 35, DynamoDbFailure = 36, SwitchInvalidToken = 37,
        SwitchApiOffline = 38, SwitchInvalidEnvironment = 39, SwitchErrorCode = 40, AlreadyRequestedDeletion = 41, NoPendingDeletion = 42, GameClientTooOld = 43,
        InvalidLeaderboardEvent = 44, NoLeaderboardScore = 45, AccountDeleted = 46, BadRequestResult = 47, EpicInvalidToken = 48, EpicApiOffline = 49, MultiItemPurchase = 50,
        AppleApiOffline = 51, NotYetImplemented = 52, InvalidUser = 53, InvalidBuildTarget = 54, BuildAlreadyExists = 55, InvalidBuild = 56, InvalidPlatform = 57,
        InvalidItemMorph = 58, MissingRequestBody = 59, InsufficientVirtualCurrency = 60, DatabaseError = 61, DatabaseConcurrentUpdate = 62,
    }
}
