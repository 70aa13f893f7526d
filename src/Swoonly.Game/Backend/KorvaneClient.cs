namespace Swoonly.Game;

using static KorvaneResponseError;

/// <summary>
/// The game's only way to its backend. Every call answers through one callback on the game thread, and always: without a login or
/// a connection it answers at once, with an error. A call that was refused for its token is answered after the next login.
/// </summary>
public static partial class KorvaneClient
{
    public delegate void AuthTokenEvent(string token);

    static string authToken = "";

    /// <summary>Raised at every setting.</summary>
    public static event AuthTokenEvent OnAuthTokenChanged { add => ListenerList.Add(ref authTokenChanged, value); remove => ListenerList.Remove(ref authTokenChanged, value); }
    static AuthTokenEvent? authTokenChanged;

    /// <summary>Where the backend is, with a "/" at its end. Empty: there is none, and the game plays without.</summary>
    public static string BaseUrl { get; set; } = "";

    /// <summary>Only the developer panel switches it off.</summary>
    public static bool Online { get; set; } = true;

    /// <summary>The backend keeps save slots that the game may write to.</summary>
    public static bool UsingKorvane { get; set; }

    /// <summary>The last answer to a login; null before the first.</summary>
    public static ReactiveProperty<LoginResponse?> OnKorvaneLogin { get; private set; } = new();

    /// <summary>A login has found an account.</summary>
    public static ReactiveProperty<bool> AllowGameLoad { get; private set; } = new();
    public static ReactiveProperty<bool> InMaintenance { get; private set; } = new();

    public static bool LoggedIn { get; private set; }
    public static ulong KorvaneId { get; private set; }
    public static bool PendingDeletion { get; private set; }
    public static DateTime CreationDate { get; private set; }
    public static DateTime LoginTime { get; private set; }

    /// <summary>The account's cloud save; 0 until it was fetched.</summary>
    public static ulong SessionId { get; private set; }

    /// <summary>The login's secret. It never reaches a log.</summary>
    public static string AuthToken
    {
        get => authToken;
        private set
        {
            authToken = value;
            ListenerList.Living(ref authTokenChanged)?.Invoke(value);
        }
    }

    internal static void StartRun()
    {
        BaseUrl = authToken = "";
        Online = true;
        authTokenChanged = null;
        (OnKorvaneLogin, AllowGameLoad, InMaintenance) = (new(), new(), new());
        UsingKorvane = LoggedIn = PendingDeletion = korvaneInitialized = false;
        KorvaneId = lastAccount = SessionId = 0;
        (CreationDate, LoginTime, lastSignInAttempt) = (default, new DateTime(2000, 1, 1, 0, 0, 0, DateTimeKind.Utc), default);
        queuedCalls.Clear();
        googlePlay = new GooglePlayWrapper();
        GooglePlayWrapper.Platform = null;
    }

    static T Failed<T>(KorvaneError error) where T : KorvaneResponse, new() => new() { Error = new(error) };
}
