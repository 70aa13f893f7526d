namespace Swoonly.Local;

/// <summary>Gives the device an address to which nobody writes.</summary>
public sealed class LocalPushMessages : IPushMessages
{
    public void Start(Action<string?> done) => App.Post(() => done(null));
    public void Register(Action<string> onToken) => App.Post(() => onToken(Guid.NewGuid().ToString("N")));
    public void SetUserProperty(string name, string value) { }
    public void Report(string name, Dictionary<string, object> parameters) { }
}
