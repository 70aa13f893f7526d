namespace Swoonly.Game;

/// <summary>A chat is at least as high as what it is seen through: short ones begin at the top, and long ones show their end.</summary>
public sealed class ChatColumn : Component
{
    protected override void OnLateFrame() => Object.Height = Math.Max(Object.Parent?.Height ?? 0, Object.PreferredSize.Y);
}
