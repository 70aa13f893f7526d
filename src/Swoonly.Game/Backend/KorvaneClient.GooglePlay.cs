namespace Swoonly.Game;

using static KorvaneResponseError;

public static partial class KorvaneClient
{
    public const string DEFAULT_AUTH_METHOD = "DO-NOT-BACKUP_default_auth_method";
    public const string AUTH_METHOD_DEVICE = "device_id";
    public const string AUTH_METHOD_GOOGLE = "google_play";
    public const string AUTH_METHOD_GAMECENTER = "game_center";
    public const string AUTH_METHOD_KEYCHAIN = "apple_keychain";
    public const string ANDROID_AUTH_METHOD_DEFAULT = AUTH_METHOD_DEVICE;
    public const string IDENTIFICATION_UNAVAILABLE = "Unavailable Player Identification";

    static IGooglePlayWrapper googlePlay = new GooglePlayWrapper();

    public static bool LinkedToGooglePlay() => PlayerPrefs.GetString(DEFAULT_AUTH_METHOD, ANDROID_AUTH_METHOD_DEFAULT, ignorePes: true) == AUTH_METHOD_GOOGLE;

    /// <summary>Signs in to the games service alone.</summary>
    public static void AuthenticateWithGooglePlay(Action? onSuccess, Action? onFail, bool canPromptAlways) =>
        googlePlay.Authenticate(success => (success ? onSuccess : onFail)?.Invoke(), canPromptAlways);

    /// <param name="force">Takes the games service's player away from another account.</param>
    /// <param name="onSuccess">Linked, now or before.</param>
    /// <param name="onFail">Gets the account that holds the player already, if that is the reason.</param>
    public static void LinkGooglePlay(bool force, Action? onSuccess, Action<KorvaneError, string>? onFail)
    {
        if (LinkedToGooglePlay())
        {
            Log.Info("Linker: Account already linked");
            onSuccess?.Invoke();
            return;
        }
        googlePlay.Authenticate(success =>
        {
            if (!success)
            {
                onFail?.Invoke(KorvaneError.NotAuthenticated, "");
                return;
            }
            LinkGooglePlay(new(googlePlay.GetAuthToken(), force), reply =>
            {
                if (reply.Succeeded)
                {
                    Log.Info("Linker: Success");
                    SetAuthMethod(AUTH_METHOD_GOOGLE);
                    onSuccess?.Invoke();
                    return;
                }
                Log.Info($"Linker: Failure {reply.Error!.ErrorType}");
                onFail?.Invoke(reply.Error.ErrorType, reply.Data?.GetValueOrDefault("PlayerId") ?? "");
            });
        }, canPromptAlways: true);
    }

    public static void LinkGooglePlay(LinkGooglePlayAccountRequest request, Action<KorvaneDataResponse>? callback) =>
        Ask("client/LinkGooglePlayAccount", request, callback);

    /// <summary>An account that began with the games service has no other key, so it gets this device first.</summary>
    public static void UnlinkGooglePlay(Action<bool>? onComplete)
    {
        googlePlay.SignOut();
        LinkToAndroidDevice(force: false, Unlink, _ => Unlink());

        void Unlink() => UnlinkGooglePlay(new UnlinkGooglePlayAccountRequest(), reply =>
        {
            if (reply.Succeeded) SetAuthMethod(AUTH_METHOD_DEVICE);
            onComplete?.Invoke(reply.Succeeded);
        });
    }

    public static void UnlinkGooglePlay(UnlinkGooglePlayAccountRequest request, Action<KorvaneResponse>? callback) =>
        Ask("client/UnlinkGooglePlayAccount", request, callback);

    public static void LinkToAndroidDevice(bool force, Action? onSuccess, Action<KorvaneError>? onFail) => LinkAndroidDevice(new(Device.Id, force), reply =>
    {
        if (reply.Succeeded) onSuccess?.Invoke();
        else onFail?.Invoke(reply.Error!.ErrorType);
    });

    public static void LinkAndroidDevice(LinkAndroidDeviceRequest request, Action<KorvaneResponse>? callback) => Ask("client/LinkAndroidDevice", request, callback);

    static void OnGooglePlayAuthCallback(bool authSuccess)
    {
        if (!authSuccess)
        {
            Log.Info("KorvaneLogin: No google play support, so using unique device identifier.");
            FallbackLoginWithAndroid();
            return;
        }
        if (LinkedToGooglePlay())
        {
            Log.Info("KorvaneLogin: Google play is the default login, skipped device id check.");
            LoginWithGooglePlay(new() { CreateAccount = true, Token = googlePlay.GetAuthToken() }, OnLogin);
        }
        else
        {
            Log.Info("KorvaneLogin: Google play available.  Trying device identifier first.");
            LoginWithDevice(createAccount: false, OnDeviceTried);
        }
        GameState.currentState?.InitAchievements();
    }

    static void OnDeviceTried(LoginResponse device)
    {
        if (!device.HasAccount)
        {
            Log.Info("KorvaneLogin: Device identifier didn't exist, making account with google play games.");
            LoginWithGooglePlay(new() { CreateAccount = true, Token = googlePlay.GetAuthToken() }, made =>
            {
                if (made.Succeeded) SetAuthMethod(AUTH_METHOD_GOOGLE);
                OnLogin(made);
            });
            return;
        }
        Log.Info("KorvaneLogin: User had existing account using device identifier.  Attempting to link accounts.");
        LinkGooglePlay(new(googlePlay.GetAuthToken(), force: true), link =>
        {
            if (link.Succeeded)
            {
                SetAuthMethod(AUTH_METHOD_GOOGLE);
                Log.Info("KorvaneLogin: Accounts linked successfully.");
                GameState.currentState?.QueueSave();
            }
            else
            {
                Log.Info($"KorvaneLogin: Account link failed. {link.Error!.ErrorType}");
            }
            OnLogin(device);
        });
    }

    static void SetAuthMethod(string method) => PlayerPrefs.SetString(DEFAULT_AUTH_METHOD, method, ignorePes: true);

    internal static void ForgetAuthMethod() => PlayerPrefs.DeleteKey(DEFAULT_AUTH_METHOD, ignorePes: true);
}
