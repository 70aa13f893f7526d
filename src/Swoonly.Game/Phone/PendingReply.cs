namespace Swoonly.Game;

/// <summary>She is typing: three dots that hop one after the other.</summary>
public sealed class PendingReply : Component
{
    const float Foot = 12;
    const float Jump = 36;

    static readonly (float X, float Phase)[] Places = [(-50, -0.5f), (0, 0), (50, 0.5f)];

    readonly SceneObject?[] dots = new SceneObject?[Places.Length];
    float time;

    /// <summary>It is seen before its first frame.</summary>
    protected override void OnCreated()
    {
        for (var i = 0; i < dots.Length; i++) dots[i] = Object.Find($"Background/Text {i + 1}");
        Hop();
    }

    protected override void OnFrame()
    {
        Hop();
        time += Time.Delta;
    }

    void Hop()
    {
        for (var i = 0; i < dots.Length; i++) dots[i]?.At = new(Places[i].X, HeightAt(time, i));
    }

    internal static float HeightAt(float time, int dot) => Foot + Jump * Math.Max(0, MathF.Sin(3 * time + Places[dot].Phase));
}
