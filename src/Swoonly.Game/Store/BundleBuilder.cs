namespace Swoonly.Game;

/// <summary>Why a card of the store can't be set up.</summary>
public sealed class BundleBuilderException(string message, Exception? inner = null) : Exception(message, inner);

/// <summary>Sets up one card of the store, step by step.</summary>
public struct BundleBuilder
{
    static readonly Dictionary<string, Store2.PurchaseType> s_purchaseTypes = Enum.GetValues<Store2.PurchaseType>().ToDictionary(static t => t.ToString().ToLowerInvariant());

    readonly Store2 _store;
    readonly string _itemId;
    readonly Store2.KorvaneItem _item;
    readonly Button _button;
    readonly SmallBio _smallBio;
    Balance.GirlName _girlName = Balance.GirlName.Unknown;
    bool _hasOutfits;

    BundleBuilder(Store2 store, string itemId, Store2.KorvaneItem item, Button button, SmallBio smallBio)
    {
        _store = store;
        _itemId = itemId;
        _item = item;
        _button = button;
        _smallBio = smallBio;
    }

    public readonly Store2.KorvaneItem Item => _item;

    /// <param name="store">Sells it.</param>
    /// <param name="itemId">The last part of the item's id.</param>
    /// <param name="button">The card's price.</param>
    /// <param name="smallBio">Tells about the girl.</param>
    public static BundleBuilder GetBuilder(Store2? store, string? itemId, Button? button, SmallBio? smallBio)
    {
        ArgumentNullException.ThrowIfNull(store);
        if (string.IsNullOrEmpty(itemId) || itemId.Contains('.')) throw new ArgumentException("Invalid item ID");
        ArgumentNullException.ThrowIfNull(button);
        ArgumentNullException.ThrowIfNull(smallBio);
        var item = Array.Find(Store2.BundleItems ?? [], i => i.Id.EndsWith("." + itemId, StringComparison.Ordinal));
        return new(store, itemId, item ?? throw new BundleBuilderException("Item is null for " + itemId), button, smallBio);
    }

    public static Store2.PurchaseType FindPurchaseType(string itemId) =>
        s_purchaseTypes.TryGetValue(itemId, out var type) ? type : throw new BundleBuilderException($"Item ID {itemId} is missing purchase type!");

    public readonly Store2.KorvaneItem GetItem() => _item;

    public readonly BundleBuilder MakePurchasable() => _item.CurrencyType switch
    {
        PurchaseType.RealMoney => MakePurchasableWithMoney().SetPriceMoney(),
        PurchaseType.Diamond => MakePurchasableWithDiamonds(FindPurchaseType(_itemId)).SetPriceDiamonds(),
        var other => throw new BundleBuilderException($"Unknown currency type {other}"),
    };

    public readonly BundleBuilder MakePurchasableWithDiamonds(Store2.PurchaseType purchaseType)
    {
        var (store, item, button) = (_store, _item, _button);
        return OnTap(() => store.PurchaseItem(purchaseType, (int)item.Price, (int)item.Quantity, Store2.GoodsOn(button)));
    }

    public readonly BundleBuilder MakePurchasableWithMoney()
    {
        var (store, item) = (_store, _item);
        return OnTap(() => store.PurchaseItem(item));
    }

    /// <summary>For editions whose bundles are sold somewhere else.</summary>
    public readonly BundleBuilder SteamDlcPurchase(Action? deepLinkKaijuBundle)
    {
        _button.Rebind(() => deepLinkKaijuBundle?.Invoke());
        return this;
    }

    public readonly BundleBuilder SetPriceDiamonds()
    {
        _button.Object.Write("Price", _item.Price.ToString(CultureInfo.InvariantCulture));
        return this;
    }

    public readonly BundleBuilder SetPriceMoney()
    {
        var item = _item;
        _button.Object.Write("Price", () => Store2.PriceToString(item));
        _button.Object.Show("Icon", false);
        return this;
    }

    public readonly BundleBuilder SetContainerActive(string promotionId)
    {
        _button.Object.Parent!.Active = KorvaneInventory.IsPromoted(promotionId);
        return this;
    }

    public readonly BundleBuilder SetSaleVisible(bool moveInfo, bool moveButton)
    {
        Store2.SetSaleVisible(_button, _item, moveInfo, moveButton);
        return this;
    }

    public BundleBuilder WithGirlName(Balance.GirlName girlName)
    {
        _girlName = girlName;
        if (Girl.FindGirl(girlName) is { } girl) _hasOutfits = girl.LifetimeOutfits.HasFlag(Requirement.OutfitType.BathingSuit);
        return this;
    }

    public readonly BundleBuilder WithInfoButton()
    {
        if (_girlName == Balance.GirlName.Unknown) throw new BundleBuilderException("WithGirlName must be called before WithInfoButton");
        Store2.HandleInfoButton(_smallBio, _girlName, _button);
        return this;
    }

    public readonly BundleBuilder WithLte(KorvaneInventory.KorvaneItem item, int girlId) =>
        Universe.PES || TaskManager.GirlAndItemsOwnedThroughLte(girlId) ? this : WithKorvaneItem(item);

    /// <summary>A girl who came without her wardrobe can still be bought for it.</summary>
    public readonly BundleBuilder WithKorvaneItem(KorvaneInventory.KorvaneItem item)
    {
        Store2.SetBuyable(_button, !KorvaneInventory.HasItem(item) || (_girlName != Balance.GirlName.Unknown && !_hasOutfits));
        return this;
    }

    readonly BundleBuilder OnTap(Action buy)
    {
        var button = _button;
        button.Rebind(() =>
        {
            button.Interactable = false;
            buy();
        });
        return this;
    }
}
