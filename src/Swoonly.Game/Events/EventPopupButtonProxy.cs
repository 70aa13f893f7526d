namespace Swoonly.Game;

public enum ButtonCallbackType
{
    None, DisableGO, ClickBundles, ClickDiamonds, OpenLTEPanel, OpenMobileStore, ClickLTEBundles, ClickPhoneFlingsBundles, ClickValueBundles, ClaimItem, ShowOfferWall, ShowRevUOfferWall,
    OpenSwoonlyTwitter, OpenQuenlowTwitter, OpenPlushShop, OpenPlushShop2, ArbitraryUrl,
}

/// <summary>What the buttons of a popup from the event bundle can do. It lies on the popup's root.</summary>
public sealed class EventPopupButtonProxy : Component
{
    // Names under "example" belong to nobody: the makers put their own here.
    const string SwoonlyNews = "https://news.example/swoonly";
    const string QuenlowNews = "https://news.example/quenlow";
    const string FirstPlush = "https://plush.example/dadive";
    const string SecondPlush = "https://plush.example/pigeon";

    public string? DestinationURL { get; set; }

    public void OnButtonEvent(ButtonCallbackType callbackType)
    {
        if (callbackType == ButtonCallbackType.None) return;
        if (callbackType == ButtonCallbackType.DisableGO)
        {
            Object.Active = false;
            return;
        }
        // Before it is followed: what leads to another page closes the popup.
        RecordClick();
        switch (callbackType)
        {
            case ButtonCallbackType.ClickBundles: ClickBundles(); break;
            case ButtonCallbackType.ClickDiamonds: ClickDiamonds(); break;
            case ButtonCallbackType.OpenLTEPanel: OpenLTEPanel(); break;
            case ButtonCallbackType.OpenMobileStore: MobileFeaturesUtil.OpenMobileStore(); break;
            case ButtonCallbackType.ClickLTEBundles: ClickLTEBundles(); break;
            case ButtonCallbackType.ClickPhoneFlingsBundles: ClickPhoneBundles(); break;
            case ButtonCallbackType.ClickValueBundles: ClickValueBundles(); break;
            case ButtonCallbackType.ClaimItem: ClickClaimItem(); break;
            case ButtonCallbackType.ShowOfferWall: ShowOfferWall(); break;
            case ButtonCallbackType.OpenSwoonlyTwitter: OpenSwoonlyTwitter(); break;
            case ButtonCallbackType.OpenQuenlowTwitter: OpenQuenlowTwitter(); break;
            case ButtonCallbackType.OpenPlushShop: OpenPlushShop(); break;
            case ButtonCallbackType.OpenPlushShop2: OpenPlushShop2(); break;
            case ButtonCallbackType.ArbitraryUrl: HandleArbitraryUrlCallback(); break;
        }
    }

    public void ClickBundles() => PanelScript.Current?.ClickBundles();
    public void ClickDiamonds() => PanelScript.Current?.ClickDiamonds();

    public void OpenLTEPanel()
    {
        Popup.CloseAll();
        PanelScript.Current?.ClickLTE();
    }

    public void ClickLTEBundles() => PanelScript.Current?.ClickLTEBundles();
    public void ClickPhoneBundles() => PanelScript.Current?.ClickPhoneBundles();
    public void ClickValueBundles() => PanelScript.Current?.ClickValueBundles();
    public void ClickClaimItem() => GameState.currentState?.AwardAnniversary();

    public void ShowOfferWall()
    {
        ClickDiamonds();
        if (!PrivacySettings.AdsDisabled) OfferWallManager.ShowOfferwall();
    }

    public static void OpenSwoonlyTwitter() => Links.Open(SwoonlyNews);
    public static void OpenQuenlowTwitter() => Links.Open(QuenlowNews);
    public static void OpenPlushShop() => Links.Open(FirstPlush);
    public static void OpenPlushShop2() => Links.Open(SecondPlush);

    /// <summary>The engine opens nothing but web pages.</summary>
    public void HandleArbitraryUrlCallback()
    {
        if (!string.IsNullOrEmpty(DestinationURL)) Links.Open(DestinationURL);
    }

    public ProductPlacement? GetParentProductPlacement() => Object.Parent == null ? null : Object.Get<ProductPlacement>();

    void RecordClick()
    {
        if (GetParentProductPlacement() is not { } placement) return;
        // It was not closed, it was followed.
        placement.RecordCloseOnDisable = false;
        placement.RecordAction("clicked");
    }
}
