namespace Swoonly.Game;

/// <summary>Scales an element by how much larger the canvas is than the one it was drawn for.</summary>
public sealed class UIRatioScaler : Component
{
    public enum Mode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent }

    Vector2 _lastScreenSize;

    public Mode AspectMode { get; set; }
    public Vector2 BaseCanvasSize { get; set; } = new(1080, 1920);

    /// <summary>Measures the parent instead of the canvas.</summary>
    public bool UseParentRect { get; set; }

    protected override void OnStart() => DoLayout();

    protected override void OnLateFrame()
    {
        if (Screen.Pixels != _lastScreenSize) DoLayout();
    }

    public void DoLayout()
    {
        _lastScreenSize = Screen.Pixels;
        var ratio = (UseParentRect && Object.Parent is { } parent ? new(parent.Width, parent.Height) : Screen.Canvas) / BaseCanvasSize;
        Object.Scale = AspectMode switch
        {
            Mode.WidthControlsHeight => new(ratio.X),
            Mode.HeightControlsWidth => new(ratio.Y),
            Mode.FitInParent => new(Math.Min(ratio.X, ratio.Y)),
            Mode.EnvelopeParent => new(Math.Max(ratio.X, ratio.Y)),
            _ => ratio,
        };
    }
}
