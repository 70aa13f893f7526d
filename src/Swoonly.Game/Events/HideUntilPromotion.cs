namespace Swoonly.Game;

/// <summary>Hides its object unless a promotion names it.</summary>
public sealed class HideUntilPromotion : Component
{
    public string PromotionEntry { get; set; } = "";

    protected override void OnEnabled()
    {
        if (!KorvaneInventory.IsPromoted(PromotionEntry)) Object.Active = false;
    }
}
