namespace Swoonly.Game;

/// <summary>Who has won a girl can have her chat on the phone as well.</summary>
public sealed partial class Girls
{
    /// <summary>With more contacts than these the list's places are known; a shorter one is searched.</summary>
    const int FirstContacts = 22;
    const float FirstOffered = 2622;
    const float ContactHeight = 180;

    /// <summary>In the order of the contact list. Zerad is only listed while she is sold.</summary>
    static readonly Balance.GirlName[] Offered =
    [
        Balance.GirlName.Dadive, Balance.GirlName.Doz, Balance.GirlName.Quill, Balance.GirlName.Elle, Balance.GirlName.Iro, Balance.GirlName.Bonnibel, Balance.GirlName.Fumi, Balance.GirlName.Bearverly,
        Balance.GirlName.Rudi, Balance.GirlName.Alpha, Balance.GirlName.Pamu, Balance.GirlName.Luna, Balance.GirlName.Eva, Balance.GirlName.Karma, Balance.GirlName.Sutra,
    ];

    public SceneObject? PurchasePhoneFling { get; set; }

    static bool IsZeradSold => KorvaneInventory.Promotion.Contains("zeradapf", StringComparison.Ordinal);

    static bool IsChatForSale(Girl girl) =>
        KorvaneIntegration.PromotionReady.Value && !Universe.PES && Enum.TryParse<KorvaneInventory.PhoneFlingPurchases>(girl.GirlName.ToString(), out var chat)
        && !KorvaneInventory.FlingPurchases.HasFlag(chat) && (girl.GirlName != Balance.GirlName.Zerad || KorvaneInventory.Promotion.Contains("zeradapf.", StringComparison.Ordinal));

    void OfferChat(Girl girl)
    {
        if (PurchasePhoneFling is not { } offer) return;
        // Without a phone there is nowhere to read it.
        offer.Active = girl.Love == (int)Girl.LoveLevel.Lover && IsChatForSale(girl) && GameState.currentState?.Object.Find("Cellphone/Phone UI") != null;
        if (offer.Active) Utilities.SetText(offer, "Text", Translations.Format("text_unlock_pf", "Now that you've reached Lover level you can unlock {0}'s Phone Fling conversation!", Translations.TranslateGirlName(girl.GirlName)));
    }

    public void ScrollToPF()
    {
        if (CurrentGirl is not { } girl || ContactPlace(girl.GirlName) is not { } y) return;
        GameState.currentState?.Run(OpenCellphoneAndScroll(girl, y));
    }

    internal static float? ContactPlace(Balance.GirlName girl)
    {
        if (girl == Balance.GirlName.Zerad) return FirstOffered + ContactHeight * Array.IndexOf(Offered, Balance.GirlName.Fumi);
        var place = Array.IndexOf(Offered, girl);
        if (place < 0) return null;
        if (IsZeradSold && place >= Array.IndexOf(Offered, Balance.GirlName.Fumi)) place++;
        return FirstOffered + ContactHeight * place;
    }

    /// <summary>The phone builds its list after it was opened for the first time.</summary>
    static IEnumerator OpenCellphoneAndScroll(Girl girl, float y)
    {
        GameState.currentState?.Object.Get<PanelScript>()?.ClickTexts();
        var phone = GameState.FindChild("Cellphone");
        while (phone is { Exists: true, Active: true } && phone.Find("Phone UI/Contacts/List/Content") is not { Children.Count: > 0 }) yield return null;
        // Rows get their places in the frame in which they are made.
        yield return null;
        if (phone is not { Exists: true, Active: true } || phone.Find("Phone UI/Contacts/List/Content") is not { } contacts) yield break;
        var name = Translations.TranslateGirlName(girl.GirlName);
        if (contacts.Children.Count <= FirstContacts) y = contacts.Children.TakeWhile(c => c.Find<Text>("Name")?.Value != name).Count() * ContactHeight;
        contacts.At = new Vector2(0, y);
    }
}
