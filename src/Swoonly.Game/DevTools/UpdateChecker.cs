namespace Swoonly.Game;

/// <summary>Asks whether this version should be told to update. Only the developer tools start it.</summary>
public sealed class UpdateChecker : Component
{
    const string AddressKey = "velvoraEventData";

    public void DoUpdateCheck()
    {
        if (!KorvaneClient.LoggedIn) return;
        KorvaneClient.GetTitleData(new() { Keys = [AddressKey] }, reply =>
        {
            if (reply.Succeeded && reply.Data?.GetValueOrDefault(AddressKey) is { Length: > 0 } uri && IsRunning) Run(GetJsonContents(uri));
        });
    }

    public IEnumerator GetJsonContents(string uri)
    {
        var request = WebRequest.Get(uri).Send();
        yield return request;
        if (request.Error != null)
        {
            Log.Warning($"Error: {request.Error}");
            yield break;
        }
        var data = KorvaneJson.Read<BundleEventData>(request.Bytes);
        var isMeant = data.UpdateSetting > 0 && data.MinUpdateVersion <= GameState.CurrentVersion && GameState.CurrentVersion <= data.MaxUpdateVersion;
        if (isMeant) Popup.Show("Update Game");
        if (!isMeant) Log.Info("Didn't need to show update popup");
    }
}
