namespace Swoonly.Game;

/// <summary>Lets her blink in a way that suits her face.</summary>
public sealed class SpineBlinkController : Component
{
    internal const int EXPRESSION_TRACK = 4;
    const float BLINK_INTERVAL_MIN = 3;
    const float BLINK_INTERVAL_MAX = 4;

    Track? _lastExpression;

    /// <summary>Who laughs with closed eyes has no entry.</summary>
    public sealed class AnimationMapEntry : ISceneRecord
    {
        public string ExpressionName { get; set; } = "";
        public string BlinkName { get; set; } = "";
    }

    public int BlinkTrack { get; set; } = 5;
    public float BlinkSpeed { get; set; } = 1;
    public string BlinkAnimationPrefix { get; set; } = "";
    public AnimationMapEntry[] AnimationMap { get; set; } = [];

    Figure? Figure => Object.Get<Figure>();

    /// <summary>The face that she makes now.</summary>
    internal static string? FaceOf(Figure? figure) => figure?.On(EXPRESSION_TRACK)?.Name is { } name ? name[(name.LastIndexOf('/') + 1)..] : null;

    protected override void OnEnabled() => Run(Blinking());

    protected override void OnFrame()
    {
        var expression = Figure?.On(EXPRESSION_TRACK);
        if (expression == _lastExpression) return;
        _lastExpression = expression;
        if (Blink == null) Figure?.Stop(BlinkTrack);
    }

    IEnumerator Blinking()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Range(BLINK_INTERVAL_MIN, BLINK_INTERVAL_MAX));
            if (Blink is { } blink) Figure!.Play(BlinkTrack, blink).Speed = BlinkSpeed;
        }
    }

    string? Blink => FaceOf(Figure) is { } face && Array.Find(AnimationMap, e => e.ExpressionName == face) is { } entry ? BlinkAnimationPrefix + entry.BlinkName : null;
}
