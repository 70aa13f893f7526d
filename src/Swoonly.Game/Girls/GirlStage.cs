namespace Swoonly.Game;

/// <summary>Her place on the girl screen: as large as the window's height allows, her face always in view.</summary>
public sealed class GirlStage : Component
{
    // Canvas units. Her picture's own head lies here when it is drawn at full size.
    static readonly Vector2 Head = new(540, 420);
    const float HeadX = 668;
    const float SpeechTop = 790;
    const float LowSpeechTop = 694;

    float height;

    protected override void OnEnabled() => Follow();
    protected override void OnFrame() => Follow();

    void Follow()
    {
        if (height == Screen.Canvas.Y) return;
        height = Screen.Canvas.Y;
        var room = height - (LowWindow.IsLow ? LowSpeechTop : SpeechTop) - 324;
        var scale = Math.Clamp(room / 826, 0.56f, 1.12f);
        var headY = 340 + 182 * scale + Math.Max(0, room - 802) / 5;
        Object.Scale = new(scale);
        Object.At = new(HeadX - Head.X * scale, Head.Y * scale - headY);
    }
}
