namespace Swoonly.Game;

/// <summary>How many diamonds the player has, on pages that sell for them and cover the top bar.</summary>
public sealed class DiamondCount : Component
{
    public Text? Label { get; set; }

    protected override void OnEnabled()
    {
        PlayerResources.OnDiamondsChanged += Show;
        Show(0);
    }

    protected override void OnDisabled() => PlayerResources.OnDiamondsChanged -= Show;

    void Show(int _) => Label?.Value = PlayerResources.Diamonds.ToString("N0", Translations.CultureContext);
}
