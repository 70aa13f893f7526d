namespace Swoonly.Game;

/// <summary>The time where the player is, as on any phone.</summary>
public sealed class PhoneClock : Component
{
    int minute = -1;

    protected override void OnEnabled() => minute = -1;

    protected override void OnFrame()
    {
        var now = Time.Now;
        if (now.Minute == minute || Object.Get<Text>() is not { } text) return;
        minute = now.Minute;
        text.Value = now.ToString("H:mm", CultureInfo.InvariantCulture);
    }
}
