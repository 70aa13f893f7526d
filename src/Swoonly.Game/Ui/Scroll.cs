namespace Swoonly.Game;

/// <summary>Keeps a scroll bar's handle as small as it gets, whatever the length of the list.</summary>
public sealed class Scroll : Component
{
    protected override void OnStart() => Object.Get<ScrollBar>()?.Value = 1;

    protected override void OnLateFrame() => Object.Get<ScrollBar>()?.HandleSize = 0;
}
