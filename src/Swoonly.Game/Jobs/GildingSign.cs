namespace Swoonly.Game;

/// <summary>The board with the price, above the list. It takes a click for the work that is shown, whose own offer may have scrolled away.</summary>
public sealed class GildingSign : Component
{
    public Button? Offer { get; set; }

    protected override void OnPointerClick(PointerEvent e) => Offer?.Press();
}
