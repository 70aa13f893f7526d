using System.Text.Json;

namespace Swoonly.Game.Tests;

using static Requirement;

/// <summary>Whatever the player is shown, somebody can have: by playing, in an event, from a season, the store or the ticket booth.</summary>
public sealed class ReachTests : IDisposable
{
    readonly TestHost host = Worlds.Load();
    readonly string[] sold = Sold();
    readonly string[][] goals = [.. Directory.EnumerateFiles(Path.Combine(Checkout.Content, "sheets"), "Goals.csv", SearchOption.AllDirectories).SelectMany(File.ReadLines).Select(static l => l.Split('`')).Where(static g => g.Length > 5)];

    public void Dispose() => host.Dispose();

    [Fact]
    public void There_is_a_way_to_everybody()
    {
        Assert.Empty(Universe.Girls.Values.Where(g => !CanBeMet(g)).Select(static g => g.Name));

        bool CanBeMet(GirlModel girl) => girl.UnlockType.All(kind => kind switch
        {
            "pes" => IsSold($".pes.girl.{girl.KorvaneInventoryId}") || IsGoal("girl", girl.Name),
            "store" or "storephonefling" => BoughtWith(girl.Name).Any(item => IsSold(".android." + item)),
            "storelte" or "ltestorephonefling" => Won(TaskManager.EventRewardType.NewGirl, girl.Id),
            _ => true,
        });
    }

    [Fact]
    public void There_is_a_way_to_every_outfit()
    {
        var locked = from girl in Universe.Girls.Values
                     let her = Utilities.GirlFromString(girl.Name)
                     where her != Balance.GirlName.Velvora
                     from outfit in Balance.GetOutfitTypes(girl.Id)
                     where !CanBeHad(girl, her, outfit)
                     select $"{her}: {outfit}";
        Assert.Empty(locked);

        bool CanBeHad(GirlModel girl, Balance.GirlName her, OutfitType outfit) =>
            Balance.GetOutfitDiamondCost(outfit, her) > 0
                || (ItemGrant.OutfitsOf(her).HasFlag(outfit) && BoughtWith(girl.Name).Any(item => IsSold(".android." + item)))
                || Won(TaskManager.EventRewardType.AllOutfits, girl.Id) && OutfitType.LTE.HasFlag(outfit)
                || (outfit == OutfitType.Unique && Won(TaskManager.EventRewardType.UniqueOutfit, girl.Id))
                || (outfit == OutfitType.Monster && Won(TaskManager.EventRewardType.MonsterOutfit, girl.Id))
                || Array.Exists(sold, i => i.Contains(".pes.outfit.", StringComparison.Ordinal)
                    && Utilities.TryParseGirlAndOutfitFromItem(i.Split('.')[^1], out var who, out var what) && who == girl.KorvaneInventoryId && Utilities.GetOutfitTypeEnum(what) == outfit);
    }

    /// <summary>What is sold can be drawn, and whoever has it is offered it.</summary>
    [Fact]
    public void Whatever_is_sold_can_be_worn()
    {
        foreach (var item in sold.Where(static i => i.Contains(".pes.outfit.", StringComparison.Ordinal)))
        {
            Assert.True(Utilities.TryParseGirlAndOutfitFromItem(item.Split('.')[^1], out var who, out var what), item);
            Assert.True(Universe.TryGetGirlFromKorvaneItemId(who, out var girl), item);
            var outfit = Utilities.GetOutfitTypeEnum(what);
            Assert.True(Girl.CanWear(Utilities.GirlFromString(girl!.Name), outfit), item);
            Assert.Contains(outfit, Balance.GetOutfitTypes(girl.Id));
        }
        Assert.All(ItemGrant.Known.Values.Where(static g => g.Outfits != OutfitType.None).SelectMany(static g => g.Dressed.Select(her => (her, g.Outfits))), static pair =>
            Assert.All((pair.Outfits & ~(OutfitType.Lingerie | OutfitType.Nude)).DestructureFlags().Where(static o => o != OutfitType.None && (o & (o - 1)) == 0), o => Assert.True(Girl.CanWear(pair.her, o), $"{pair.her}: {o}")));
    }

    [Fact]
    public void There_is_a_way_to_every_picture()
    {
        var drawn = Directory.EnumerateFiles(Path.Combine(Checkout.Content, "pictures", Album.PromotionBundle)).Select(Path.GetFileNameWithoutExtension).ToHashSet(StringComparer.OrdinalIgnoreCase);
        int[] pictures = [.. Enumerable.Range(0, Album.MaximumPinupCount).Where(n => drawn.Contains(Album.PinupName(n)))];
        Assert.All(Kiss.Moving, n => Assert.Contains(n, pictures));
        Assert.All(pictures, n => Assert.True(IsSold($".pinup_{n}") || Universe.Events.Values.Any(e => e.RewardType.Contains(TaskManager.EventRewardType.ExclusivePinup) && e.RewardAmount.Contains(n)), Album.PinupName(n)));
        Assert.All(sold.Where(static i => i.Contains(".pes.pinup.", StringComparison.Ordinal)), i => Assert.Contains(int.Parse(i.Split('_')[^1], CultureInfo.InvariantCulture), pictures));
    }

    [Fact]
    public void There_is_a_way_to_everything_for_the_portrait() => Assert.All(ItemGrant.Known.Values.Where(static g => g.IsCostume).SelectMany(static g => g.Items),
        static item => Assert.Contains(Universe.Events.Values, e => e.AssociatedItems?.Contains(item) == true));

    bool IsSold(string end) => Array.Exists(sold, i => i.EndsWith(end, StringComparison.OrdinalIgnoreCase));
    bool IsGoal(string reward, string what) => Array.Exists(goals, g => g[4].Equals(reward, StringComparison.OrdinalIgnoreCase) && g[5].Equals(what, StringComparison.OrdinalIgnoreCase));
    static bool Won(TaskManager.EventRewardType reward, short girl) => Universe.Events.Values.Any(e => e.RewardType.Contains(reward) && e.RewardGirlsID.Contains(girl));

    /// <summary>Her own item, and those that bring her with others.</summary>
    static IEnumerable<string> BoughtWith(string girl) => ItemGrant.Known
        .Where(g => g.Value.Items.Any(i => i.ToString() == girl) || (g.Value.Unlocks && g.Value.Wearers?.Any(w => w.ToString() == girl) == true) || (g.Key == "vedovadlc" && girl == "Vedova")).Select(static g => g.Key);

    /// <summary>The ticket booth shows only what the title data name.</summary>
    static string[] Sold()
    {
        using var catalog = JsonDocument.Parse(File.ReadAllText(Path.Combine(Checkout.Content, "backend", "catalog.json")));
        using var title = JsonDocument.Parse(File.ReadAllText(Path.Combine(Checkout.Content, "backend", "title-data.json")));
        var words = title.RootElement.GetProperty("androidTicketBoothPromotion").GetString()!.Split(',');
        return [.. catalog.RootElement.EnumerateArray().Select(static i => i.GetProperty("ItemID").GetString()!).Where(i => !i.Contains(".pes.", StringComparison.Ordinal) || words.Contains(i.Split('.')[^1]))];
    }
}
