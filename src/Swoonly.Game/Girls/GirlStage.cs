namespace Swoonly.Game;

/// <summary>Her place on the girl screen: as large as the window's height allows, her face always in view.</summary>
public sealed class GirlStage : Component
{
    // Canvas units. Her picture's own head lies here when it is drawn at full size.
    static readonly Vector2 Head = new(540, 420);
    const float HeadX = 668;
    const float SpeechTop = 790;
    const float LowSpeechTop = 694;

    /// <summary>She stands below the bar of her affection, and her hair a little lower.</summary>
    const float Top = 324;
    const float HairTop = 340;
    const float HairToHead = 182;

    /// <summary>From there to the speech: what she fills at full size, and from where on she stands lower instead of leaving all the air below.</summary>
    const float FullRoom = 826;
    const float UsualRoom = 802;

    float height;

    protected override void OnEnabled() => Follow();
    protected override void OnFrame() => Follow();

    void Follow()
    {
        if (height == Screen.Canvas.Y) return;
        height = Screen.Canvas.Y;
        var room = height - (LowWindow.IsLow ? LowSpeechTop : SpeechTop) - Top;
        var scale = Math.Clamp(room / FullRoom, 0.56f, 1.12f);
        var headY = HairTop + HairToHead * scale + Math.Max(0, room - UsualRoom) / 5;
        Object.Scale = new(scale);
        Object.At = new(HeadX - Head.X * scale, Head.Y * scale - headY);
    }
}
