namespace Swoonly.Game;

/// <summary>How a bubble comes into a chat: the others make room, and it springs out of its tail.</summary>
public sealed class BubbleArrival : Component
{
    const float Duration = 0.34f;
    const float FirstSize = 0.5f;

    /// <summary>The others have made room before the bubble has grown into it.</summary>
    const float RoomFirst = 2;

    float time = Duration;
    float height;
    float firstHeight;
    Vector2 rest;
    Vector2 way;

    /// <param name="from">Where it starts, measured from its place.</param>
    /// <param name="room">The height that something before it has left.</param>
    public void Begin(Vector2 from, float room = 0)
    {
        if (Object.Find("Background") is not { } bubble) return;
        // A chat that doesn't fill its page has room for it: nobody moves.
        if (Object.Parent is { Parent: { } page } chat && chat.PreferredSize.Y <= page.Height) room = Object.Height;
        (time, height, firstHeight, rest, way) = (0, Object.Height, room, bubble.At, from);
        Move();
    }

    protected override void OnFrame()
    {
        if (time >= Duration) return;
        time = Math.Min(Duration, time + Time.RealDelta);
        Move();
    }

    void Move()
    {
        if (Object.Find("Background") is not { } bubble) return;
        var share = time / Duration;
        var there = ZestroEasings.Cubic.Out(share);
        Object.Height = float.Lerp(firstHeight, height, Math.Min(1, there * RoomFirst));
        bubble.At = rest + way * (1 - there);
        var size = FirstSize + (1 - FirstSize) * ZestroEasings.Back.Out(share);
        // Never over the one above it.
        if (Object.Height < height) size = Math.Min(size, Object.Height / height);
        // What flies has its size already.
        bubble.Scale = new(way == Vector2.Zero ? size : 1);
    }
}
