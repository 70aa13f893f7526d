namespace Swoonly.Game;

using static KorvaneInventory;

/// <summary>The shelf "Bundles": one card for everything that can be bought for good.</summary>
public sealed partial class Store2
{
    /// <summary>They are sold together with others, on cards of their own.</summary>
    static readonly Balance.GirlName[] SoldTogether =
    [
        Balance.GirlName.Jelle, Balance.GirlName.Quillzone, Balance.GirlName.Bonchovy, Balance.GirlName.Spectrum,
        Balance.GirlName.Mortha, Balance.GirlName.Sephia, Balance.GirlName.Liz, Balance.GirlName.Vodi,
    ];

    /// <summary>Buttons by the item they sell.</summary>
    readonly Dictionary<string, Button> bundleButtonPairs = [];

    Button? riraz;
    Button? vedovadlc;
    Button? kaiju;
    Button? vodi;
    Button? removeAdsBundle1;
    Button? specialTicketBundle;
    Button? monsters1;
    Button? monsters2;
    Button? starter;
    Button? fullVoices;
    Button? pesStarter;
    Button? pesFinish;
    SmallBio? smallBio;
    SmallBio? revuviBio;

    public BundleBuilder GetBundleBuilder(string itemId, Button? button) =>
        BundleBuilder.GetBuilder(this, itemId, button, itemId.EndsWith("revuvi", StringComparison.Ordinal) && revuviBio != null ? revuviBio : smallBio);

    public enum Shelf { Value, Event, Phone }

    /// <summary>Where she is found, alone or with others. Monsters are sold in pairs, among the limited offers.</summary>
    public static Shelf ShelfOf(Balance.GirlName girl) =>
        girl == Balance.GirlName.Riraz ? Shelf.Phone
            : Girl.IsMonsterGirl(girl) ? Shelf.Event
            : Girl.IsDlcGirl(girl) ? Shelf.Value
            : Girl.IsPhoneGirl(girl) ? Shelf.Phone : Shelf.Event;

    /// <returns>Where her card lies below the store, up to the name of its button; empty when she is not sold alone.</returns>
    public string GetStoreItemPath(GirlModel girl)
    {
        var name = girl.GirlName;
        return ShelfOf(name) switch
        {
            Shelf.Value => $"{Bundles}Value Bundles Scroll View/Content/{(Girl.IsKaijuGirl(name) ? "Kaiju" : girl.Name)} Bundle/",
            Shelf.Phone when name != Balance.GirlName.Vedova => $"{Bundles}Phone Flings Scroll View/Content/LTE Pair/{girl.Name} Bundle/",
            Shelf.Event when girl.UnlockType is ["storelte", ..] => $"{Bundles}LTE Scroll View/Content/LTE Pair/{girl.Name} Bundle/",
            _ => "",
        };
    }

    void FindBundles()
    {
        bundleButtonPairs.Clear();
        riraz = phoneFlingsBundles?.Find<Button>("Content/LTE Pair/Riraz Bundle/Button");
        vedovadlc = valueBundles?.Find<Button>("Content/Vedova Date Bundle/Button");
        kaiju = valueBundles?.Find<Button>("Content/Kaiju Bundle/Button");
        vodi = valueBundles?.Find<Button>("Content/Vodi Bundle/Button");
        removeAdsBundle1 = valueBundles?.Find<Button>("Content/RemoveAdsSample/Purchase Button");
        specialTicketBundle = valueBundles?.Find<Button>("Content/Special Ticket Bundle/Purchase Button");
        monsters1 = lteBundles?.Find<Button>("Content/LTE Pair/Jelle and Quillzone/Button");
        monsters2 = lteBundles?.Find<Button>("Content/LTE Pair/Bonchovy and Spectrum/Button");
        starter = bundlesTab?.Find<Button>("Content/Starter Pack/Button");
        fullVoices = bundlesTab?.Find<Button>("Content/Voice Bundle/Button");
        timelord = bundlesTab?.Find<Button>("Content/Time Lord Bundle/Button");
        foreach (var pack in outfitCards) pack.Button = bundlesTab?.Find<Button>($"Content/Outfits Layout/{pack.Card}/Button");
    }

