using System.Text.Json.Serialization;

namespace Swoonly.Game;

public abstract class LoginRequest
{
    [JsonPropertyOrder(-4)]
    public bool CreateAccount { get; set; }

    [JsonPropertyOrder(-3)]
    public bool ReactivateAccount { get; set; }

    /// <summary>The first letters of the commit this program was built from.</summary>
    [JsonPropertyOrder(-2)]
    public string? VersionIdentifier { get; set; }

    [JsonPropertyOrder(-1)]
    public LoginHardwareInfo? DeviceInfo { get; set; }
}

public sealed class LoginWithCustomIDRequest : LoginRequest
{
    public string? CustomId { get; set; }
}

public sealed class LoginWithFacebookRequest : LoginRequest
{
    public string? PlayerId { get; set; }
    public string? Signature { get; set; }
}

public sealed class LoginWithEpicRequest : LoginRequest
{
    public string? EpicJwt { get; set; }
}

public sealed class LoginWithSteamRequest : LoginRequest
{
    public string? SteamAuthToken { get; set; }
    public ulong SteamId { get; set; }
}

public sealed class LoginWithAndroidRequest : LoginRequest
{
    public string? DeviceId { get; set; }
}

public sealed class LoginWithGooglePlayRequest : LoginRequest
{
    /// <summary>A code of the games service that is good for one login.</summary>
    public string? Token { get; set; }
}

public sealed class LoginWithIosRequest : LoginRequest
{
    public string? DeviceId { get; set; }
}

public sealed class LoginWithGameCenterRequest : LoginRequest
{
    public string? PlayerId { get; set; }
}
