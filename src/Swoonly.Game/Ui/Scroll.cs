namespace Swoonly.Game;

/// <summary>Keeps a scroll bar's handle as small as it gets, whatever the length of the list.</summary>
public sealed class Scroll : Component
{
    protected override void OnStart()
    {
        if (Object.Get<ScrollBar>() is { } bar) bar.Value = 1;
    }

    protected override void OnLateFrame()
    {
        if (Object.Get<ScrollBar>() is { } bar) bar.HandleSize = 0;
    }
}
