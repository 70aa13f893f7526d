namespace Swoonly.Game;

[Flags]
public enum CombinedUserDataFlags { None = 0, ProcessLinkedAccounts = 1 }

public sealed class GetTitleDataRequest : AuthenticatedKorvaneRequest
{
    public List<string>? Keys { get; set; }
}

public sealed class GetTitleDataResponse : KorvaneDataResponse;

public sealed class GetUserDataRequest : AuthenticatedKorvaneRequest
{
    public List<string>? Keys { get; set; }
}

public sealed class GetUserDataResponse : KorvaneDataResponse;

public sealed class GetCombinedUserDataRequest : AuthenticatedKorvaneRequest
{
    public List<string>? Keys { get; set; }
    public CombinedUserDataFlags Flags { get; set; }
}

public sealed class GetCombinedUserDataResponse : KorvaneDataResponse
{
    public List<InventoryItem>? Items { get; set; }
}

public sealed class SetUserDataRequest : AuthenticatedKorvaneRequest
{
    public Dictionary<string, string?>? Data { get; set; }
    public List<string>? KeysToRemove { get; set; }
}

public sealed class SetUserDataResponse : KorvaneResponse;

public sealed class UpdateUserSessionRequest : AuthenticatedKorvaneRequest
{
    /// <summary>The whole save as text.</summary>
    public string? Session { get; set; }
    public byte SequenceID { get; set; }
    public ulong SessionID { get; set; }
}

public sealed class GetUserSessionRequest : AuthenticatedKorvaneRequest;

public sealed class GetUserSessionResponse : KorvaneResponse
{
    public string? Session { get; set; }
    public byte SequenceID { get; set; }
}

public sealed class UpdateUserSessionResponse : KorvaneResponse
{
    public byte SequenceID { get; set; }
}

public sealed class UpdateUserSessionFastResponse : KorvaneResponse
{
    public byte SequenceID { get; set; }
    public ulong SessionID { get; set; }
}

public sealed class GetDynamoUserSessionResponse : KorvaneResponse
{
    public string? Session { get; set; }
    public ulong SessionID { get; set; }
}

public sealed class GetNewestSessionIdResponse : KorvaneResponse
{
    public ulong SessionID { get; set; }
}

public sealed class MaintenanceContentResponse
{
    public Dictionary<string, Dictionary<string, string>>? CachedTitleData { get; set; }
    public Dictionary<string, CatalogItem[]>? CachedCatalog { get; set; }
}
