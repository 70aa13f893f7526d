namespace Swoonly.Game;

public enum AgeVerificationResult { Error, Allowed, Blocked, RequiresPlayStoreVerification, Processing }

/// <summary>Answers that can be asked for instead of the store's, one check at a time.</summary>
public enum AgeVerificationTestMode { None, NotShared, VerificationRequired, SharedMinor, SharedAdult, Faulted, FaultedPlayServicesOutdated }

public interface IAgeVerificationService
{
    Task<AgeVerificationResult> IsAgeVerifiedAsync(AgeVerificationTestMode testMode);
}

public static class AgeVerificationFactory
{
    public static IAgeVerificationService CreateService() => new AgeVerificationServiceAndroid();
}

/// <summary>Lets everybody in.</summary>
public sealed class AgeVerificationServiceDefault : IAgeVerificationService
{
    public Task<AgeVerificationResult> IsAgeVerifiedAsync(AgeVerificationTestMode testMode) => Task.FromResult(AgeVerificationResult.Allowed);
}

/// <summary>Keeps out whom the app store knows to be a child.</summary>
public sealed class AgeVerificationServiceAndroid : IAgeVerificationService
{
    const int OldestChild = 12;

    static readonly Dictionary<AgeVerificationTestMode, AgeSignalsResultData> TestResponses = new()
    {
        [AgeVerificationTestMode.NotShared] = new() { ageSignalsStatus = AgeSignalsStatusType.NOT_SHARED },
        [AgeVerificationTestMode.VerificationRequired] = new() { ageSignalsStatus = AgeSignalsStatusType.VERIFICATION_REQUIRED },
        [AgeVerificationTestMode.SharedMinor] = new() { ageSignalsStatus = AgeSignalsStatusType.SHARED, ageLower = 0, ageUpper = 12 },
        [AgeVerificationTestMode.SharedAdult] = new() { ageSignalsStatus = AgeSignalsStatusType.SHARED, ageLower = 18 },
    };

    public Task<AgeVerificationResult> IsAgeVerifiedAsync(AgeVerificationTestMode testMode)
    {
        var answer = new TaskCompletionSource<AgeVerificationResult>();
        if (testMode == AgeVerificationTestMode.FaultedPlayServicesOutdated)
        {
            Log.Info("[AGEVERIFICATION][QA] Simulating a PLAY_SERVICES_VERSION_OUTDATED age signals error");
            answer.SetException(new AgeSignalsVerificationException(AgeSignalsErrorCode.PLAY_SERVICES_VERSION_OUTDATED, "[AGEVERIFICATION][QA] Simulated Play Services version outdated error"));
        }
        else if (testMode == AgeVerificationTestMode.Faulted)
        {
            Log.Info("[AGEVERIFICATION][QA] Simulating a faulted age signals call");
            answer.SetException(new InvalidOperationException("[AGEVERIFICATION][QA] Simulated age signals fault"));
        }
        else PlayAgeSignalsWrapper.Request(Judge, Fail, TestResponses.TryGetValue(testMode, out var response) ? response : null);
        return answer.Task;

        void Judge(AgeSignalsResultData signals)
        {
            var result = signals switch
            {
                { RequiresVerification: true } => AgeVerificationResult.RequiresPlayStoreVerification,
                { IsShared: true, ageLower: >= 0 and <= OldestChild } => AgeVerificationResult.Blocked,
                _ => AgeVerificationResult.Allowed,
            };
            Log.Info($"[AGEVERIFICATION] ageSignalsStatus: {signals.ageSignalsStatus}, ageLower: {signals.ageLower} -> {result}");
            answer.TrySetResult(result);
        }

        void Fail(AgeSignalsError error)
        {
            Log.Error($"[AGEVERIFICATION] Android Service error callback: {error.message} (Code: {error.errorCode})");
            answer.TrySetException(new AgeSignalsVerificationException(error.errorCode, $"Age signals verification failed: {error.message}"));
        }
    }
}
