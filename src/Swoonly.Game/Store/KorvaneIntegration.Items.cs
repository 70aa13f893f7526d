namespace Swoonly.Game;

/// <summary>
/// Gives the player what the backend says is owned. Consumables are consumed there first and paid here only after that succeeded,
/// so that nothing is ever paid twice; durable items are applied again at every pass.
/// </summary>
public static partial class KorvaneIntegration
{
    /// <summary>The server's inventory; null until it was fetched.</summary>
    static List<InventoryItem>? _korvaneItems;

    /// <summary>Event tokens that the events have not given back yet.</summary>
    public static int EventTokenRefund { get; set; }

    public static void ConsumeKorvaneInventory()
    {
        if (KorvaneClient.LoggedIn) KorvaneClient.GetUserInventory(OnInventory);
    }

    /// <summary>Applies the inventory as it was last fetched; fetches it when that never happened.</summary>
    /// <param name="force">Has no effect.</param>
    public static void ConsumeCachedKorvaneInventory(bool force)
    {
        if (_korvaneItems == null)
        {
            ConsumeKorvaneInventory();
            return;
        }
        // They belong to one season; the pass finds them again if it is still on.
        KorvaneInventory.RemoveItem(KorvaneInventory.KorvaneItem.PESStarterPack);
        KorvaneInventory.RemoveItem(KorvaneInventory.KorvaneItem.PESFinishPack);
        CollectAll().Add();
    }

    public static void ConsumeKorvaneItem(InventoryItem item)
    {
        var effects = new ItemEffects();
        Collect(item, effects);
        effects.Add();
    }

    public static void AddToInventoryCache(InventoryItem item)
    {
        _korvaneItems ??= [];
        if (!_korvaneItems.Exists(i => i.ItemId == item.ItemId)) _korvaneItems.Add(item);
    }

    public static void ClearInventoryCache() => _korvaneItems = null;

    static void OnInventory(GetUserInventoryResponse reply)
    {
        if (!reply.Succeeded || reply.Items == null) return;
        _korvaneItems = reply.Items;
        GameState.UniverseReady.RemoveLateListener(GiveInventory);
        GameState.UniverseReady.Follow(GiveInventory);
    }

    /// <summary>On the way into a season and back nobody can take it: the old game's girls would be met in the new one.</summary>
    static void GiveInventory(bool ready)
    {
        if (!ready) return;
        GameState.UniverseReady.RemoveLateListener(GiveInventory);
        if (_korvaneItems == null) return;
        var effects = CollectAll();
        // What the server can't know yet must not get lost.
        foreach (var item in PendingAwards.Items.Concat(Forgotten)) Collect(item, effects);
        LostAccount.Collect(effects);
        effects.Own(Universe.Events.Values.Where(static e => e.AssociatedItems != null && TaskManager.IsCompletedEventSet(e.EventID)).SelectMany(static e => e.AssociatedItems!));
        effects.Replace();
        PendingAwards.SendAgain();
        GameState.Voiceover?.Init(true);
        KorvaneLoaded.Value = true;
    }

    static ItemEffects CollectAll()
    {
        var (effects, items) = (new ItemEffects(), _korvaneItems!);
        foreach (var item in items.OfType<InventoryItem>().ToArray())
            try
            {
                Collect(item, effects);
                if (item.ItemId is { } id && (Has(id, "refund") || Has(id, "diamond"))) items.Remove(item);
            }
            catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
            {
                Utilities.SendAnalytic(Utilities.AnalyticType.Exception, $"Threw exception while processing {item.ItemId}");
            }
        return effects;
    }

    static void Collect(InventoryItem item, ItemEffects effects)
    {
        if (item is not { ItemId: { Length: > 0 } id } || IsForMainGame(id)) return;
        var key = Utilities.LastPart(id);
        if (CollectConsumable(item, key) || CollectSeasonPack(key, effects) || CollectNamed(id, key, effects)) return;
        if (key == "removeadsbundle1")
        {
            effects.Own(KorvaneInventory.KorvaneItem.RemoveAdsBundle1);
            AdManager.SetRemoveAdsExpirationDate(item.ExpirationUtc);
        }
        else if (ItemGrant.Known.TryGetValue(key, out var grant)) grant.Collect(effects);
        else CollectGirlOrOutfit(key, effects);
    }

