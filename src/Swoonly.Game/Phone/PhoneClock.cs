namespace Swoonly.Game;

/// <summary>The time where the player is, as on any phone.</summary>
public sealed class PhoneClock : Component
{
    protected override void OnStart() => Object.Get<Text>().Write(static () => Translations.ClockOf(Time.Now));
}
