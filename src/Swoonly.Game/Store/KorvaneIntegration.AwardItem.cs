namespace Swoonly.Game;

using static KorvaneInventory;

public static partial class KorvaneIntegration
{
    /// <returns>Whether it brought a girl.</returns>
    public static bool AwardItem(KorvaneItem item)
    {
        AwardItems([item]);
        return ItemGrant.Girls.ContainsKey(item);
    }

    /// <summary>Owned girls come back at every start, with what they bring.</summary>
    public static void AwardItems(KorvaneItem[] items)
    {
        var effects = new ItemEffects();
        foreach (var item in items.Where(static i => i != KorvaneItem.Unknown))
            if (ItemGrant.Girls.TryGetValue(item, out var girl)) girl.Collect(effects);
            else effects.Own(item);
        effects.Add();
    }
}
