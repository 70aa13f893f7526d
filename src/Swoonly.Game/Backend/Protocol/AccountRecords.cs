namespace Swoonly.Game;

[Flags]
public enum UserInfoFlags { Legacy = 0, Purchases = 1, LinkedAccounts = 2, All = 255 }

/// <summary>The maker's games.</summary>
[Flags]
public enum GameType { None = 0, Swoonly = 1, Rosewick = 2, Whiskerlove = 4, Quietbell = 8, Lodgewind = 16 }

public sealed class GetTimeRequest : AuthenticatedKorvaneRequest;

public sealed class GetTimeResponse : KorvaneResponse
{
    public DateTime Time { get; set; }
}

public sealed class GetUserInfoRequest : AuthenticatedKorvaneRequest
{
    public UserInfoFlags Flags { get; set; }
}

public sealed class GetUserInfoResponse : KorvaneResponse
{
    public DateTime Created { get; set; }
    public DateTime LastLogin { get; set; }
    public string[]? DeviceIds { get; set; }
    public uint TotalPurchases { get; set; }
    public string? PlayfabId { get; set; }
}

public sealed class AddApiCountRequest : AuthenticatedKorvaneRequest
{
    public string? ApiCounterName { get; set; }
}

public sealed class RequestAccountDeletionRequest : AuthenticatedKorvaneRequest
{
    public string? AdvertisingIdentifier { get; set; }
}

public sealed class RequestGDPRDataRequest : AuthenticatedKorvaneRequest
{
    public string? Email { get; set; }
}

public sealed class LinkSupportAccountRequest : AuthenticatedKorvaneRequest
{
    public string? Email { get; set; }
}

public sealed class SubmitSupportTicketRequest : AuthenticatedKorvaneRequest
{
    public string? Subject { get; set; }
    public string? Message { get; set; }
}

public sealed class GetSupportAccountResponse : KorvaneResponse
{
    public string? Email { get; set; }
}

public sealed class GetSupportSSOUrlResponse : KorvaneResponse
{
    public string? Uri { get; set; }
}

public sealed class LinkAndroidDeviceRequest(string? deviceId, bool force) : AuthenticatedKorvaneRequest
{
    public string? DeviceId { get; set; } = deviceId;
    public bool Force { get; set; } = force;
}

public sealed class LinkGooglePlayAccountRequest(string? token, bool force) : AuthenticatedKorvaneRequest
{
    public string? Token { get; set; } = token;
    public bool Force { get; set; } = force;
}

public sealed class UnlinkGooglePlayAccountRequest : AuthenticatedKorvaneRequest;

public sealed class UnlinkGameCenterAccountRequest : AuthenticatedKorvaneRequest;

public sealed class LinkAccountRequest : AuthenticatedKorvaneRequest
{
    public string? CustomID { get; set; }
    public bool Force { get; set; }
}

public sealed class UnlinkAccountRequest : AuthenticatedKorvaneRequest
{
    public string? AccountType { get; set; }
}

public sealed class SetUsernameRequest : AuthenticatedKorvaneRequest
{
    /// <summary>A code of the leaderboards' word lists.</summary>
    public ushort Username { get; set; }
}

public sealed class MigrateUserResponse : KorvaneResponse
{
    public int MigrationLevel { get; set; }
}

public sealed class TrackTutorialStepRequest : AuthenticatedKorvaneRequest
{
    public int StepNumber { get; set; }
    public string? StepName { get; set; }
}
