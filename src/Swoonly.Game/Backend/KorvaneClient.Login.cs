namespace Swoonly.Game;

/// <summary>
/// Logging in asks the player nothing: the phone platform's games service names the player where there is one, and the device id
/// everywhere else.
/// </summary>
public static partial class KorvaneClient
{
    static readonly TimeSpan BetweenSignIns = TimeSpan.FromMinutes(5);

    /// <summary>A login is under way or has found an account.</summary>
    static bool korvaneInitialized;
    static DateTime lastSignInAttempt;

    /// <summary>An answer is still to come. A second failure in a row is not announced: who waits looks here.</summary>
    internal static bool IsLoggingIn => korvaneInitialized && !LoggedIn;

    /// <summary>Survives failed logins, which set <see cref="KorvaneId"/> to 0.</summary>
    static ulong lastAccount;

    public static void LoginWithCustomId(LoginWithCustomIDRequest request, Action<LoginResponse>? callback) => Login("login/LoginWithCustomId", request, callback);
    public static void LoginWithEpic(LoginWithEpicRequest request, Action<LoginResponse>? callback) => Login("login/LoginWithEpic", request, callback);
    public static void LoginWithSteam(LoginWithSteamRequest request, Action<LoginResponse>? callback) => Login("login/LoginWithSteam", request, callback);
    public static void LoginWithAndroid(LoginWithAndroidRequest request, Action<LoginResponse>? callback) => Login("login/LoginWithAndroid", request, callback);
    public static void LoginWithGooglePlay(LoginWithGooglePlayRequest request, Action<LoginResponse>? callback) => Login("login/LoginWithGooglePlay", request, callback);
    public static void LoginWithIos(LoginWithIosRequest request, Action<LoginResponse>? callback) => Login("login/LoginWithIos", request, callback);
    public static void LoginWithGameCenter(LoginWithGameCenterRequest request, Action<LoginResponse>? callback) => Login("login/LoginWithGameCenter", request, callback);
    public static void LoginWithJadeport(LoginWithCustomIDRequest request, Action<LoginResponse>? callback) => Login("login/LoginWithJadeport", request, callback);
    public static void LoginWithVelvora(LoginWithCustomIDRequest request, Action<LoginResponse>? callback) => Login("login/LoginWithVelvora", request, callback);

    /// <summary>Starts to log in, unless that happened already; at most once in five minutes, except after a login that found nobody.</summary>
    public static void SetupKorvane(bool createAccount)
    {
        if (korvaneInitialized || (Time.UtcNow - lastSignInAttempt).Duration() < BetweenSignIns) return;
        lastSignInAttempt = Time.UtcNow;
        korvaneInitialized = true;
        googlePlay.Authenticate(OnGooglePlayAuthCallback, canPromptAlways: false);
    }

    /// <summary>Brings a new token, and the news of the day.</summary>
    internal static void LogInAgain()
    {
        korvaneInitialized = false;
        SetupKorvane(true);
    }

    static void Login(string path, LoginRequest request, Action<LoginResponse>? callback)
    {
        LoginTime = Time.UtcNow;
        var (allowsPush, language) = (!Settings.NotificationsDisabled, Translations.GetLanguageId(Settings.NextLanguage));
        Post<LoginResponse>(path, Complete, reply =>
        {
            Remember(reply);
            callback?.Invoke(reply);
        });

        LoginRequest Complete()
        {
            request.VersionIdentifier = HashData.RecentGitHash[..6];
            request.DeviceInfo = DescribeDevice(allowsPush, language);
            return request;
        }
    }

    static LoginHardwareInfo? DescribeDevice(bool allowsPush, string language)
    {
        try
        {
            return new LoginHardwareInfo(allowsPush, language);
        }
        catch (Exception e)
        {
            Log.Exception(e, "[Korvane] the login goes out without a description of the device");
            return null;
        }
    }

    static void Remember(LoginResponse reply)
    {
        LoggedIn = reply.Succeeded;
        PendingDeletion = LoggedIn && reply.PendingDeletion;
        KorvaneId = LoggedIn ? reply.KorvaneId : 0;
        CreationDate = LoggedIn ? reply.CreationDate : default;
        AuthToken = LoggedIn ? reply.AuthToken ?? "" : "";
        if (KorvaneId == 0 || KorvaneId == lastAccount) return;
        if (lastAccount != 0)
        {
            SessionId = 0;
            DropQueuedCalls();
        }
        lastAccount = KorvaneId;
    }

    static void FallbackLoginWithAndroid() => LoginWithDevice(createAccount: true, OnLogin);

    /// <summary>The first start makes the device's id, which takes the disk its time.</summary>
    static void LoginWithDevice(bool createAccount, Action<LoginResponse> callback) =>
        App.Work(static () => Device.Id, id => LoginWithAndroid(new() { CreateAccount = createAccount, DeviceId = id }, callback));

    static void OnLogin(LoginResponse response)
    {
        if (response.KorvaneId == 0)
        {
            korvaneInitialized = false;
            lastSignInAttempt = default;
        }
        OnKorvaneLogin.Value = response;
        if (response.KorvaneId != 0) AllowGameLoad.Value = true;
    }
}
