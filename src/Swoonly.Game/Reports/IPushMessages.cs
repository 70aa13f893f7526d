namespace Swoonly.Game;

/// <summary>The service that brings messages to the device while the game is closed.</summary>
public interface IPushMessages
{
    /// <param name="done">Hears on a later frame why it can't be used, or null when it can.</param>
    void Start(Action<string?> done);

    /// <param name="onToken">Gets the device's address at the service, on any thread.</param>
    void Register(Action<string> onToken);

    void SetUserProperty(string name, string value);
    void Report(string name, Dictionary<string, object> parameters);
}
