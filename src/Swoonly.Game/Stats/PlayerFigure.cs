namespace Swoonly.Game;

/// <summary>Dresses the figure beside it like the player on the page Stats.</summary>
public sealed class PlayerFigure : Component
{
    public string Mood { get; set; } = "happy";

    /// <summary>Further changes to his recipe: "+mirror=1".</summary>
    public string Pose { get; set; } = "";

    protected override void OnEnabled()
    {
        Skills.LookChanged += Dress;
        Dress();
    }

    protected override void OnDisabled() => Skills.LookChanged -= Dress;

    void Dress()
    {
        if (GameState.FindChild<Skills>("Stats/Stats") is { } page && Object.Get<Figure>() is { } figure)
            figure.Skeleton = Assets.Find<Skeleton>($"{page.Look}{Pose} {Mood} {page.Outfit}") ?? figure.Skeleton;
    }
}
