namespace Swoonly.Game;

/// <summary>The connection to the backend.</summary>
public static partial class KorvaneClient
{
    /// <summary>The current login; null before the first one.</summary>
    public static ReactiveProperty<LoginResponse?> OnKorvaneLogin { get; } = new();
    public static bool IsLoggedIn => OnKorvaneLogin.Value != null;

    internal static void StartRun()
    {
        OnKorvaneLogin.RemoveAllListeners();
        OnKorvaneLogin.Force(null);
    }

    public static void SetupKorvane(bool retry) { }
}

/// <summary>The answer to a login.</summary>
public sealed partial class LoginResponse
{
    public string? ManifestHash { get; set; }
}
