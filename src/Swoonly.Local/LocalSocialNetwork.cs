namespace Swoonly.Local;

/// <summary>A network without members: what the game reports ends in its own log.</summary>
public sealed class LocalSocialNetwork : ISocialNetwork
{
    public bool IsInitialized { get; private set; }

    public void Initialize(Action done) => App.Post(() =>
    {
        IsInitialized = true;
        done();
    });

    public void ActivateApp() { }
    public void Report(string name, float? value, Dictionary<string, object>? parameters) { }
    public void ReportPurchase(float revenue, string currency, Dictionary<string, object>? parameters) { }
    public void SetTracking(bool isAllowed) { }
}
