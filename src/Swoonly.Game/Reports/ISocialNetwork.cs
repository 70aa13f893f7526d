namespace Swoonly.Game;

/// <summary>The social network that counts what its members play.</summary>
public interface ISocialNetwork
{
    bool IsInitialized { get; }

    /// <param name="done">Called on a later frame.</param>
    void Initialize(Action done);

    void ActivateApp();
    void Report(string name, float? value, Dictionary<string, object>? parameters);
    void ReportPurchase(float revenue, string currency, Dictionary<string, object>? parameters);
    void SetTracking(bool isAllowed);
}
