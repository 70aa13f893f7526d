namespace Swoonly.Game;

/// <summary>A way to her heart that is still locked: pressed, it says from which level on she takes it.</summary>
public sealed class LockNote : Component
{
    /// <summary>In seconds. Who presses on is not told again at once.</summary>
    const float Pause = 4;

    double told = double.NegativeInfinity;

    public Girl.LoveLevel Opens { get; set; }

    protected override void OnPointerClick(PointerEvent e)
    {
        if (Object.Find("Lock") is not { Active: true } || Time.RealSinceStart - told < Pause) return;
        told = Time.RealSinceStart;
        Utilities.PlaySound(Audio.AudioFile.Click2);
        Notifications.Answer("text_way_opens", "Unlocks at {0} Level", Opens.ToFriendlyString());
    }
}
