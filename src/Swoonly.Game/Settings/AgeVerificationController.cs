namespace Swoonly.Game;

/// <summary>
/// The age check in front of everything. Only a child that the app store knows is kept out; an unclear answer lets the player in. Who
/// was let in is not asked again in this run.
/// </summary>
public sealed class AgeVerificationController : Component
{
    const string StatusKey = "CurrentAgeVerificationStatus";
    const string TestModeKey = "Debug_AgeTestMode";

    public static AgeVerificationResult Status { get; private set; } = AgeVerificationResult.Processing;
    public static bool HasVerifiedAge { get; private set; }

    /// <summary>The backend has heard of the outcome.</summary>
    public static bool HasLoggedAnalytic { get; set; }
    public static AgeSignalsErrorCode? LastErrorCode { get; private set; }

    public SceneObject? _background { get; set; }
    public SceneObject? _loadingIndicator { get; set; }
    public SceneObject? _ageVerificationFailedNotification { get; set; }
    public SceneObject? _playStoreVerificationNotification { get; set; }
    public Button? _openPlayStoreBtn { get; set; }

    internal static void StartRun()
    {
        Status = AgeVerificationResult.Processing;
        HasVerifiedAge = HasLoggedAnalytic = false;
        LastErrorCode = null;
        PlayAgeSignalsWrapper.Platform = null;
    }

    public IEnumerator VerifyAge()
    {
        if (HasVerifiedAge)
        {
            Status = AgeVerificationResult.Allowed;
            PersistCurrentStatus();
            _background?.Active = false;
            yield break;
        }
        var testMode = CheckAndCleanQAFlags();
        _background?.Active = true;
        yield return ExecuteAgeCheck(testMode);
        PersistCurrentStatus();
        if (Status == AgeVerificationResult.Blocked)
        {
            Log.Info("[AGEVERIFICATION] Minor User Blocked");
            ShowAgeBlockNotification();
            yield break;
        }
        if (Status == AgeVerificationResult.RequiresPlayStoreVerification) Log.Info("[AGEVERIFICATION] Age verification required - allowing player through for now");
        HasVerifiedAge = true;
        _background?.Active = false;
    }

    public IEnumerator ExecuteAgeCheck(AgeVerificationTestMode testMode)
    {
        Status = AgeVerificationResult.Processing;
        LastErrorCode = null;
        _loadingIndicator?.Active = true;
        var check = AgeVerificationFactory.CreateService().IsAgeVerifiedAsync(testMode);
        yield return check;
        _loadingIndicator?.Active = false;
        if (check.Exception is not { } failure)
        {
            Status = check.Result;
            yield break;
        }
        var reason = failure.InnerExceptions[0];
        Log.Warning($"[AGEVERIFICATION] {reason.Message}");
        LastErrorCode = (reason as AgeSignalsVerificationException)?.ErrorCode;
        Status = AgeVerificationResult.Error;
    }

    /// <summary>The last check's outcome, for testers.</summary>
    internal static string StatusText =>
        Preferences.Machine.Has(StatusKey) && (AgeVerificationResult)Preferences.Machine.GetInt(StatusKey) is var last ? $"{last} ({(int)last})" : "Allowed (No Signal)";

    /// <summary>The next start plays this outcome.</summary>
    internal static void TestNext(AgeVerificationTestMode mode)
    {
        Preferences.Machine.Set(TestModeKey, (int)mode);
        Preferences.Machine.Save();
        Log.Info($"[AGEVERIFICATION] Active Test Mode updated to: {mode} (Int Value: {(int)mode})");
    }

    public static void PersistCurrentStatus()
    {
        Preferences.Machine.Set(StatusKey, (int)Status);
        Preferences.Machine.Save();
    }

    /// <summary>A test mode holds for one check.</summary>
    public static AgeVerificationTestMode CheckAndCleanQAFlags()
    {
        if (!Preferences.Machine.Has(TestModeKey)) return AgeVerificationTestMode.None;
        var mode = (AgeVerificationTestMode)Preferences.Machine.GetInt(TestModeKey);
        Preferences.Machine.Delete(TestModeKey);
        Preferences.Machine.Save();
        Log.Info($"[AGEVERIFICATION][QA] Active QA Test Mode: {mode}");
        return mode;
    }

    public void ShowAgeBlockNotification() => _ageVerificationFailedNotification?.Active = true;
    public void ShowPlayStoreVerificationNotification() => _playStoreVerificationNotification?.Active = true;
    public void OnOpenPlayStoreButtonPressed() => LegalPages.Open("age.html");
    public void OnQuitGameButtonPressed() => App.Quit();
}
