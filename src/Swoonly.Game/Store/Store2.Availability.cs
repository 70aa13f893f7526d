namespace Swoonly.Game;

using static KorvaneInventory;

/// <summary>Which bundles can still be bought.</summary>
public sealed partial class Store2
{
    /// <summary>Nothing while the buttons rest after a purchase.</summary>
    public void DisableBundles()
    {
        if (disabledTime > 0 || !Exists) return;
        if (!Universe.PES)
            foreach (var girl in Universe.MainUniverse?.Girls.Values ?? Enumerable.Empty<GirlModel>())
                if (bundleButtonPairs.TryGetValue(girl.KorvaneInventoryId, out var button)) SetBuyable(button, IsPurchasable(girl.Name));

        SellOnce(starter, KorvaneInventory.KorvaneItem.StarterPack);
        SellOnce(pesStarter, KorvaneInventory.KorvaneItem.PESStarterPack);
        SellOnce(pesFinish, KorvaneInventory.KorvaneItem.PESFinishPack);
        SellOnce(vedovadlc, KorvaneInventory.KorvaneItem.VedovaDate);
        SellOnce(specialTicketBundle, KorvaneInventory.KorvaneItem.SpecialTicketBundle);
        if (fullVoices != null) SetBuyable(fullVoices, !IsOwned(PurchaseType.FullVoices));
        if (removeAdsBundle1 is { } silence) AdManager.IsAdRemovalActive(isActive => SetBuyable(silence, !isActive));
        if (timelord != null && bundleButtonPairs.ContainsKey("timelord")) timelord.Interactable = true;

        SellMonsters(monsters1, "monsters1", KorvaneInventory.KorvaneItem.JelleQuillzone, Balance.GirlName.Elle, Balance.GirlName.Quill, Balance.GirlName.Jelle, Balance.GirlName.Quillzone);
        SellMonsters(monsters2, "monsters2", KorvaneInventory.KorvaneItem.BonchovySpectrum, Balance.GirlName.Iro, Balance.GirlName.Bonnibel, Balance.GirlName.Bonchovy, Balance.GirlName.Spectrum);
        HandleOutfits();
    }

    public bool IsPurchasable(string stringGirlName)
    {
        var girl = Utilities.GirlFromString(stringGirlName);
        if (!Universe.PES && Girl.IsLteGirl(girl) && (TaskManager.GirlAndItemsOwnedThroughLte(girl.MainId()) || IsWonAndDressed(girl))) return false;
        return !HasItem(stringGirlName) || !HasBathingSuit(girl);
    }

    /// <summary>Events of two girls bring her outfits one by one. Then her card has nothing left to sell.</summary>
    static bool IsWonAndDressed(Balance.GirlName girl) =>
        TaskManager.GirlOwnedThroughLte(girl.MainId()) && Girl.FindGirl(girl) is { } her && (her.Wardrobe | Girl.Packless).HasFlag(ItemGrant.OutfitsOf(girl));

    /// <summary>Whether it would bring nothing. A card may be older than what the player has. Diamonds, tickets and time add up.</summary>
    public bool IsOwned(string itemId)
    {
        var name = Utilities.LastPart(itemId).ToLowerInvariant();
        if (name is "starterpack" or "cstarterpack") return HasItem(KorvaneInventory.KorvaneItem.StarterPack);
        if (IsSeasonPack(itemId, PesManager.ActivePES?.StarterpackItemId)) return HasItem(KorvaneInventory.KorvaneItem.PESStarterPack);
        if (IsSeasonPack(itemId, PesManager.ActivePES?.FinishpackItemId)) return HasItem(KorvaneInventory.KorvaneItem.PESFinishPack);
        if (Universe.TryGetGirlFromKorvaneItemId(name, out var girl)) return !IsPurchasable(girl.Name);
        return ItemGrant.Known.TryGetValue(name, out var grant) && grant.Items.Length > 0 && HasAllItems(grant.Items);
    }

    /// <summary>What was paid and is still on its way counts: nobody pays for it twice.</summary>
    public bool IsOwned(PurchaseType purchaseType) =>
        Awaited.ContainsKey(purchaseType) || (OutfitPacks.TryGetValue(purchaseType, out var outfit) ? HasOutfits(outfit) : IsOwned(purchaseType.ToString()));

    public bool IsUnlocked(Balance.GirlName girlName)
    {
        if (Girl.FindGirl(girlName) is { } girl && girl.Data.IsUnlocked()) return true;
        return girlName switch
        {
            Balance.GirlName.Jelle or Balance.GirlName.Quillzone => HasItem(KorvaneInventory.KorvaneItem.JelleQuillzone),
            Balance.GirlName.Bonchovy or Balance.GirlName.Spectrum => HasItem(KorvaneInventory.KorvaneItem.BonchovySpectrum),
            _ => false,
        };
    }

    internal static void SetBuyable(Button button, bool canBuy)
    {
        button.Interactable = canBuy;
        button.Object.Find<Image>("Icon")?.Tint = Color.White with { A = canBuy ? 1 : Pale };
        button.Object.Parent?.Get<StoreCard>()?.IsOwned = !canBuy;
    }

    static void SellOnce(Button? button, KorvaneInventory.KorvaneItem item)
    {
        if (button != null) SetBuyable(button, !HasItem(item));
    }

    /// <summary>They are friends of two girls, and come when those are there.</summary>
    void SellMonsters(Button? button, string promotion, KorvaneInventory.KorvaneItem item, Balance.GirlName friend, Balance.GirlName otherFriend, Balance.GirlName one, Balance.GirlName other)
    {
        if (button == null) return;
        var isOffered = Girl.FindGirl(friend) != null && Girl.FindGirl(otherFriend) != null && IsPromoted(promotion);
        button.Object.Parent!.Active = isOffered;
        if (!isOffered) return;
        var isOwned = HasItem(item) || (IsUnlocked(one) && IsUnlocked(other));
        SetBuyable(button, !isOwned);
        button.Interactable = !isOwned && KorvaneClient.LoggedIn;
    }
}
