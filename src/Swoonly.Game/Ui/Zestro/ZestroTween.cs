namespace Swoonly.Game;

/// <summary>Routines that take one property from a value to another. Run them on a component; waiting for one chains them.</summary>
public static class ZestroTween
{
    public static IEnumerator TweenPosition(SceneObject self, float duration, Vector2 from, Vector2 to, Func<float, float> easing) =>
        Steps(duration, easing, k => self.WorldPosition = Blend(k, from, to), () => self.WorldPosition = to);

    public static IEnumerator TweenAnchorPosition(SceneObject self, float duration, Vector2 from, Vector2 to, Func<float, float> easing) =>
        Steps(duration, easing, k => self.At = Blend(k, from, to), () => self.At = to);

    public static IEnumerator TweenScale(SceneObject self, float duration, Vector2 from, Vector2 to, Func<float, float> easing) =>
        Steps(duration, easing, k => self.Scale = Blend(k, from, to), () => self.Scale = to);

    public static IEnumerator TweenSizeDelta(SceneObject self, float duration, Vector2 from, Vector2 to, Func<float, float> easing) =>
        Steps(duration, easing, k => self.Size = Blend(k, from, to), () => self.Size = to);

    /// <summary>Colours never run past their end, whatever the easing.</summary>
    public static IEnumerator TweenColor(Graphic self, float duration, Color from, Color to, Func<float, float> easing) =>
        Steps(duration, easing, k => self.Tint = Color.Mix(from, to, Math.Clamp(k, 0, 1)), () => self.Tint = to);

    /// <summary>Red, green and blue stay what they were when the routine began.</summary>
    public static IEnumerator TweenAlpha(Graphic self, float duration, float from, float to, Func<float, float> easing)
    {
        var color = self.Tint;
        var steps = Steps(duration, easing, k => self.Tint = color.WithAlpha((1 - k) * from + k * to), () => self.Tint = color.WithAlpha(to));
        while (steps.MoveNext()) yield return steps.Current;
    }

    public static T ElementAtOrDefaultValue<T>(IReadOnlyList<T> source, int index, T defaultValue) =>
        index >= 0 && index < source.Count ? source[index] : defaultValue;

    internal static Vector2 Blend(float k, Vector2 from, Vector2 to) => (1 - k) * from + k * to;

    static IEnumerator Steps(float duration, Func<float, float> easing, Action<float> write, Action finish)
    {
        for (var time = duration; time > 0; time -= Time.Delta)
        {
            write(easing(1 - time / duration));
            yield return Wait.EndOfFrame;
        }
        finish();
        yield return Wait.EndOfFrame;
    }
}
