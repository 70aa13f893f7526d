namespace Swoonly.Game;

/// <summary>Tells players where to write, and what they need to say. The save that support has prepared is loaded from here.</summary>
public sealed class SupportPopup : Component
{
    public Text? Address { get; set; }
    public Text? Account { get; set; }
    public SceneObject? LoadButton { get; set; }

    protected override void OnEnabled()
    {
        if (Address != null)
        {
            Address.Value = RedeemCoupon.SupportAddress;
            var isThere = Address.Value.Length > 0;
            Address.Object.Parent!.Active = isThere;
            if (!isThere) Object.Write("Dialog/Explanation", static () => Translations.GetTranslation("text_support_alone", "Something not right? Close the game and open it again: that helps more often than you'd think. You'll keep everything you own."));
        }
        Account.Write(static () => GameState.AccountLabel);
        // The save may have arrived before this scene did.
        LoadButton?.Active = KorvaneIntegration.HasSupportSave;
    }
}
