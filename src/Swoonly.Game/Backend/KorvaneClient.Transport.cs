using System.Text.Json;

namespace Swoonly.Game;

using static KorvaneResponseError;

public static partial class KorvaneClient
{
    /// <summary>Calls refused for their token, until the next login.</summary>
    static readonly List<(Action Send, Action GiveUp)> queuedCalls = [];

    /// <summary>Somebody waits for a new login.</summary>
    internal static bool HoldsCalls => queuedCalls.Count > 0;

    static bool IsReachable => Online && BaseUrl.Length > 0;

    static void Post<T>(string path, object body, Action<T>? callback) where T : KorvaneResponse, new() => Post(path, () => body, callback);

    /// <param name="path">Of the operation.</param>
    /// <param name="body">Is put together beside the game thread.</param>
    /// <param name="callback">Gets the answer.</param>
    static void Post<T>(string path, Func<object> body, Action<T>? callback) where T : KorvaneResponse, new()
    {
        if (IsReachable) App.Work(() => KorvaneJson.Write(body()), bytes => Post(path, bytes, callback));
        else callback?.Invoke(Failed<T>(KorvaneError.ServiceUnavailable));
    }

    static void Post<T>(string path, byte[] body, Action<T>? callback) where T : KorvaneResponse, new()
    {
        var token = AuthToken;
        WebRequest.Post(BaseUrl + path, body, "application/json").Header("X-Authorization", token).Send(reply =>
        {
            if (reply.Error == null) Receive(reply.Bytes, callback);
            else Refuse(path, body, token, reply, callback);
        });
    }

    static void Receive<T>(byte[] text, Action<T>? callback) where T : KorvaneResponse, new()
    {
        if (text.Length == 0)
        {
            callback?.Invoke(Failed<T>(KorvaneError.UnknownError));
            return;
        }
        App.Work(() => TryDeserializeObject<T>(text), result =>
        {
            InMaintenance.Value = result.Error?.ErrorType == KorvaneError.InMaintenance;
            callback?.Invoke(InMaintenance.Value ? Failed<T>(KorvaneError.InMaintenance) : result);
        });
    }

    static void Refuse<T>(string path, byte[] body, string token, WebRequest reply, Action<T>? callback) where T : KorvaneResponse, new()
    {
        var isLogin = path.Contains("Login", StringComparison.Ordinal);
        if (reply.Status == 401 && !isLogin)
        {
            // Nothing is wrong: a session ends after a day, and the game may stay open for weeks.
            if (LoggedIn && token != AuthToken) Post(path, body, callback);
            else SendAfterLogin(() => Post(path, body, callback), () => callback?.Invoke(Failed<T>(KorvaneError.NotAuthenticated)));
            return;
        }
        // Bodies hold saves, addresses and credentials: their length is all that a log may know.
        Log.Error($"[Korvane] Error while sending Korvane data: [{path}, HTTP {reply.Status}, {body.Length} bytes sent]");
        KorvaneIntegration.LastError = $"HTTP {reply.Status}";
        callback?.Invoke(Failed<T>(isLogin ? KorvaneError.ServiceUnavailable : KorvaneError.UnknownError));
    }

    /// <param name="send">Sends the request with the new token.</param>
    /// <param name="giveUp">Another account has logged in instead.</param>
    static void SendAfterLogin(Action send, Action giveUp)
    {
        Log.Info("Lost authentication - trying to login and then attempting to call PostAsync again.");
        if (queuedCalls.Count == 0) OnKorvaneLogin.AddLateListener(OnRelogin);
        queuedCalls.Add((send, giveUp));
        LogInAgain();
    }

    static void OnRelogin(LoginResponse? response)
    {
        if (response is not { Succeeded: true }) return;
        OnKorvaneLogin.RemoveLateListener(OnRelogin);
        foreach (var (send, _) in TakeQueuedCalls()) send();
    }

    /// <summary>Another account logged in: what was meant for the former one must not reach it.</summary>
    static void DropQueuedCalls()
    {
        OnKorvaneLogin.RemoveLateListener(OnRelogin);
        foreach (var (_, giveUp) in TakeQueuedCalls()) giveUp();
    }

    static (Action Send, Action GiveUp)[] TakeQueuedCalls()
    {
        var taken = queuedCalls.ToArray();
        queuedCalls.Clear();
        return taken;
    }

    static T TryDeserializeObject<T>(byte[] text) where T : KorvaneResponse, new()
    {
        try
        {
            return KorvaneJson.Read<T>(text);
        }
        catch (JsonException)
        {
            Utilities.SendAnalytic(Utilities.AnalyticType.Exception, $"Failed parsing json.  Type: {typeof(T).FullName} data: {text.Length} bytes");
            return Failed<T>(KorvaneError.UnknownError);
        }
    }
}
