namespace Swoonly.Engine;

/// <summary>Keeps its object on a layer of the figure above it.</summary>
public sealed class Follow : Component
{
    Figure? figure;

    public string Layer { get; set; } = "";

    /// <summary>Also turns with the layer.</summary>
    public bool Turn { get; set; } = true;

    protected override void OnEnabled() => Keep();

    protected override void OnLateFrame() => Keep();

    void Keep()
    {
        if (figure is not { Exists: true }) figure = Object.Parent?.GetAbove<Figure>();
        if (figure?.Place(Layer) is not { } place) return;
        Object.WorldPosition = figure.Object.ToWorld(place.At);
        if (Turn) Object.WorldRotation = figure.Object.WorldRotation + place.Turn;
    }
}
