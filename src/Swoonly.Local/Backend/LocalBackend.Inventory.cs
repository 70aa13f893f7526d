namespace Swoonly.Local;

using static KorvaneResponseError;

public sealed partial class LocalBackend
{
    /// <summary>The balance of tickets travels as an item of this name.</summary>
    const string TicketBalance = Items + "generic.refundd";

    const double DaysWithoutAds = 30;

    /// <summary>Award paths whose items have other names.</summary>
    static readonly Dictionary<string, string> AwardNames = new()
    {
        ["PurchaseBikinis"] = "outfits_bikini",
        ["PurchaseSchool"] = "outfits_school",
        ["PurchaseWedding"] = "outfits_wedding",
        ["PurchaseChristmas"] = "outfits_xmas",
        ["AwardRudiUnique"] = "rudiunique",
    };

    static readonly HashSet<string> Awardable =
        [.. Enum.GetNames<Store2.PurchaseType>().Select(static n => "Purchase" + n), "AwardWinter2018", "AwardVelvora2019", "AwardAnniversary2021", "AwardAnniversary2022"];

    /// <summary>
    /// Books what the player bought with money: what is owned for good, tickets, and everything that comes with the item. Other
    /// consumables are missing on purpose: the game pays them itself.
    /// </summary>
    public void Book(string itemId)
    {
        lock (gate)
        {
            if (Player is not { } account) return;
            Credit(account, itemId);
            book.Save();
        }
    }

    void Credit(Account account, string itemId)
    {
        account.Purchases++;
        var item = content.Find(itemId);
        if (item is { Consumable: false } || NumberAfter("ticket", Account.NameOf(itemId)) != null) Hand(account, itemId);
        foreach (var extra in item?.Metadata?.AdditionalItems ?? []) Hand(account, extra);
    }

    /// <summary>Tickets count at once: a season would pass over those that wait among the items.</summary>
    void Hand(Account account, string itemId, int quantity = 1)
    {
        if (NumberAfter("ticket", Account.NameOf(itemId)) is { } tickets) account.Tickets += tickets * quantity;
        else Give(account, itemId, quantity);
    }

    List<InventoryItem> Inventory(Account account) => [.. account.Items.Where(i => !IsOldPack(i)), new() { ItemId = TicketBalance, Quantity = account.Tickets }];

    /// <summary>A season that comes again sells its packs again. They stay in the account: the date may only be wrong today.</summary>
    bool IsOldPack(InventoryItem item) => item.ExpirationUtc != default && item.ExpirationUtc <= Now && Account.NameOf(item.ItemId!).StartsWith("pes", StringComparison.Ordinal);

    KorvaneResponse Consume(Call call)
    {
        var request = call.Read<ConsumeUserItemRequest>();
        var held = call.Account.Items.Find(i => i.ItemId == request.ItemId && i.Consumable);
        if (held == null || request.Quantity <= 0 || request.Quantity > held.Quantity) return Refuse(KorvaneError.InvalidInventoryQuantity);
        held.Quantity -= request.Quantity;
        if (held.Quantity == 0) call.Account.Items.Remove(held);
        if (NumberAfter("ticket", Account.NameOf(held.ItemId!)) is { } tickets) call.Account.Tickets += tickets * request.Quantity;
        return Done();
    }

    KorvaneResponse Award(Call call, string path)
    {
        if (!AwardNames.TryGetValue(path, out var name))
        {
            if (!Awardable.Contains(path)) return Refuse(KorvaneError.InvalidItemId);
            name = path[(path.StartsWith("Purchase", StringComparison.Ordinal) ? "Purchase" : "Award").Length..].ToLowerInvariant();
        }
        if (call.Account.Owns(name)) return Refuse(KorvaneError.DurableItemAlreadyAwarded);
        Give(call.Account, $"{Items}generic.{name}");
        return Done();
    }

    KorvaneResponse BuyWithTickets(Call call)
    {
        var item = content.Find(call.Read<StartPurchaseRequest>().ItemID);
        if (item is not { CurrencyType: PurchaseType.Tickets }) return Refuse(KorvaneError.InvalidItemId);
        if (call.Account.Owns(Account.NameOf(item.ItemID!))) return Refuse(KorvaneError.DurableItemAlreadyAwarded);
        if (call.Account.Tickets < item.Price) return Refuse(KorvaneError.InsufficientVirtualCurrency);
        call.Account.Tickets -= (int)item.Price;
        Give(call.Account, item.ItemID!);
        book.Save();
        return new MorphUserItemResponse { ItemId = item.ItemID };
    }

    /// <summary>Tickets, diamonds and refunds add up; everything else is owned once and for good, or until it ends.</summary>
    /// <returns>Null when it is owned already.</returns>
    InventoryItem? Give(Account account, string itemId, int quantity = 1)
    {
        var name = Account.NameOf(itemId);
        var adds = NumberAfter("ticket", name) != null || NumberAfter("diamond", name) != null || name.StartsWith("refund", StringComparison.Ordinal);
        var held = account.Items.Find(i => i.ItemId == itemId);
        if (held == null && !adds && account.Owns(name)) return null;
        if (held == null) account.Items.Add(held = new() { ItemId = itemId, Consumable = adds });
        held.Quantity = adds ? held.Quantity + quantity : 1;
        if (name == "removeadsbundle1") held.ExpirationUtc = (held.ExpirationUtc > Now ? held.ExpirationUtc : Now).AddDays(DaysWithoutAds);
        if (content.Calendar.EndOfPack(name, Now) is { } end) held.ExpirationUtc = end;
        return held;
    }

    /// <summary>The 25 of "ticket25".</summary>
    static int? NumberAfter(string word, string name) =>
        name.StartsWith(word, StringComparison.Ordinal) && int.TryParse(name.AsSpan(word.Length), CultureInfo.InvariantCulture, out var number) ? number : null;
}
