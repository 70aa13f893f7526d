namespace Swoonly.Game;

public static class PlatformDataProvider
{
    /// <summary>Players keep the accounts, catalogs and prices of the phone edition.</summary>
    public static IPlatformDataProvider Singleton { get; } = new AndroidPlatformDataProvider();

    public static string OperatingSystemFamily => Device.SystemFamily;
}
