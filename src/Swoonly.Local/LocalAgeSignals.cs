using System.Text.Json;

namespace Swoonly.Local;

/// <summary>Stands in for the app store's age signals: nobody has shared an age.</summary>
public sealed class LocalAgeSignals : IAgeSignals
{
    AgeSignalsResultData answer = new() { ageSignalsStatus = AgeSignalsStatusType.NOT_SHARED };

    public void SetTestResponse(AgeSignalsResultData response) => answer = response;

    public void RequestAgeSignals(Action<string> onSuccess, Action<int, string> onError) => App.Post(() => onSuccess(JsonSerializer.Serialize(answer)));
}
