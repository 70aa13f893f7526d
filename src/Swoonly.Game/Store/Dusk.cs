namespace Swoonly.Game;

/// <summary>Lies where the question what it costs has darkened the screen. Thanks and prizes darken it again some frames later, and in between it would flash.</summary>
public sealed class Dusk : Component
{
    /// <summary>Seconds until it is light, when nobody says thanks.</summary>
    const float Duration = 0.4f;

    /// <summary>A slow computer draws nothing for a while, and the player has seen no part of that.</summary>
    const float LongestStep = 0.05f;

    protected override void OnEnabled() => Object.Get<Group>()!.Alpha = 1;

    protected override void OnLateFrame()
    {
        var veil = Object.Get<Group>()!;
        veil.Alpha = Math.Max(0, veil.Alpha - Math.Min(Time.RealDelta, LongestStep) / Duration);
        if (veil.Alpha == 0 || Popup.IsAnyOpen) Object.Active = false;
    }
}
