namespace Swoonly.Game;

/// <summary>A chat is at least as high as what it is seen through: short ones begin at the top, and long ones show their end.</summary>
public sealed class ChatColumn : Component
{
    protected override void OnLateFrame()
    {
        var page = Object.Parent?.Height ?? 0;
        var height = Math.Max(page, Object.PreferredSize.Y);
        // Whoever has read back so far that the last words are out of sight keeps the lines that he reads.
        if (Object.At.Y < -page / 2) Object.At -= new Vector2(0, height - Object.Height);
        Object.Height = height;
    }
}
