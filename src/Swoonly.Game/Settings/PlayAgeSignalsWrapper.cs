using System.Text.Json;

namespace Swoonly.Game;

/// <summary>What stands below: the app store's service, or the local stand-in. Each object answers one request, on a later frame.</summary>
public interface IAgeSignals
{
    /// <summary>The answer to give instead of asking the store.</summary>
    void SetTestResponse(AgeSignalsResultData response);

    void RequestAgeSignals(Action<string> onSuccess, Action<int, string> onError);
}

/// <summary>Asks the app store about the player's age.</summary>
public static class PlayAgeSignalsWrapper
{
    /// <summary>Null: this computer has none.</summary>
    public static Func<IAgeSignals>? Platform { get; set; }

    public static void Request(Action<AgeSignalsResultData>? onSuccess, Action<AgeSignalsError>? onError, AgeSignalsResultData? testResponse = null)
    {
        if (Platform == null)
        {
            onError?.Invoke(new(AgeSignalsErrorCode.API_NOT_AVAILABLE, "there is no such service"));
            return;
        }
        try
        {
            var service = Platform();
            if (testResponse is { } response) service.SetTestResponse(response);
            service.RequestAgeSignals(Read, (code, message) => onError?.Invoke(new((AgeSignalsErrorCode)code, message)));
        }
        catch (Exception e)
        {
            onError?.Invoke(new(AgeSignalsErrorCode.INTERNAL_ERROR, $"Request failed: {e.Message}"));
        }

        void Read(string json)
        {
            AgeSignalsResultData result;
            try
            {
                result = JsonSerializer.Deserialize<AgeSignalsResultData>(json);
            }
            catch (JsonException e)
            {
                onError?.Invoke(new(AgeSignalsErrorCode.INTERNAL_ERROR, $"JSON parsing failed: {e.Message}"));
                return;
            }
            onSuccess?.Invoke(result);
        }
    }
}