    void BuildBundles()
    {
        foreach (var girl in Universe.MainUniverse?.Girls.Values ?? Enumerable.Empty<GirlModel>())
            if (!SoldTogether.Contains(girl.GirlName)) BuildGirl(girl);

        BuildOffer("specialticketbundle", specialTicketBundle, KorvaneInventory.KorvaneItem.SpecialTicketBundle);
        BuildOffer("removeadsbundle1", removeAdsBundle1, KorvaneInventory.KorvaneItem.RemoveAdsBundle1);
        if (specialTicketBundle?.Object.Parent is { } ticketCard) SpecialTicketOffer.UpdateSpecialTicketOffers(ticketCard);
        if (removeAdsBundle1?.Object.Parent is { } adsCard) RemoveAdsOffer.UpdateRemoveAdsOffers(adsCard);
        BuildOffer("vodi", vodi, KorvaneInventory.KorvaneItem.Vodi, Balance.GirlName.Vodi);
        BuildOffer("kaiju", kaiju, KorvaneInventory.KorvaneItem.Liz, Balance.GirlName.Liz);
        BuildOffer("riraz", riraz, KorvaneInventory.KorvaneItem.Riraz, Balance.GirlName.Riraz);
        BuildOffer("vedovadlc", vedovadlc, KorvaneInventory.KorvaneItem.VedovaDate);
        Build("cstarterpack", starter, static card => card.WithKorvaneItem(KorvaneInventory.KorvaneItem.StarterPack).SetPriceMoney().SetSaleVisible(false, true));
        starter.Rebind(BuyStarterPack);
        Build("fullvoices", fullVoices, static card => card.WithKorvaneItem(KorvaneInventory.KorvaneItem.FullVoices).MakePurchasableWithDiamonds(PurchaseType.FullVoices).SetPriceDiamonds().SetSaleVisible(false, false));
        if (fullVoices != null) fullVoices.Object.Parent!.Active = IsPromoted("fullvoices2");
        BuildMonsters("jellequillzone", monsters1, KorvaneInventory.KorvaneItem.JelleQuillzone, PurchaseType.JelleQuillzone, "monsters1");
        BuildMonsters("bonchovyspectrum", monsters2, KorvaneInventory.KorvaneItem.BonchovySpectrum, PurchaseType.BonchovySpectrum, "monsters2");
        BuildTimelord();
        SetupPesStarterPackStoreItem();
        HandleOutfits();
        FillOddPlace();
        DisableBundles();
    }

    void BuildGirl(GirlModel girl)
    {
        if (GetStoreItemPath(girl) is not { Length: > 0 } path || Object.Find<Button>(path + "Button") is not { } button) return;
        var name = girl.GirlName;
        Build(girl.KorvaneInventoryId, button, card =>
        {
            card = card.MakePurchasable();
            if (girl.StoreData.IsSaleVisible) card = card.SetSaleVisible(girl.UnlockType is ["ltestorephonefling", ..], girl.StoreData.MoveSaleButton);
            card = card.WithGirlName(name);
            if (button.Object.Parent!.Find("Info") != null) card = card.WithInfoButton();
            if (ItemOf(girl) is not { } item) return card;
            card = Girl.IsLteGirl(name) ? card.WithLte(item, girl.Id) : card.WithKorvaneItem(item);
            return card.SetContainerActive(girl.KorvaneInventoryId);
        });
        button.Object.Parent!.Write("Name", () => SoldAs(girl));
    }

    /// <summary>Who has won her in an event can still buy her wardrobe, and must not think that it's she.</summary>
    string SoldAs(GirlModel girl) =>
        IsMet(girl) && IsPurchasable(girl.Name)
            ? Translations.GetTranslation("scene_outfits", "Outfits")
            : Translations.TranslateGirlName(girl.GirlName);

    internal static bool IsMet(GirlModel girl) => !Universe.PES && (Girls.IsUnlocked(girl.Id) || TaskManager.GirlOwnedThroughLte(girl.Id));

    /// <summary>Money buys it, and a promotion brings it to the shelf.</summary>
    void BuildOffer(string itemId, Button? button, KorvaneInventory.KorvaneItem item, Balance.GirlName girl = Balance.GirlName.Unknown)
    {
        Build(itemId, button, card =>
        {
            card = card.WithGirlName(girl).WithKorvaneItem(item).SetContainerActive(itemId);
            if (girl != Balance.GirlName.Unknown) card = card.WithInfoButton();
            return card.SetPriceMoney().MakePurchasableWithMoney().SetSaleVisible(false, true);
        });
        // Three who come together have a name of their own.
        if (button != null && Utilities.GirlFromString(itemId) == girl && girl != Balance.GirlName.Unknown)
            button.Object.Parent!.Write("Name", Translations.TranslateGirlName(girl));
    }

    void BuildMonsters(string itemId, Button? button, KorvaneInventory.KorvaneItem item, PurchaseType type, string promotion)
    {
        if (!Build(itemId, button, card => card.WithKorvaneItem(item).MakePurchasableWithDiamonds(type).SetContainerActive(promotion).SetSaleVisible(false, true).SetPriceDiamonds())) ComeSoon(button);
    }

    /// <summary>One card that can't be set up must not take the others with it.</summary>
    bool Build(string itemId, Button? button, Func<BundleBuilder, BundleBuilder> steps)
    {
        if (button == null) return false;
        try
        {
            steps(GetBundleBuilder(itemId, button));
            bundleButtonPairs[itemId] = button;
            return true;
        }
        catch (Exception e) when (e is BundleBuilderException or ArgumentException)
        {
            Log.Warning($"[Store2] {e.Message}");
            // What is not in the catalog can't be bought.
            button.Interactable = false;
            return false;
        }
    }

    /// <summary>Asks first when the player is too fast for its boost.</summary>
    static void BuyStarterPack() => GameState.FindChild<StarterPack>("Top UI/Starter Pack")?.Purchase(skipMultiplierCheck: false);

    static void ComeSoon(Button? button)
    {
        if (button == null) return;
        button.Object.Write("Price", Translations.GetTranslation("text_coming_soon", "Coming Soon"));
        button.Interactable = false;
    }

    /// <summary>A gap at the end of the phone's shelf is a promise.</summary>
    void FillOddPlace()
    {
        if (phoneFlingsBundles?.Find("Content/LTE Pair") is { } pairs && pairs.Find("Coming Soon") is { } filler)
            filler.Active = pairs.Children.Count(c => c != filler && c.Active) % 2 == 1;
    }
}
