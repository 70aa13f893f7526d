using System.Text.Json.Serialization;

namespace Swoonly.Game;

/// <summary>Two answers are equal when their tokens are: only a new token is news to those who follow the login.</summary>
public sealed class LoginResponse : KorvaneResponse, IEquatable<LoginResponse>
{
    /// <summary>0: there is no such account.</summary>
    public ulong KorvaneId { get; set; }

    /// <summary>This login made the account.</summary>
    public bool Created { get; set; }
    public bool PendingDeletion { get; set; }
    public string? AuthToken { get; set; }
    public DateTime CreationDate { get; set; }
    public DateTime AuthExpiration { get; set; }
    public BundleEventData? EventData { get; set; }
    public string? CatalogId { get; set; }
    public AdsConfig? AdsConfig { get; set; }

    /// <summary>Replaces the list of asset bundles that came with the program.</summary>
    public string? ManifestHash { get; set; }

    [JsonIgnore]
    public bool HasAccount => Succeeded && KorvaneId != 0;

    /// <summary>Reads the claims without checking the signature, which is the backend's business.</summary>
    /// <exception cref="FormatException">The token has no readable middle part.</exception>
    /// <exception cref="System.Text.Json.JsonException">The claims are no JSON.</exception>
    public AuthTokenData GetAuthTokenData()
    {
        if ((AuthToken ?? "").Split('.') is not [_, var claims, ..]) throw new FormatException("the token has no claims");
        var padded = claims.PadRight((claims.Length + 3) / 4 * 4, '=');
        return KorvaneJson.Read<AuthTokenData>(Convert.FromBase64String(padded));
    }

    public bool Equals(LoginResponse? other) => other != null && (AuthToken ?? "") == (other.AuthToken ?? "");
    public override bool Equals(object? obj) => Equals(obj as LoginResponse);
    public override int GetHashCode() => (AuthToken ?? "").GetHashCode(StringComparison.Ordinal);

    public sealed class AuthTokenData
    {
        public string? ID { get; set; }
        public int exp { get; set; }
        public UserFlags flags { get; set; }

        /// <summary>The code of the player's name on the leaderboards.</summary>
        [JsonIgnore]
        public ushort Username => (ushort)((uint)flags >> 16);
    }
}

[Flags]
public enum UserFlags : uint
{
    None = 0, PlayfabMask = 0xFF, PendingDeletion = 0x100, TestTimeTraveler = 0x400, TestTitledata = 0x800, BetaUser = 0x2000, Banned = 0x4000, ShortExpiration = 0x8000,
    UsernameMask = 0xFFFF0000,
}
