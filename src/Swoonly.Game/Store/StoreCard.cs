namespace Swoonly.Game;

/// <summary>What the player has already is green, with a check in the place of its price, and no sale concerns it.</summary>
public sealed class StoreCard : Component
{
    Sprite? usualFace;

    public Sprite? OwnedFace { get; set; }

    public bool IsOwned
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (Object.Get<Image>() is { } face) (face.Sprite, usualFace) = value ? (OwnedFace, face.Sprite) : (usualFace, null);
            foreach (var price in new[] { "Button", "Purchase Button" }) Object.Show(price, !value);
            foreach (var sale in new[] { "Sale", "Discount" }) Object.Show(sale, false);
            // The clock of an offer has a group, and goes on counting unseen. Beside a check it says how long the bought thing lasts.
            Object.Find<Group>("Countdown")?.Alpha = value ? 0 : 1;
            Object.Show("Owned", value);
        }
    }
}
