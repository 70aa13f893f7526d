using System.Text.Json.Serialization;

namespace Swoonly.Game;

/// <summary>What every request made after a login begins with.</summary>
public class AuthenticatedKorvaneRequest
{
    /// <summary>0 names nobody: the token says whose request it is.</summary>
    [JsonPropertyOrder(-1)]
    public ulong KorvaneId { get; set; }
}

/// <summary>What every reply begins with.</summary>
public class KorvaneResponse
{
    /// <summary>Null, or the code <see cref="KorvaneResponseError.KorvaneError.NoError"/>, on success.</summary>
    [JsonPropertyOrder(-1)]
    public KorvaneResponseError? Error { get; set; }

    [JsonIgnore]
    public bool Succeeded => Error is null or { ErrorType: KorvaneResponseError.KorvaneError.NoError };
}

public class KorvaneDataResponse : KorvaneResponse
{
    public Dictionary<string, string>? Data { get; set; }
}
