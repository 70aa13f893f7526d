namespace Swoonly.Game;

/// <summary>Dresses the figure beside it like the player on the page Stats.</summary>
public sealed class PlayerFigure : Component
{
    public string Mood { get; set; } = "happy";

    protected override void OnEnabled()
    {
        Skills.LookChanged += Dress;
        Dress();
    }

    protected override void OnDisabled() => Skills.LookChanged -= Dress;

    void Dress()
    {
        if (GameState.FindChild<Skills>("Stats/Stats") is { } page && Object.Get<Figure>() is { } figure)
            figure.Skeleton = Assets.Find<Skeleton>($"{page.Look} {Mood} {page.Outfit}") ?? figure.Skeleton;
    }
}