    /// <summary>Tickets bought in the main game wait there while a season is played.</summary>
    static bool IsForMainGame(string id) => Universe.PES && Has(id, ".ticket") && !Has(id, "pes") && !Has(id, "glimmerpass") && !Has(id, "nsfw") && !Has(id, "refundd");

    static bool CollectConsumable(InventoryItem item, string key)
    {
        switch (key)
        {
            case "refundd":
                PlayerResources.Tickets = item.Quantity;
                return true;
            case "refunda" or "refundc":
                Consume(item, () => Utilities.ForceAwardDiamondsPlayerInitiated(item.Quantity, "refund", key));
                return true;
            case "refundb" when !Universe.PES:
                Consume(item, () =>
                {
                    EventTokenRefund += item.Quantity;
                    GameState.GetTaskSystem()?.RefundTokens();
                });
                return true;
        }
        if (key.StartsWith("ticket", StringComparison.Ordinal))
        {
            Log.Info($"Found {AmountIn(key, "ticket") * item.Quantity} tickets in inventory");
            // The server adds them to the balance, which the next inventory tells.
            Consume(item, ConsumeKorvaneInventory);
            return true;
        }
        if (!key.StartsWith("diamond", StringComparison.Ordinal)) return false;
        var diamonds = AmountIn(key, "diamond") * item.Quantity;
        Log.Info($"Found {diamonds} diamonds in inventory");
        Consume(item, () =>
        {
            Utilities.AwardDiamonds(diamonds, forceDiamonds: true);
            Utilities.SayWhereDiamondsWait();
        });
        return true;
    }

    static bool CollectSeasonPack(string key, ItemEffects effects)
    {
        if (PesManager.ActivePES is not { } season) return false;
        if (key == season.StarterpackItemId) effects.Own(KorvaneInventory.KorvaneItem.PESStarterPack);
        else if (key == season.FinishpackItemId) effects.Own(KorvaneInventory.KorvaneItem.PESFinishPack);
        else return false;
        return true;
    }

    /// <summary>Items that are known by another part of their id.</summary>
    static bool CollectNamed(string id, string key, ItemEffects effects)
    {
        if (Has(id, ".easter2026")) effects.Own(KorvaneInventory.KorvaneItem.Easter2026);
        else if (Has(id, ".beachbashanimated")) effects.Own(KorvaneInventory.KorvaneItem.BeachBashAnimated);
        else if (Has(id, ".pinup.") && key.Split('_') is [var word, var number, ..])
        {
            if (word == "pinup" && int.TryParse(number, CultureInfo.InvariantCulture, out _)) effects.Own("pinup_" + number);
            else Log.Error($"[AWARD_PINUP] FAILED to get pinup {key}");
        }
        else if (key is "starterpack" or "cstarterpack")
        {
            effects.Own(KorvaneInventory.KorvaneItem.StarterPack);
            effects.Afterwards.Add(GiveStarterBonus);
            if (key == "cstarterpack") ItemGrant.Known["vaviduvev"].CollectWithoutOutfits(effects);
        }
        else return false;
        return true;
    }

    /// <summary>"dadivebunny" is an outfit, "zovir" a girl.</summary>
    internal static void CollectGirlOrOutfit(string key, ItemEffects effects)
    {
        if (!Utilities.TryParseGirlAndOutfitFromItem(key, out var girl, out var outfit))
        {
            if (!Utilities.EnumTryParse<KorvaneInventory.KorvaneItem>(key, out var item, ignoreCase: true) || !Enum.IsDefined(item)) return;
            effects.Own(item);
            effects.UnlocksGirls = true;
            return;
        }
        if (!Utilities.EnumTryParse<Balance.GirlName>(girl, out var name, ignoreCase: true))
        {
            Log.Error($"[INTEGRATION] Unable to parse item: {key}");
            return;
        }
        Utilities.Dress(name, Utilities.GetOutfitTypeEnum(outfit));
    }

    /// <summary>Given once: whoever has any boost has had it.</summary>
    static void GiveStarterBonus()
    {
        if (Universe.PES || MathF.Round(PlayerPrefs.GetFloat("GameStatePurchasedMultiplier", 1), MidpointRounding.ToEven) > 1 || GameState.PurchasedMultiplier > 1)
            return;
        StarterGift.Main.GiveAgain();
    }

    static int AmountIn(string key, string word) => int.Parse(key.AsSpan(word.Length), CultureInfo.InvariantCulture);

    static bool Has(string id, string part) => id.Contains(part, StringComparison.Ordinal);
}
