namespace Swoonly.Game;

/// <summary>
/// Lies on top of the dark exactly where something else is: as a ring around it, or as a copy of a button of the bottom bar with an
/// arrow above it.
/// </summary>
public sealed class GuideLight : Component
{
    // Canvas units, seconds.
    const float Swing = 14;
    const float SwingTime = 1.1f;

    float time;
    Vector2 arrowPlace;

    public SceneObject? Target { get; set; }
    public Image? Icon { get; set; }
    public Text? Label { get; set; }
    public SceneObject? Arrow { get; set; }

    /// <summary>How much larger than the other it is, on each side.</summary>
    public float Margin { get; set; }

    /// <param name="target">Null: nothing is meant.</param>
    public void Show(SceneObject? target)
    {
        Target = target;
        Object.Active = target != null;
        if (target == null) return;
        // The player may have scrolled on while she waited for a quiet moment.
        PanelScript.Reveal(target);
        Follow();
    }

    protected override void OnCreated() => arrowPlace = Arrow?.At ?? default;
    protected override void OnEnabled() => Follow();

    protected override void OnFrame()
    {
        time += Time.Delta;
        // The player may have gone to another screen while she waited for a quiet moment.
        Object.Scale = new(Target is { IsShown: true } ? 1 : 0);
        Arrow?.At = arrowPlace + new Vector2(0, Swing * MathF.Abs(MathF.Sin(MathF.PI * time / SwingTime)));
        Follow();
    }

    /// <summary>The bar may gain a button, the window another size and the game another language.</summary>
    void Follow()
    {
        if (Target is not { Exists: true } target) return;
        var corners = target.WorldCorners;
        var (low, high) = (corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max));
        Object.Size = high - low + new Vector2(2 * Margin);
        Object.WorldPosition = (low + high) / 2;
        Icon?.Sprite = target.Find<Image>("Icon")?.Sprite;
        Label?.Value = target.Find<Text>("Text")?.Value ?? "";
    }
}
