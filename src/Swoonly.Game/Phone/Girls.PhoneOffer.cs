namespace Swoonly.Game;

/// <summary>Who has won a girl can have her chat on the phone as well.</summary>
public sealed partial class Girls
{
    public SceneObject? PurchasePhoneFling { get; set; }

    static bool IsChatForSale(Girl girl) =>
        KorvaneIntegration.PromotionReady.Value && !Universe.PES && Cellphone.ContactOf(girl.GirlName) is { } contact && Cellphone.NeedsPurchasing(contact.Id)
        && (contact.Id != PhoneModel.Zerad || KorvaneInventory.IsPromoted("zeradapf"));

    void OfferChat(Girl girl)
    {
        if (PurchasePhoneFling is not { } offer) return;
        offer.Active = IsChatForSale(girl);
        if (offer.Active)
            offer.Write("Text", () => Translations.Format("text_unlock_pf", "Now that you've reached Lover level you can unlock {0}'s Phone Fling conversation!", Translations.TranslateGirlName(girl.GirlName)));
    }

    public void ScrollToPF()
    {
        if (CurrentGirl is { } girl && Cellphone.ContactOf(girl.GirlName) is { } contact) GameState.currentState?.Run(OpenCellphoneAndScroll(contact.Id));
    }

    /// <summary>The phone builds its list after it was opened for the first time.</summary>
    static IEnumerator OpenCellphoneAndScroll(short id)
    {
        PanelScript.Current?.ClickTexts();
        while (GameState.GetCellphone() is { IsRunning: true } phone && !phone.ScrollTo(id)) yield return null;
    }
}
