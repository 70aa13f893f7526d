namespace Swoonly.Game;

/// <summary>The phone platform's games service, as the login needs it.</summary>
public interface IGooglePlayWrapper
{
    void Initialize();
    void Authenticate(Action<bool>? onComplete, bool canPromptAlways);
    void SignOut();
    string GetIdToken();

    /// <summary>A secret that is good for one login.</summary>
    string GetAuthToken();
}

/// <summary>What stands below: a real games service, or the local stand-in.</summary>
public interface IGamesService
{
    bool IsSignedIn { get; }

    /// <summary>Answers on a later frame, with a code for the backend; null when nobody is signed in.</summary>
    void SignIn(Action<string?> done);

    /// <summary>Answers with null when the list can't be had.</summary>
    void LoadAchievements(Action<IReadOnlyList<MobileAchievements.JsonAchievement>?> done);
    void Report(string achievement, double percentCompleted, Action<bool> done);

    /// <summary>Opens the service's own screen.</summary>
    void ShowAchievements();
}

public sealed class GooglePlayWrapper : IGooglePlayWrapper
{
    internal const string SignInAttempted = "DO-NOT-BACKUPGooglePlaySignInAttempted";

    string _authToken = "";

    /// <summary>Null: this computer has none.</summary>
    public static IGamesService? Platform { get; set; }

    public void Initialize() { }

    public void Authenticate(Action<bool>? onComplete, bool canPromptAlways)
    {
        if (Platform == null)
        {
            Finish(null);
            return;
        }
        try
        {
            Platform.SignIn(Finish);
        }
        catch (Exception e)
        {
            Log.Exception(e, "[GooglePlay] the sign-in could not be started");
            Finish(null);
        }

        void Finish(string? code)
        {
            Log.Info($"GooglePlay authentication resulted in [{(code == null ? "Canceled" : "Success")}]");
            if (!canPromptAlways && !PlayerPrefs.HasKey(SignInAttempted, ignorePes: true))
            {
                PlayerPrefs.SetInt(SignInAttempted, 1, ignorePes: true);
                PlayerPrefs.Save();
            }
            if (code == null) KorvaneClient.ForgetAuthMethod();
            _authToken = code ?? "";
            onComplete?.Invoke(code != null);
        }
    }

    public void SignOut() { }
    public string GetIdToken() => "";
    public string GetAuthToken() => _authToken;
}
