namespace Swoonly.Game;

/// <summary>What she was given, and what she wears.</summary>
public sealed partial class Girl
{
    /// <summary>Whoever has these has them for every girl.</summary>
    internal const Requirement.OutfitType Packless = Requirement.OutfitType.Lingerie | Requirement.OutfitType.Nude;

    GiftModel? gift;
    int giftQuantity;
    Requirement.DateType date;
    Requirement.OutfitType clothing;

    static readonly Dictionary<Requirement.OutfitType, string> outfitNames = new()
    {
        [Requirement.OutfitType.Monster] = "MONSTER", [Requirement.OutfitType.Animated] = "ANIMATED", [Requirement.OutfitType.DeluxeWedding] = "WEDDING2", [Requirement.OutfitType.Valentine] = "VALENTINE",
        [Requirement.OutfitType.Bunny] = "BUNNY", [Requirement.OutfitType.Human] = "HUMAN", [Requirement.OutfitType.Fantasy] = "FANTASY", [Requirement.OutfitType.Christmas] = "XMAS",
        [Requirement.OutfitType.SchoolUniform] = "SEIFUKU", [Requirement.OutfitType.Unique] = "UNIQUE", [Requirement.OutfitType.DiamondRing] = "WEDDING", [Requirement.OutfitType.Lingerie] = "LINGERIE", [Requirement.OutfitType.Nude] = "NUDE",
    };

    public Requirement.OutfitType Clothing => Universe.PES ? Data.OutfitType : clothing;

    /// <summary>Chosen, and not yet there.</summary>
    public Requirement.OutfitType PendingClothing { get; private set; }

    public static string GetOutfitName(Requirement.OutfitType outfit) => outfitNames.GetValueOrDefault(outfit, "BIKINI");

    public void GiveGift(GiftModel gift, int quantity) => (this.gift, giftQuantity) = (gift, quantity);

    /// <summary>Counts the gift for every requirement that asks for it.</summary>
    internal (bool GotGift, bool FakeDone) CountGift()
    {
        var (allFakeMet, gotGift, fakeDone) = (true, false, false);
        foreach (var requirement in Requirements)
        {
            var isFake = requirement.Type == Requirement.RequirementType.FakeGift;
            if (isFake) allFakeMet &= GiftCount[1] >= requirement.Count;
            if ((!isFake && requirement.Type != Requirement.RequirementType.Gift) || requirement.Gift?.Id != gift?.Id) continue;
            var slot = isFake ? 1 : requirement.Index;
            GiftCount[slot] = (int)Math.Min(int.MaxValue, (long)GiftCount[slot] + giftQuantity);
            if (isFake) fakeDone |= GiftCount[1] >= requirement.Count;
            else gotGift |= allFakeMet;
        }
        StoreState();
        return (gotGift, fakeDone);
    }

    public void GiveDate(Requirement.DateType date, int quantity)
    {
        this.date = date;
        Album.Add(date, this);
        ReceivedDates |= date;
        LifetimeDates |= date;
        foreach (var requirement in Requirements)
            if (requirement.Type == Requirement.RequirementType.Date && requirement.Date == date) DateCount[requirement.Index] += quantity;
        StoreState();
    }

    /// <summary>All that she has to wear: her own things, and what packs bring for many.</summary>
    internal Requirement.OutfitType Wardrobe =>
        LifetimeOutfits | (KorvaneInventory.InventoryObjects & (Game.Gift.GetsOutfitFromPack(GirlName) ? ~Requirement.OutfitType.None : Packless));

    public void OwnOutfit(Requirement.OutfitType outfit)
    {
        LifetimeOutfits |= outfit;
        StoreState();
    }

    /// <summary>The last wish counts.</summary>
    public void RequestClothing(Requirement.OutfitType outfit, Action? onSuccess = null)
    {
        if (!CanWear(GirlName, outfit))
        {
            Log.Error($"Tried to get invalid bundle {outfit.ToFriendlyString()} for girl {GirlName.ToFriendlyString()}");
            return;
        }
        PendingClothing = outfit;
        clothing = outfit;
        StoreState();
        GameState.currentState?.QueueSave();
        onSuccess?.Invoke();
    }
}
