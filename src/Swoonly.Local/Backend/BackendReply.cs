namespace Swoonly.Local;

/// <summary>A status and a JSON text; empty for failures of the transport.</summary>
public sealed record BackendReply(int Status, byte[] Text)
{
    public BackendReply(int status) : this(status, []) { }
    public BackendReply(int status, KorvaneResponse record) : this(status, KorvaneJson.Write(record)) { }
}
