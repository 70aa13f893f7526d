namespace Swoonly.Game;

/// <summary>Reports belong to a login: without its token there is nobody to report to.</summary>
public static partial class AnalyticsManager
{
    static string? token;

    public static bool IsInitialized => token != null;

    public static void Initialize(string authToken)
    {
        if (IsInitialized) throw new InvalidOperationException("Already initialized");
        token = authToken;
    }

    public static void SetAuthToken(string authToken)
    {
        if (IsInitialized) token = authToken;
    }

    public static void DestroyInstance()
    {
        if (!IsInitialized) throw new InvalidOperationException("Not initialized");
        SaveState();
        token = null;
    }

    internal static void StartLogin() => token = null;
}
