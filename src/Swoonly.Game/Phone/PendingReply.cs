namespace Swoonly.Game;

/// <summary>She is typing: three dots that hop one after the other.</summary>
public sealed class PendingReply : Component
{
    const float Foot = 12;
    const float Jump = 36;

    static readonly (float X, float Phase)[] Places = [(-50, -0.5f), (0, 0), (50, 0.5f)];

    readonly SceneObject?[] dots = new SceneObject?[Places.Length];
    float time;

    protected override void OnStart()
    {
        for (var i = 0; i < dots.Length; i++) dots[i] = Object.Find($"Background/Text {i + 1}");
    }

    protected override void OnFrame()
    {
        for (var i = 0; i < dots.Length; i++)
            dots[i]?.At = new(Places[i].X, HeightAt(time, i));
        time += Time.Delta;
    }

    internal static float HeightAt(float time, int dot) => Foot + Jump * Math.Max(0, MathF.Sin(3 * time + Places[dot].Phase));
}
