namespace Swoonly.Game;

/// <summary>A tween that is an object of its own: an enumerator that a routine steps once per frame.</summary>
public abstract class AbstractTween(float duration) : IEnumerator
{
    public float Duration { get; } = duration;
    public float TimeLeft { get; protected set; } = duration;
    public Func<float, float> Easing { get; set; } = ZestroEasings.Linear;

    public object Current => Wait.EndOfFrame;

    public static float Apply(float k, float from, float to) => (1 - k) * from + k * to;

    public abstract bool MoveNext();
    public void Reset() { }
}

/// <summary>Takes scale and size from their first to their second value.</summary>
public sealed class RectTransformTween(SceneObject target, float duration) : AbstractTween(duration)
{
    public SceneObject Target { get; } = target;
    public Vector2[]? Scale { get; set; }
    public Vector2[]? SizeDelta { get; set; }

    public override bool MoveNext()
    {
        var k = Easing(1 - TimeLeft / Duration);
        if (Scale is [var fromScale, var toScale, ..]) Target.Scale = ZestroTween.Blend(k, fromScale, toScale);
        if (SizeDelta is [var fromSize, var toSize, ..]) Target.Size = ZestroTween.Blend(k, fromSize, toSize);
        TimeLeft -= Time.Delta;
        return TimeLeft > 0;
    }
}
