namespace Swoonly.Game;

/// <summary>What follows a login.</summary>
public sealed partial class KorvaneIntegration : Component
{
    public static AdsConfig AdsConfig { get; private set; } = new();
    public static bool IsTestDevice { get; private set; }
    public static ReactiveProperty<bool> KorvaneLoaded { get; } = new();
    public static ReactiveProperty<BundleEventData?> OnEventDataReady { get; } = new();

    internal static void StartRun()
    {
        AdsConfig = new();
        IsTestDevice = false;
        KorvaneLoaded.RemoveAllListeners();
        KorvaneLoaded.Force(false);
        OnEventDataReady.RemoveAllListeners();
        OnEventDataReady.Force(null);
    }

    public static void OnKorvaneLogin(LoginResponse? login) { }
    public static void ConsumeCachedKorvaneInventory(bool force) { }
    public static void AwardItems(KorvaneInventory.KorvaneItem[] items) { }

    /// <summary>Whether this device still holds the account's session.</summary>
    public static void VerifyIsCurrentSession(Action onSuccess) => onSuccess();
}
