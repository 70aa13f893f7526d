namespace Swoonly.Game;

/// <summary>Lies where the question what it costs has darkened the screen. Thanks and prizes darken it again some frames later, and in between it would flash.</summary>
public sealed class Dusk : Component
{
    /// <summary>Seconds until it is light, when nobody says thanks.</summary>
    const float Duration = 0.4f;

    /// <summary>A slow computer draws nothing for a while, and the player has seen no part of that.</summary>
    const float LongestStep = 0.05f;

    float shown;

    protected override void OnEnabled()
    {
        shown = 0;
        Object.Get<Group>()!.Alpha = 1;
    }

    protected override void OnLateFrame()
    {
        shown += Math.Min(Time.RealDelta, LongestStep);
        // Slowly at first: where the thanks take longer to load, it would be half light when they come.
        Object.Get<Group>()!.Alpha = 1 - ZestroEasings.Cubic.In(Math.Min(1, shown / Duration));
        if (shown >= Duration || Popup.IsAnyOpen) Object.Active = false;
    }
}
