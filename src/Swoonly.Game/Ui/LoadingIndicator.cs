namespace Swoonly.Game;

/// <summary>A sign that turns as long as it is shown.</summary>
public sealed class LoadingIndicator : Component
{
    /// <summary>Degrees a second, clockwise.</summary>
    internal const float Speed = 180;

    [InScene] SceneObject? _spinner { get; set; }

    protected override void OnFrame() => Turn(_spinner);

    internal static void Turn(SceneObject? spinner)
    {
        if (spinner is { Active: true }) spinner.Rotation -= Speed * Time.Delta;
    }
}
